import type { CenaBRV, CenaComImagemBRV } from '@/comum/bravelo'
import { ALTURA, LARGURA } from '@/comum/constantes'
import type { ColetorCusto } from '@/comum/custo'
import { cobrancaDe } from '@/lib/base/encomenda'
import { mensagemDe } from '@/lib/base/erro-app'
import { mapearComLimite } from '@/lib/base/mapear-com-limite'
import { emFila } from '@/lib/base/processo-global'
import { ORCAMENTO_PADRAO_USD } from '@/lib/storage/custo'
import { porCartaoCinza } from './desenhar-cena'
import { type CenaPedida, type Estudio, registroDaCena, sortearSeed, TAMANHO_NORMAL } from './estudio'
import { gerarImagemComQC, SEM_EXAME } from './imagem-com-qc'
import { criarOrcamento } from './orcamento-imagens'
import type { ConstrutorPromptBRV } from './prompt/construtor'
import { evitarRepeticoes, montarPromptsCenas, type PromptPronto } from './prompt/prompts-das-cenas'
import { calcularRelatorioSaudeEpisodio } from './saude'
import type { PersonagemQC } from './verificar-imagem'

const CONCORRENCIA = 2

export interface OpcoesGerarImagens {
  /** The episode's. */
  pasta: string
  /** What a scene's picture is made of. */
  origemDe: (cena: CenaBRV) => string
  /** The character as the prompt of a scene shows him or her. */
  personagemNa?: (cena: CenaBRV) => PersonagemQC | undefined
  /** Together, where nothing is said. */
  motorPorCena?: string[]
  modeloTogether?: string
  /** One for each scene; without them they are written now. */
  prompts?: PromptPronto[]
  /** Pictures that are there already, each in the place of its scene. */
  existentes?: (CenaComImagemBRV | null)[]
  /** Gets what is spent. Without it there is no limit. */
  coletor?: ColetorCusto
  orcamentoMaximoUsd?: number
  /** Writes down what has become of a scene; of one in work also more than once. */
  guardar?: (indice: number, registro: CenaComImagemBRV) => Promise<void>
  aoProgresso?: (mensagem: string) => void
}

/** Work on the picture of one scene waits for other work on it. */
export const naVezDaCena = <T>(pasta: string, indice: number, fn: () => Promise<T>): Promise<T> =>
  emFila(`imagem-da-cena:${pasta}:${indice}`, fn)

/** Whether another order may cost once more. What is paid and kept is only fetched. */
const podeTerCustado = (erro: unknown) => ['incerta', 'perdida'].includes(cobrancaDe(erro) ?? '')

/** Whether the run that made a scene's picture was cut off before anybody had looked at it. */
const faltaExaminar = ({ feita }: CenaPedida) => feita?.qcStatus === 'unverified' && !feita.qcReason

const numeros = (indices: number[]) => indices.map((i) => i + 1).join(', ')

const AVISOS: [conta: (cena: CenaComImagemBRV) => unknown, aviso: string][] = [
  [({ qcStatus }) => qcStatus === 'requer_revisao', 'revisão humana OBRIGATÓRIA antes de publicar o episódio'],
  [({ falhouGeracao }) => falhouGeracao, 'geração FALHOU, regenerar manualmente'],
  [({ pausadoPorOrcamento }) => pausadoPorOrcamento, 'pausada(s) pelo orçamento máximo do episódio'],
  [({ qcStatus }) => qcStatus === 'unverified', 'nunca verificada(s) pelo QC visual'],
]

function resumirNoLog(cenas: CenaComImagemBRV[], feitas: number, ms: number): void {
  const media = feitas ? Math.round(ms / feitas) : 0
  console.log(`[audio-first] ETAPA 5 — lote concluído em ${ms}ms (média ${media}ms por imagem).`)
  console.log(`[audio-first] SAÚDE DO EPISÓDIO: ${JSON.stringify(calcularRelatorioSaudeEpisodio(cenas))}`)
  for (const [conta, aviso] of AVISOS) {
    const indices = cenas.flatMap((cena, i) => (conta(cena) ? [i] : []))
    if (indices.length) console.warn(`[audio-first] ${indices.length} cena(s) — ${aviso}: ${numeros(indices)}`)
  }
}

/**
 * Makes the picture of every scene that has none, two at a time. One that fails holds up no other and leaves a gray card;
 * only when all have failed nothing is put into their places, and the first one's reason is thrown.
 */
