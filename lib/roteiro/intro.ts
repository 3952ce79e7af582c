import { rm } from 'node:fs/promises'
import { type CenaDaResposta, cenasDa, narracaoDa } from '@/comum/cenas-da-resposta'
import type { IntroEpisodio } from '@/comum/contratos/intro'
import type { Episodio } from '@/comum/episodio'
import { episodioLegivel } from '@/comum/episodio-legivel'
import { montarEpisodio } from '@/comum/montar-episodio'
import { comoRegistro, comoTexto, ehRegistro } from '@/comum/registro'
import { ehMotorRoteiro, type MotorRoteiro } from '@/comum/roteiro'
import { contarPalavras, safeString } from '@/comum/texto'
import { ErroApp } from '@/lib/base/erro-app'
import { emCadeia } from '@/lib/ia-texto/cadeia'
import { MOTORES } from '@/lib/ia-texto/motores'
import { introAudioPath } from '@/lib/storage/pasta-projeto'
import { type CenaCurta, MAXIMO, MINIMO, pedidoDeCorrecao, promptDaIntro } from './intro-prompt'
import { exigirPastaDaIntro, guardarIntro } from './intro-registro'

const TENTATIVAS = 3

const chamarIAIntro = (prompt: string, preferido?: MotorRoteiro): Promise<unknown> =>
  emCadeia(
    (['groq', 'github', 'gemini'] as const).map((motor) => [motor, () => MOTORES[motor].escrever(prompt, 0.9, 4_096)]),
    { preferido, ninguem: () => 'Nenhuma IA disponível para gerar a intro.' },
  )

const cenasCurtas = (resposta: unknown): CenaCurta[] =>
  cenasDa(comoRegistro(resposta).episodio)
    .map((cena, i) => ({ numero: i + 1, palavras: contarPalavras(narracaoDa(cena)), narracao: narracaoDa(cena) }))
    .filter(({ palavras }) => palavras < MINIMO)

/** Asks until every scene fills its fifteen seconds, or until it has been asked often enough. */
async function escrever(episodio: Episodio, preferido?: MotorRoteiro): Promise<Record<string, unknown>> {
  const base = promptDaIntro(episodio)
  let correcao = ''
  for (let tentativa = 1; ; tentativa++) {
    const resposta = await chamarIAIntro(base + correcao, preferido)
    const curtas = cenasCurtas(resposta)
    if (!curtas.length || tentativa === TENTATIVAS) return comoRegistro(resposta)
    correcao = pedidoDeCorrecao(curtas)
  }
}

/** What lies behind this share of a text may go without being missed. */
const PARTE_QUE_FICA = 0.7

/** Cuts a narration that is too long where it sounds finished, if there is such a place near its end. */
export function cortarNarracao(narracao: string): string {
  const palavras = narracao.trim().split(/\s+/)
  if (palavras.length <= MAXIMO) return narracao.trim()
  const inicio = palavras.slice(0, MAXIMO).join(' ')
  const fim = Math.max(...['. ', '! ', '? '].map((sinal) => inicio.lastIndexOf(sinal)))
  if (fim > PARTE_QUE_FICA * inicio.length) return inicio.slice(0, fim + 1)
  const virgula = inicio.lastIndexOf(', ')
  return virgula > PARTE_QUE_FICA * inicio.length ? `${inicio.slice(0, virgula)}.` : inicio
}

const comNarracaoCortada = (cena: CenaDaResposta): CenaDaResposta => ({
  ...cena,
  narracao: cortarNarracao(narracaoDa(cena)),
})

/** Writes the intro of a finished episode. */
export async function gerarConteudoIntro(origem: Episodio, preferido?: MotorRoteiro): Promise<IntroEpisodio> {
  const { episodio: escrito, hook, mystery, tension, open_loop } = await escrever(origem, preferido)
  const episodio = ehRegistro(escrito)
    ? montarEpisodio({ ...escrito, cenas: cenasDa(escrito).map(comNarracaoCortada) }, origem.estilo, 'ia')
    : null
  const cenas = episodio?.cenas ?? []
  return {
    projectName: origem.titulo,
    status: 'APPROVED',
    linkedScript: origem.titulo,
    hook: safeString(hook),
    mystery: safeString(mystery),
    tension: safeString(tension),
    openLoop: safeString(open_loop),
    scenes: cenas.map(({ narracao }) => narracao),
    imagePrompts: cenas.flatMap(({ tomadas }) => tomadas.map(({ prompt }) => prompt)),
    animationPrompts: cenas.map(
      ({ numero }) => `Slow cinematic motion, scene ${numero}, documentary pacing, 5 seconds.`,
    ),
    episodio,
    geradoEm: new Date().toISOString(),
  }
}

/** Gives a project its new intro. The voice of the old one goes with it. */
export async function responderGerarIntro(corpo: unknown): Promise<{ intro: IntroEpisodio }> {
  const { slug: pedido, episodio: enviado, motorRoteiro } = comoRegistro(corpo)
  const slug = comoTexto(pedido)
  if (!slug || !enviado) throw new ErroApp(400, 'slug e episodio são obrigatórios.')
  const { personagem, cenas } = comoRegistro(enviado)
  const episodio = ehRegistro(personagem) && Array.isArray(cenas) ? episodioLegivel(enviado) : null
  if (!episodio) throw new Error('O episódio enviado não tem personagem ou cenas.')
  exigirPastaDaIntro(slug)
  const preferido = ehMotorRoteiro(motorRoteiro) ? motorRoteiro : undefined
  const intro = await guardarIntro(slug, await gerarConteudoIntro(episodio, preferido))
  await rm(introAudioPath(slug), { force: true }).catch(() => {})
  return { intro }
}
