import { readFile } from 'node:fs/promises'
import path from 'node:path'
import type { ArquivoCusto, ColetorCusto, CustoPorCanalEMes, EventoCusto } from '@/comum/custo'
import { comoNumero, comoRegistro, comoTexto, ehRegistro } from '@/comum/registro'
import { mensagemDe } from '@/lib/base/erro-app'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { registroGlobal } from '@/lib/base/processo-global'
import { pastasDosEpisodios } from './pasta-episodio'

type Uso = Pick<EventoCusto, 'etapa' | 'modelo' | 'unidade' | 'quantidade'>

/** The most that the pictures of one episode may cost, in dollars. */
export const ORCAMENTO_PADRAO_USD = Number.parseFloat(process.env.ORCAMENTO_MAXIMO_EPISODIO_USD ?? '') || 10

async function lerPrecos(): Promise<Record<string, unknown>> {
  try {
    return comoRegistro(JSON.parse(await readFile(path.join(process.cwd(), 'config', 'pricing.json'), 'utf8')))
  } catch (erro) {
    const motivo = mensagemDe(erro)
    console.warn(`[custo] AVISO: config/pricing.json não encontrado/inválido (${motivo}) — custo estimado será 0.`)
    return {}
  }
}

/** What a use will cost. A price of 0 is a price: only a missing one leads on to the next wildcard. */
export async function estimarCusto(
  etapa: Uso['etapa'],
  modelo: string,
  unidade: Uso['unidade'],
  quantidade: number,
): Promise<number> {
  const precos = await registroGlobal('__lumoraTabelaPrecos', lerPrecos)
  const preco = precos[`${etapa}:${modelo}:${unidade}`] ?? precos[`${etapa}:*:${unidade}`] ?? precos[`*:*:${unidade}`]
  return Number(preco ?? 0) * quantidade
}

export const criarColetorCusto = (): ColetorCusto => ({ eventos: [] })

interface Livro {
  pasta: string
  /** What could not be written down when it was spent. */
  faltam: EventoCusto[]
}

/** Where the costs of a running step are written down. */
const livros = new WeakMap<ColetorCusto, Livro>()

const anotar = (pasta: string, novos: EventoCusto[]) =>
  atualizarJson<Partial<ArquivoCusto>, ArquivoCusto>(path.join(pasta, 'custo.json'), {}, ({ eventos }) =>
    resumir([...(Array.isArray(eventos) ? eventos : []), ...novos]),
  )

/** Adds a use to what the step has spent. Inside `comFlushDeCusto` it is on record at once, whatever ends the server. */
export async function registrarCusto(
  coletor: ColetorCusto,
  etapa: Uso['etapa'],
  modelo: string,
  unidade: Uso['unidade'],
  quantidade: number,
): Promise<void> {
  const custoEstimado = await estimarCusto(etapa, modelo, unidade, quantidade)
  const evento = { etapa, modelo, unidade, quantidade, custoEstimado, timestamp: new Date().toISOString() }
  coletor.eventos.push(evento)
  const livro = livros.get(coletor)
  if (livro) await anotar(livro.pasta, [evento]).catch(() => livro.faltam.push(evento)) // what is paid for goes on
}

/** Whether a step's costs are on record. What has no record, as without `comFlushDeCusto`, lacks nothing. */
export async function constaNoLivro(coletor: ColetorCusto, uso: Pick<Uso, 'etapa' | 'quantidade'>): Promise<boolean> {
  const livro = livros.get(coletor)
  if (!livro) return true
  const { eventos = [] } = await lerJsonSeguro<Partial<ArquivoCusto>>(path.join(livro.pasta, 'custo.json'), {})
  return eventos.some(({ etapa, quantidade }) => etapa === uso.etapa && quantidade === uso.quantidade)
}

const somar = (eventos: EventoCusto[]) => eventos.reduce((soma, { custoEstimado }) => soma + custoEstimado, 0)

export const custoAcumulado = (coletor: ColetorCusto): number => somar(coletor.eventos)

export const orcamentoExcedido = (coletor: ColetorCusto, adicional: number, orcamento: number): boolean =>
  custoAcumulado(coletor) + adicional > orcamento

function resumir(eventos: EventoCusto[]): ArquivoCusto {
  const porEtapa: ArquivoCusto['breakdown']['porEtapa'] = {}
  for (const { etapa, custoEstimado } of eventos) porEtapa[etapa] = (porEtapa[etapa] ?? 0) + custoEstimado
  return { eventos, breakdown: { total: somar(eventos), porEtapa } }
}

/** Runs a step and writes down what it spends in the folder's `custo.json`, also when it fails. */
export async function comFlushDeCusto<T>(pasta: string, coletor: ColetorCusto, acao: () => Promise<T>): Promise<T> {
  const livro: Livro = { pasta, faltam: [...coletor.eventos] }
  livros.set(coletor, livro)
  try {
    return await acao()
  } finally {
    livros.delete(coletor)
    coletor.eventos = []
    await anotar(pasta, livro.faltam)
  }
}

/** What an episode's pictures and their checks have cost since then. */
export async function gastoComImagens(pasta: string, desde: string): Promise<number> {
  const { eventos = [] } = await lerJsonSeguro<Partial<ArquivoCusto>>(path.join(pasta, 'custo.json'), {})
  const daVez = ({ etapa, timestamp }: EventoCusto) => ['imagens', 'qc_visual'].includes(etapa) && timestamp >= desde
  return somar(eventos.filter(daVez))
}

/** What the finished episodes have cost; one without a record of its own is left out. */
export async function agregarCustoPorCanalEMes(): Promise<CustoPorCanalEMes> {
  const soma: CustoPorCanalEMes = {}
  for (const pasta of await pastasDosEpisodios()) {
    const meta = await lerJsonSeguro<unknown>(path.join(pasta, 'meta.json'), null)
    const { breakdown } = comoRegistro(await lerJsonSeguro<unknown>(path.join(pasta, 'custo.json'), null))
    const total = comoNumero(comoRegistro(breakdown).total)
    if (!ehRegistro(meta) || typeof meta.criadoEm !== 'string' || total === undefined) continue
    const canal = comoTexto(meta.canal).trim() || 'manual'
    const mes = meta.criadoEm.slice(0, 7)
    soma[canal] ??= {}
    soma[canal][mes] = (soma[canal][mes] ?? 0) + total
  }
  return soma
}
