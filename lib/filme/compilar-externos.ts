import { existsSync } from 'node:fs'
import { availableParallelism } from 'node:os'
import path from 'node:path'
import { FPS } from '@/comum/constantes'
import type {
  CenaExterna,
  OpcoesCompilacaoAnimacoes,
  ResultadoCompilacaoAnimacoes,
  ValidacaoPastaAnimacoes,
} from '@/comum/contratos/animacao'
import type { Registro } from '@/comum/registro'
import { slugify } from '@/comum/slug'
import { aparar } from '@/comum/texto'
import { ajustarClipeExterno } from '@/lib/animacao/clipe-externo'
import { gerarClipe } from '@/lib/animacao/ken-burns'
import { tomadasDoFilme, validarPastaAnimacoes } from '@/lib/animacao/validar-externos'
import { ErroApp, mensagemDe } from '@/lib/base/erro-app'
import { mapearComLimite } from '@/lib/base/mapear-com-limite'
import { duplicarClipe } from '@/lib/ffmpeg/normalizar-clipes'
import { statImagem } from '@/lib/imagens/arquivos'
import { acharNarracao, decodificarNarracao } from '@/lib/render/cadeia'
import { nomeDoClipe } from '@/lib/storage/arquivos-do-projeto'
import { comNumerosFixos } from '@/lib/storage/numeros-das-cenas'
import { estaDentroDeProjetos, pastaProjeto, projetoPedido } from '@/lib/storage/pasta-projeto'
import { tarefaDoProjeto } from '@/lib/storage/tarefas'
import type { FrameTimelineShot } from '@/lib/storyboard/clock/frame-timeline'
import { filmeDoProjeto } from './filme'
import { montarVideoFinal } from './rebuild-timeline'

interface Obra {
  slug: string
  pastaAnimacoes: string
  opcoes: OpcoesCompilacaoAnimacoes
  avisar: (progresso: string) => void
}

/** What became of a shot's clip. */
type Feito = { de: 'video' } | { de: 'imagem' | 'nada'; aviso: string }

/** The picture that a shot has; early storyboards name it themselves. */
async function acharImagem(slug: string, numero: number, { imagePath }: FrameTimelineShot): Promise<string | null> {
  const { existe, caminho } = await statImagem(slug, numero, 0)
  if (existe) return caminho
  const registrada = imagePath && path.resolve(pastaProjeto(slug), imagePath)
  return registrada && existsSync(registrada) ? registrada : null
}

async function prepararClipe(
  { slug, pastaAnimacoes, opcoes, avisar }: Obra,
  { index, status, motivo, arquivoEncontrado }: CenaExterna,
  tomada: FrameTimelineShot,
): Promise<Feito> {
  const numero = index + 1
  const saida = path.join(pastaProjeto(slug), 'animacoes', nomeDoClipe(numero, 0))
  const quadros = Math.max(1, tomada.durationFrames)
  const imagem = await acharImagem(slug, numero, tomada)
  if (existsSync(saida)) await duplicarClipe(saida, `${saida}.backup-${Date.now()}.mp4`)

  if (arquivoEncontrado && status !== 'invalido') {
    avisar(`Preparando clipe externo da cena ${numero}...`)
    const video = path.join(pastaAnimacoes, arquivoEncontrado)
    const completarComImagem = opcoes.comportamentoCurto === 'imagem-original'
    await ajustarClipeExterno({ video, imagem, saida, quadros, completarComImagem }).catch((cause) => {
      throw new Error(`Cena ${numero} (${arquivoEncontrado}): ${mensagemDe(cause)}`, { cause })
    })
    return { de: 'video' }
  }
  const semVideo = `Cena ${numero}: sem vídeo externo válido`
  if (!imagem) {
    const preto = 'esta cena vai ficar em preto (comportamento padrão do compilador pra cena sem clipe)'
    return { de: 'nada', aviso: `${semVideo} e sem imagem original disponível — ${preto}.` }
  }
  avisar(`Cena ${numero} sem vídeo externo — usando a imagem original...`)
  await gerarClipe(imagem, saida, 0, quadros / FPS)
  return { de: 'imagem', aviso: `${semVideo} (${motivo ?? 'ausente'}) — usada a imagem original com Ken Burns.` }
}

