import type { FalhaImagem, ResultadoLoteImagens } from '@/comum/contratos/imagens'
import type { Episodio, Tomada } from '@/comum/episodio'
import { type TomadaDoEpisodio, tomadasDoEpisodio } from '@/comum/imagens/chave'
import { ehMotorPago, type MotorDoPlano } from '@/comum/imagens/plano-motor'
import { NEGATIVE_DOCUMENTARIO, NEGATIVE_HUMAN, promptFinal, seedTomada } from '@/comum/imagens/prompt-final'
import type { ImagemGerada, TamanhoImagem } from '@/lib/agnes/imagem'
import { esperar } from '@/lib/base/com-limite'
import { ErroApp, erroDoSistema, mensagemDe } from '@/lib/base/erro-app'
import { emFila } from '@/lib/base/processo-global'
import { readModelPreferences } from '@/lib/ia-texto/preferencias'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { carregarProjeto } from '@/lib/storage/projetos'
import { construirManifestoImagens } from './arquivos'
import { anotarNoLote } from './checkpoint-lote'
import { cobrancaDe } from './cobranca'
import { comprarImagem } from './comprar'
import { gerarImagemBuffer } from './gerar'
import { emJpeg, gravarImagemDaTomada, ImagemRecusada } from './gravar'
import { modeloTogetherPreferido } from './together'

const TENTATIVAS = 3
const PAUSA_MS = 300

/** How a batch asks for its images, beyond what the episode says. */
export interface OpcoesLote {
  /** Exactly this shot, also when its image exists; `prompt` and `seed` replace the computed ones. */
  chave?: string
  prompt?: string
  seed?: number
  apiModel?: string
  tamanho?: TamanhoImagem
  /** Whether the user will read what went wrong. */
  alguemOuve?: () => boolean
}

interface ImagemPendente {
  chave: string
  numero: number
  prompt: string
  negative: string
  seed: number
}

const negativoDa = ({ estiloPrompt }: Episodio, { negative_prompt }: Tomada): string =>
  negative_prompt || (estiloPrompt === 'quorvel' ? NEGATIVE_DOCUMENTARIO : NEGATIVE_HUMAN)

const pendenteDe = (episodio: Episodio, { chave, numero, indiceTomada, tomada }: TomadaDoEpisodio): ImagemPendente => ({
  chave,
  numero,
  prompt: promptFinal(episodio, tomada),
  negative: negativoDa(episodio, tomada),
  seed: seedTomada(numero, indiceTomada),
})

/** The shots of the stored episode, and which of them lack an image. */
async function situacao(slug: string) {
  const episodio = (await carregarProjeto(slug))?.episodio
  if (!episodio) throw new Error(`Projeto ou episódio não encontrado: ${slug}`)
  const { itens } = await construirManifestoImagens(slug, episodio)
  const tomadas = tomadasDoEpisodio(episodio)
  return { episodio, tomadas, faltam: tomadas.filter((_, i) => !itens[i]?.existe) }
}

async function escolher(slug: string, quantas: number, { chave, prompt, seed }: OpcoesLote): Promise<ImagemPendente[]> {
  const { episodio, tomadas, faltam } = await situacao(slug)
  if (chave === undefined) return faltam.slice(0, quantas).map((tomada) => pendenteDe(episodio, tomada))
  const pedida = tomadas.find((tomada) => tomada.chave === chave)
  if (!pedida) throw new ErroApp(404, 'Cena não encontrada.')
  const computada = pendenteDe(episodio, pedida)
  return [{ ...computada, prompt: prompt ?? computada.prompt, seed: seed ?? computada.seed }]
}

/** One try: the engine's image, checked and in its place. */
async function fazer(slug: string, motor: MotorDoPlano, pendente: ImagemPendente, opcoes: OpcoesLote): Promise<void> {
  const { chave, prompt, seed, negative } = pendente
  const { tamanho, alguemOuve } = opcoes
  const guardar = async ({ buffer, urlPublica }: ImagemGerada) =>
    gravarImagemDaTomada(slug, chave, await emJpeg(buffer), { urlPublica, guardarAnterior: true })
  if (!ehMotorPago(motor)) return guardar(await gerarImagemBuffer(prompt, seed, motor, negative, tamanho))
  const apiModel =
    motor === 'together'
      ? (opcoes.apiModel ?? (await modeloTogetherPreferido()))
      : (await readModelPreferences()).openrouterImage
  await comprarImagem({ slug, motor, prompt, seed, negative, tamanho, apiModel }, guardar, alguemOuve)
}

/** Tries an image up to three times, but never again once a paid engine may have charged for it. */
async function insistir(
  slug: string,
  motor: MotorDoPlano,
  pendente: ImagemPendente,
  opcoes: OpcoesLote,
): Promise<FalhaImagem | null> {
  for (let tentativa = 1; ; tentativa++) {
    try {
      await fazer(slug, motor, pendente, opcoes)
      return null
    } catch (erro) {
      const { chave, numero } = pendente
      console.warn(`[imagens] ${slug} ${chave} ${motor} ${tentativa}/${TENTATIVAS}: ${mensagemDe(erro)}`)
      if (tentativa === TENTATIVAS || cobrancaDe(erro)) {
        const motivo = erroDoSistema(erro) ?? (mensagemDe(erro) || 'falha desconhecida')
        return { chave, numero, motivo, tentativas: tentativa, em: new Date().toISOString() }
      }
      if (!(erro instanceof ImagemRecusada)) await esperar(1_500 * tentativa)
    }
  }
}

function motivoDaPausa({ numero, chave, tentativas, motivo }: FalhaImagem): string {
  const vezes = tentativas === 1 ? '1 tentativa' : `${tentativas} tentativas`
  return `Cena ${numero} (${chave}) falhou após ${vezes}: ${motivo}`
}

/**
 * Makes the next missing images of a project, in the order of the episode, and stops at the first that fails.
 * Batches of one project wait for each other.
 */
export const gerarProximoLote = (
  slug: string,
  tamanhoLote = 5,
  motor: MotorDoPlano = 'agnes',
  opcoes: OpcoesLote = {},
): Promise<ResultadoLoteImagens> =>
  emFila(`lote-imagens:${pastaProjeto(slug)}`, async () => {
    const sucesso: string[] = []
    const falhas: FalhaImagem[] = []
    for (const pendente of await escolher(slug, tamanhoLote, opcoes)) {
      if (sucesso.length) await esperar(PAUSA_MS)
      const falha = await insistir(slug, motor, pendente, opcoes)
      await anotarNoLote(slug, motor, falha ? { falha } : { concluida: pendente.chave })
      if (falha) {
        falhas.push(falha)
        break
      }
      sucesso.push(pendente.chave)
    }
    const { tomadas, faltam } = await situacao(slug)
    const [falha] = falhas
    return {
      processadas: sucesso.length + falhas.length,
      sucesso,
      falhas,
      pausado: Boolean(falha),
      ...(falha && { motivoPausa: motivoDaPausa(falha) }),
      concluidasTotal: tomadas.length - faltam.length,
      totalCenas: tomadas.length,
      restantes: faltam.length,
    }
  })