export async function gerarImagens(
  cenas: CenaBRV[],
  construtor: ConstrutorPromptBRV,
  opcoes: OpcoesGerarImagens,
): Promise<CenaComImagemBRV[]> {
  const { pasta, origemDe, personagemNa, motorPorCena, modeloTogether, coletor, aoProgresso } = opcoes
  const inicio = Date.now()
  const total = cenas.length
  const existentes = opcoes.existentes ?? []
  const { largura, altura } = TAMANHO_NORMAL
  console.log(
    `[audio-first] ETAPA 5 — ${total} imagem(ns) em ${largura}x${altura} (${Math.round((largura / LARGURA) * 100)}% de ${LARGURA}x${ALTURA}), motor padrão together.`,
  )

  const prompts = opcoes.prompts ?? montarPromptsCenas(cenas, construtor)
  const pedidas = evitarRepeticoes(cenas, prompts, existentes, construtor).map(
    ({ promptFinal, negativo }, indice): CenaPedida => {
      const cena = cenas[indice] as CenaBRV
      const motor = motorPorCena?.[indice] ?? 'together'
      const personagem = personagemNa?.(cena)
      const feita = existentes[indice] ?? undefined
      const como = { motor, promptFinal, negativo, seed: sortearSeed() }
      return { indice, cena, ...como, personagem, feitoDe: origemDe(cena), feita }
    },
  )
  const registros = cenas.map((_, i) => existentes[i] ?? null)
  const pendentes = pedidas.filter(({ feita }) => !feita)
  if (pendentes.length < total) {
    console.log(
      `[audio-first] ETAPA 5 — CHECKPOINT: ${total - pendentes.length}/${total} cena(s) reutilizadas (imagem já validada em disco) — ${pendentes.length} serão geradas.`,
    )
  }

  const guardar: Estudio['guardar'] = async (indice, registro) => {
    registros[indice] = registro
    await opcoes.guardar?.(indice, registro)
  }
  const estudio: Estudio = {
    pasta,
    total,
    modeloTogether,
    coletor,
    orcamento: criarOrcamento(coletor, opcoes.orcamentoMaximoUsd ?? ORCAMENTO_PADRAO_USD),
    variar: ({ cena, indice }) => construtor(cena, indice, true),
    guardar,
    relatar: (mensagem) => aoProgresso?.(mensagem),
  }
  const falhas = new Map<CenaPedida, unknown>()
  const correr = (lote: CenaPedida[]) =>
    mapearComLimite(lote, CONCORRENCIA, async (pedida) => {
      falhas.delete(pedida)
      const { indice } = pedida
      try {
        await naVezDaCena(pasta, indice, () => gerarImagemComQC(pedida, estudio))
      } catch (erro) {
        const depois = podeTerCustado(erro) ? 'não é pedida de novo' : 'tenta de novo no final'
        console.error(
          `[audio-first] ETAPA 5 — FALHA na cena ${indice + 1}/${total}: ${mensagemDe(erro)} — outras cenas continuam, esta ${depois}.`,
        )
        if (!registros[indice]) falhas.set(pedida, erro) // a picture that has come stays, whatever failed after it
      }
    })

  await correr([...pedidas.filter(faltaExaminar), ...pendentes])
  const denovo = [...falhas].flatMap(([pedida, erro]) => (podeTerCustado(erro) ? [] : [pedida]))
  if (denovo.length) {
    console.warn(
      `[audio-first] ETAPA 5 — ${denovo.length} cena(s) falharam na primeira passada, tentando de novo no final: ${numeros(denovo.map(({ indice }) => indice))}`,
    )
    await correr(denovo)
  }

  const [primeira] = falhas.values()
  if (falhas.size && falhas.size === pendentes.length) throw primeira
  for (const [pedida, erro] of falhas) {
    const { indice } = pedida
    console.error(
      `[audio-first] ETAPA 5 — cena ${indice + 1}/${total} marcada FALHOU_GERACAO (motor de imagem falhou em todas as tentativas) — episódio segue com placeholder nesta cena; regenerar manualmente depois.`,
    )
    const cartao = await porCartaoCinza(pasta, indice, TAMANHO_NORMAL)
    const registro = registroDaCena(pedida, pedida, cartao, { ...SEM_EXAME })
    await guardar(indice, { ...registro, falhouGeracao: true, motivo: mensagemDe(erro) || 'falha desconhecida' })
  }
  const prontas = registros.filter((registro) => registro !== null)
  resumirNoLog(prontas, pendentes.length, Date.now() - inicio)
  return prontas
}