/** Puts a clip for every shot into its place. The narration comes first: without it no clip is touched. */
async function prepararClipes(obra: Obra, { cenas }: ValidacaoPastaAnimacoes): Promise<Feito[]> {
  const narracao = await decodificarNarracao(await acharNarracao(obra.slug), obra.avisar)
  const tomadas = (await tomadasDoFilme(obra.slug, narracao)) ?? []
  return mapearComLimite(tomadas, availableParallelism(), (tomada, i) => {
    const cena = cenas[i]
    if (cena?.shotId === tomada.shotId) return prepararClipe(obra, cena, tomada)
    throw new ErroApp(409, 'As cenas do projeto mudaram. Confira os clipes de novo.')
  })
}

const recusar = (erro: string): ResultadoCompilacaoAnimacoes => ({
  ...{ ok: false, erro, avisos: [] },
  ...{ cenasComClipeExterno: 0, cenasComImagemOriginal: 0 },
})

async function compilar(obra: Obra): Promise<ResultadoCompilacaoAnimacoes> {
  const { slug, pastaAnimacoes, avisar } = obra
  await filmeDoProjeto(slug) // the film of an earlier version is described by the clips that it was made of
  const feitos = await comNumerosFixos(slug, async () => {
    const validacao = await validarPastaAnimacoes(slug, pastaAnimacoes)
    return validacao.ok ? prepararClipes(obra, validacao) : (validacao.erro ?? '')
  })
  if (typeof feitos === 'string') return recusar(feitos)

  avisar('Compilando com o padrão profissional...')
  const { resultado } = await montarVideoFinal(slug, {})
  const { legendaErro, musicaAviso, marcaDaguaAviso, compilacaoPulada } = resultado
  const contar = (origem: Feito['de']) => feitos.filter(({ de }) => de === origem).length
  const contagem = { cenasComClipeExterno: contar('video'), cenasComImagemOriginal: contar('imagem') }
  const avisos = feitos.flatMap((feito) => ('aviso' in feito ? [feito.aviso] : []))
  const videoPath = resultado.visualMasterFinalPath ?? resultado.visualMasterWithAudioPath
  if (!videoPath) {
    const motivos = [...avisos, ...(compilacaoPulada ? [compilacaoPulada] : [])]
    return { ok: false, erro: 'A compilação não gerou um vídeo final.', avisos: motivos, ...contagem }
  }
  const doFilme = [legendaErro && `Legendas: ${legendaErro}`, musicaAviso, marcaDaguaAviso]
  return { ok: true, videoPath, avisos: [...avisos, ...doFilme.filter((aviso) => aviso !== null)], ...contagem }
}

function ehProjeto(slug: string): boolean {
  try {
    return estaDentroDeProjetos(pastaProjeto(slug))
  } catch {
    return false
  }
}

/**
 * Makes a project's film of clips that were animated elsewhere. Only the picture is theirs; a shot without a usable one
 * gets a clip of its image. The clips that they replace stay beside them.
 */
export async function compilarComAnimacoesExternas(
  slug: string,
  pastaAnimacoes: string,
  opcoes: OpcoesCompilacaoAnimacoes,
  avisar: Obra['avisar'] = () => {},
): Promise<ResultadoCompilacaoAnimacoes> {
  if (!ehProjeto(slug)) return recusar('Projeto inválido.')
  return tarefaDoProjeto(slug, { tipo: 'video-final' }, undefined, async ({ responder }) =>
    responder(await compilar({ slug, pastaAnimacoes, opcoes, avisar })),
  )
}

function lerPedido(corpo: Registro): [slug: string, pastaAnimacoes: string] {
  const [slug, pasta] = [aparar(corpo.slug), aparar(corpo.pastaAnimacoes)]
  if (!slug || !pasta) throw new ErroApp(400, "Parâmetros 'slug' e 'pastaAnimacoes' são obrigatórios.")
  return [projetoPedido(slug, slugify), pasta]
}

export const validarDoPedido = async (corpo: Registro): Promise<ValidacaoPastaAnimacoes> =>
  validarPastaAnimacoes(...lerPedido(corpo))

export async function compilarDoPedido(corpo: Registro): Promise<ResultadoCompilacaoAnimacoes> {
  const [slug, pasta] = lerPedido(corpo)
  const opcoes: OpcoesCompilacaoAnimacoes = {
    comportamentoCurto: corpo.comportamentoCurto === 'imagem-original' ? 'imagem-original' : 'congelar',
    silenciarAudioExterno: corpo.silenciarAudioExterno !== false,
  }
  return compilarComAnimacoesExternas(slug, pasta, opcoes, (linha) => console.log(`[Compilar ${slug}] ${linha}`))
}
