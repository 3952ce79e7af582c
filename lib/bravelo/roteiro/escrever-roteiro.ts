import path from 'node:path'
import {
  type AvaliacaoRoteiroBRV,
  type GeneroBRV,
  narradorDoPedido,
  origemDoRoteiro,
  type PedidoDeRoteiro,
  type PesquisaBRV,
  type RoteiroBRV,
  TONS_BRV,
  type TomBRV,
} from '@/comum/bravelo'
import type { ColetorCusto } from '@/comum/custo'
import { escreverJsonAtomico } from '@/lib/base/json'
import { descartar } from '@/lib/base/pastas'
import { criarPasta } from '@/lib/base/pastas-do-pedido'
import { archivePreviousVersion } from '@/lib/base/versoes'
import { comFlushDeCusto, criarColetorCusto } from '@/lib/storage/custo'
import { pastaDoEpisodio } from '@/lib/storage/pasta-episodio'
import { registrarDuracaoEtapa } from '@/lib/storage/telemetria'
import { sortearGeneroBRV } from '../personagem/genero'
import { type Chamar, chamarUmaVez, lerEmAndamento } from '../respostas-guardadas'
import { avaliarRoteiroBRV, regenerarHookBRV } from './avaliar-roteiro'
import { gerarPesquisaBRV } from './pesquisa'
import { gerarScriptComPesquisa } from './roteiro-com-pesquisa'
import { gerarScript } from './roteiro-simples'

interface Escrito {
  roteiro: RoteiroBRV
  /** A script without humour stands on no research, and nobody reviews it. */
  pesquisa?: PesquisaBRV
  avaliacao?: AvaliacaoRoteiroBRV
}

const HOOK_MINIMO = 7
const HUMOR_E_CARISMA_MINIMOS = 6

/** Has a script written, reviewed, and mended where it is weak: its opening at most once, the whole at most once. */
async function escreverComPesquisa(
  { titulo, minutos, tom }: PedidoDeRoteiro,
  genero: GeneroBRV,
  coletor: ColetorCusto,
  chamar: Chamar,
): Promise<Escrito> {
  const pesquisa = await chamar('pesquisa', () => gerarPesquisaBRV(titulo, genero, coletor))
  const escrever = () => gerarScriptComPesquisa(titulo, minutos, genero, pesquisa, tom, coletor)
  let roteiro = await chamar('roteiro', escrever)
  const avaliar = (nome: string) => chamar(nome, () => avaliarRoteiroBRV(roteiro, pesquisa, coletor))
  let avaliacao = await avaliar('avaliacao')

  if (avaliacao.notaHook < HOOK_MINIMO) {
    console.warn(`[BRV-video][roteiro] hook com nota ${avaliacao.notaHook} (<${HOOK_MINIMO}) — regenerando (1 retry).`)
    const primeiro = await chamar('hook', () => regenerarHookBRV(roteiro, pesquisa, genero, coletor))
    roteiro = { ...roteiro, estagios: [primeiro, ...roteiro.estagios.slice(1)] }
    avaliacao = await avaliar('avaliacaoDoHook')
  }
  const { notaHumor, notaCarisma } = avaliacao
  if (Math.min(notaHumor, notaCarisma) < HUMOR_E_CARISMA_MINIMOS) {
    console.warn(
      `[BRV-video][roteiro] humor=${notaHumor} carisma=${notaCarisma} (<${HUMOR_E_CARISMA_MINIMOS}) — regenerando roteiro inteiro (1 retry).`,
    )
    roteiro = await chamar('segundoRoteiro', escrever)
    avaliacao = await avaliar('segundaAvaliacao')
  }
  return { roteiro, pesquisa, avaliacao }
}

/**
 * Writes an episode's script and stores it with its research and its scores. Whatever ends it midway, the next run for
 * the same script goes on from there, and pays for no answer twice.
 */
export async function escreverRoteiroAvaliado(slug: string, pedido: PedidoDeRoteiro): Promise<Escrito> {
  const { titulo, minutos, tom } = pedido
  if (!TONS_BRV.includes(tom as TomBRV)) throw new Error(`Tom de roteiro desconhecido: "${tom}".`)
  const inicio = Date.now()
  await criarPasta(pastaDoEpisodio(slug))
  const pasta = pastaDoEpisodio(slug) // known from now on: once it is deleted, nothing more is asked or stored

  const arquivo = path.join(pasta, 'roteiro-em-andamento.json')
  const anterior = await lerEmAndamento(arquivo)
  const narrador = narradorDoPedido(anterior.feitoDe, pedido)
  const genero = narrador ?? sortearGeneroBRV(pedido.genero)
  const feitoDe = origemDoRoteiro(pedido, genero)
  const chamar = chamarUmaVez(arquivo, { feitoDe, respostas: narrador ? anterior.respostas : {} })

  const coletor = criarColetorCusto()
  const escrito = await comFlushDeCusto(pasta, coletor, async (): Promise<Escrito> => {
    if (tom !== 'neutro') return escreverComPesquisa(pedido, genero, coletor, chamar)
    return { roteiro: await chamar('roteiro', () => gerarScript(titulo, minutos, genero, coletor)) }
  })

  const { pesquisa, avaliacao } = escrito
  const roteiro = { ...escrito.roteiro, feitoDe }
  const guardar = async (nome: string, valor: object) => {
    await archivePreviousVersion(path.join(pasta, nome))
    await escreverJsonAtomico(path.join(pasta, nome), valor)
  }
  if (pesquisa) await guardar('research.json', { ...pesquisa, feitoDe })
  if (avaliacao) await guardar('qc_roteiro.json', { tom, ...avaliacao, feitoDe })
  await guardar('script.json', roteiro) // last: with it the episode changes over to the new text
  await descartar(arquivo)
  await registrarDuracaoEtapa(pasta, 'roteiro', Date.now() - inicio)
  return { roteiro, pesquisa, avaliacao }
}
