import path from 'node:path'
import type { RespostaPreviaEconomica, SegmentoPrevia } from '@/comum/contratos/bravelo'
import { ehErroApp } from '@/lib/base/erro-app'
import { caminhoTemporario } from '@/lib/base/pastas'
import { criarPasta } from '@/lib/base/pastas-do-pedido'
import { servirArquivo } from '@/lib/base/servir-arquivo'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { SEM_LISTAS } from '@/lib/ffmpeg/sondas'
import { episodioDoEndereco, pastaDoEpisodio } from '@/lib/storage/pasta-episodio'
import { tarefaDoProjeto } from '@/lib/storage/tarefas'
import { adaptarBraveloParaCanonical } from './adaptador'
import { construirPlanoEdicao } from './plano'
import type { ProjetoCanonico } from './projeto'
import { type OpcoesDaEdicao, type ResultadoEdicaoProfissional, renderizarEdicaoProfissional } from './render'
import { escolherSegmentosPrevia, montarProjetoPrevia } from './trechos-da-previa'

export interface ResultadoPreviaEconomica extends ResultadoEdicaoProfissional {
  segmentos: SegmentoPrevia[]
  totalCenasNaPrevia: number
  totalCenasNoProjeto: number
}

/** Joins stretches of a narration into one, exact to the sample. */
async function recortarNarracaoPrevia(narracao: string, segmentos: SegmentoPrevia[], saida: string): Promise<void> {
  await criarPasta(path.dirname(saida))
  const segundos = (ms: number) => (ms / 1000).toFixed(3)
  const trechos = segmentos.map(
    ({ inicioMs, fimMs }, i) =>
      `[0:a]atrim=start=${segundos(inicioMs)}:end=${segundos(fimMs)},asetpts=PTS-STARTPTS[trecho${i}]`,
  )
  const juntar = `${segmentos.map((_, i) => `[trecho${i}]`).join('')}concat=n=${segmentos.length}:v=0:a=1[corte]`
  const grafo = ['-filter_complex', [...trechos, juntar].join(';'), '-map', '[corte]']
  await executarFfmpeg(['-y', ...SEM_LISTAS, '-i', narracao, ...grafo, '-c:a', 'pcm_s16le', saida])
}

/** A short film of an episode's most telling moments, edited as the whole one will be. */
export async function gerarPreviaEconomica(
  projeto: ProjetoCanonico,
  opcoes: OpcoesDaEdicao,
): Promise<ResultadoPreviaEconomica> {
  const { onStatus: dizer = () => {}, dirTemp } = opcoes
  const totalCenasNoProjeto = projeto.scenes.length
  const recusar = (mensagemErro: string): ResultadoPreviaEconomica => ({
    ...{ ok: false, mensagemErro, avisos: [], etapasAplicadas: [], segmentos: [] },
    ...{ totalCenasNaPrevia: 0, totalCenasNoProjeto },
  })
  const janelas = escolherSegmentosPrevia(projeto.scenes, projeto.durationMs)
  if (!janelas.length) return recusar('Projeto sem cenas suficientes para montar uma prévia.')
  const { projeto: previa, segmentos } = montarProjetoPrevia(projeto, janelas)
  if (!previa.scenes.length) return recusar('Nenhuma cena real caiu dentro dos segmentos escolhidos.')

  dizer('Selecionando trechos representativos...')
  const { audioPath } = projeto.narration
  if (audioPath) {
    dizer('Recortando a narração real dos trechos escolhidos...')
    const corte = path.join(dirTemp, 'narracao_previa.wav')
    await recortarNarracaoPrevia(audioPath, segmentos, corte)
    previa.narration = { ...previa.narration, audioPath: corte }
  }
  const resultado = await renderizarEdicaoProfissional(previa, construirPlanoEdicao(previa), opcoes)
  return { ...resultado, segmentos, totalCenasNaPrevia: previa.scenes.length, totalCenasNoProjeto }
}

const VALE_A_PENA_MS = 90_000

const arquivoDaPrevia = (slug: string) => path.join(pastaDoEpisodio(slug), 'export', 'previa-economica.mp4')

async function preverEpisodio(slug: string): Promise<RespostaPreviaEconomica> {
  const { project, avisos: daAdaptacao } = await adaptarBraveloParaCanonical(slug)
  if (!(project.durationMs >= VALE_A_PENA_MS)) {
    const motivo =
      'Vídeo curto o suficiente — a prévia não traria economia real, pode ir direto para o render completo.'
    return { ok: true, dispensada: true, motivo }
  }
  const previaPath = arquivoDaPrevia(slug)
  const dirTemp = caminhoTemporario(path.join(pastaDoEpisodio(slug), '_previa_economica_tmp'))
  const resultado = await gerarPreviaEconomica(project, { destino: previaPath, dirTemp })
  const { ok, mensagemErro, avisos, segmentos, totalCenasNaPrevia, totalCenasNoProjeto } = resultado
  if (!ok) throw new Error(mensagemErro ?? 'Falha ao gerar a prévia.')
  const cenas = { segmentos, totalCenasNaPrevia, totalCenasNoProjeto }
  return { ok: true, dispensada: false, previaPath, ...cenas, avisos: [...daAdaptacao, ...avisos] }
}

/** Makes the preview of the episode in an address. Whoever asks for it meanwhile gets the same one. */
export function preverEpisodioDoEndereco(pedido: string): Promise<RespostaPreviaEconomica> {
  const slug = episodioDoEndereco(pedido)
  return tarefaDoProjeto<RespostaPreviaEconomica>(
    { pasta: pastaDoEpisodio(slug) },
    { tipo: 'previa' },
    {},
    async ({ responder }) => responder(await preverEpisodio(slug)),
  )
}

/** The preview itself, for players. */
export async function servirPreviaEconomica(pedido: Request, endereco: string): Promise<Response> {
  try {
    return await servirArquivo(pedido, arquivoDaPrevia(episodioDoEndereco(endereco)), { tipo: 'video/mp4' })
  } catch (erro) {
    // Players read no JSON.
    return ehErroApp(erro)
      ? new Response(erro.message, { status: erro.status })
      : new Response('Prévia não encontrada', { status: 404 })
  }
}
