import type { ResultadoDialogo } from '@/comum/objeto-lumora'
import { estado } from '../estado'
import { type Selecao, selecionar } from '../host/dialogos'
import { responder } from './canais'

const VIDEOS = { nome: 'Vídeos', extensoes: ['mp4', 'mov'] }
const IMAGENS = { nome: 'Imagens', extensoes: ['png', 'webp'] }

/** Opens a native picker over the window, which waits for it, and gives what was picked in the page's terms. */
async function escolher<T>(selecao: Selecao, resultado: (caminhos: string[]) => T): Promise<ResultadoDialogo<T>> {
  const janela = estado.janelaPrincipal
  if (!janela) return { ok: false, erro: 'Janela principal não disponível.' }
  janela.bloquear(true)
  try {
    const caminhos = await selecionar(selecao)
    return caminhos.length ? { ok: true, ...resultado(caminhos) } : { ok: false, cancelado: true }
  } finally {
    janela.bloquear(false)
  }
}

export const escolherPasta = (titulo: string) => escolher({ tipo: 'pasta', titulo }, ([pasta = '']) => ({ pasta }))

const escolherArquivo = (titulo: string, filtro: Selecao['filtro']) =>
  escolher({ tipo: 'arquivo', titulo, filtro }, ([arquivo = '']) => ({ arquivo }))

const escolherArquivos = (titulo: string, filtro: Selecao['filtro']) =>
  escolher({ tipo: 'arquivos', titulo, filtro }, (arquivos) => ({ arquivos }))

export function registrarIpcMusica(): void {
  responder('musica', 'escolherPastaBiblioteca', () => escolherPasta('Escolher pasta de músicas'))
}

export function registrarIpcSfx(): void {
  responder('sfx', 'escolherPastaBiblioteca', () => escolherPasta('Escolher pasta de SFX'))
  responder('marcaDagua', 'escolherArquivo', () =>
    escolherArquivo("Escolher imagem da marca-d'água (PNG ou WEBP transparente)", IMAGENS),
  )
}

export function registrarIpcReferenciaVideos(): void {
  responder('referenciaVideos', 'escolherArquivos', () =>
    escolherArquivos('Escolher vídeos de referência de edição', VIDEOS),
  )
}

export function registrarIpcFfmpeg(): void {
  responder('ffmpeg', 'escolherPasta', () =>
    escolherPasta('Escolher pasta do FFmpeg (onde estão ffmpeg.exe e ffprobe.exe)'),
  )
}

export function registrarIpcFinalizarVideo(): void {
  responder('finalizarVideo', 'escolherPasta', () => escolherPasta('Escolher a pasta com os vídeos animados'))
  responder('finalizarVideo', 'escolherVideo', () => escolherArquivo('Escolher o vídeo pronto (MP4/MOV)', VIDEOS))
}
