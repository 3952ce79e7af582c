import path from 'node:path'
import type { MedidasArquivoEdicao } from '@/comum/biblioteca-edicao'
import { arredondar } from '@/comum/texto'
import { executarFfprobe } from '@/lib/ffmpeg/executar'
import { EXTENSOES_AUDIO_SUPORTADAS, SEM_LISTAS, SO_IMAGENS } from '@/lib/ffmpeg/sondas'
import { motivoDoArquivo } from './varredura'

const VIDEOS = ['.mp4', '.mov']
const IMAGENS = ['.png', '.jpg', '.jpeg', '.webp']

export const EXTENSOES_EDICAO = [...EXTENSOES_AUDIO_SUPORTADAS, ...VIDEOS, ...IMAGENS]

const extensaoDe = (caminho: string) => path.extname(caminho).toLowerCase()
export const ehSom = (caminho: string): boolean => EXTENSOES_AUDIO_SUPORTADAS.includes(extensaoDe(caminho))
export const ehImagem = (caminho: string): boolean => IMAGENS.includes(extensaoDe(caminho))

export const ILEGIVEL: MedidasArquivoEdicao = {
  duracaoSeg: null,
  largura: null,
  altura: null,
  fps: null,
  temAlfa: null,
  compativelFFmpeg: false,
  erro: null,
}

const PIXELS_COM_ALFA = /^(yuva|rgba|bgra|argb|gbrap|ya8|ya16|pal8)/i

interface Resposta {
  streams?: { width?: number; height?: number; pix_fmt?: string; r_frame_rate?: string }[]
  format?: { duration?: string }
}

function lerFps(fracao = ''): number | null {
  const [numerador = 0, denominador = 0] = fracao.split('/').map(Number)
  return arredondar(numerador / Math.max(1, denominador), 2) || null
}

function lerResposta(caminho: string, { streams: [fluxo] = [], format }: Resposta): MedidasArquivoEdicao {
  const duracaoSeg = Number.parseFloat(format?.duration ?? '') || null
  if (ehSom(caminho)) {
    if (fluxo && duracaoSeg) return { ...ILEGIVEL, duracaoSeg, compativelFFmpeg: true }
    return { ...ILEGIVEL, erro: 'Sem stream de áudio legível.' }
  }
  const { width, height, pix_fmt = '', r_frame_rate } = fluxo ?? {}
  const legivel = Boolean(width && height)
  return {
    ...(ehImagem(caminho) ? { duracaoSeg: null, fps: null } : { duracaoSeg, fps: lerFps(r_frame_rate) }),
    largura: width || null,
    altura: height || null,
    temAlfa: PIXELS_COM_ALFA.test(pix_fmt),
    compativelFFmpeg: legivel,
    erro: legivel ? null : 'Não foi possível ler as dimensões.',
  }
}

/** What a file of the editing library holds. */
export async function medirArquivoEdicao(caminho: string): Promise<MedidasArquivoEdicao> {
  const campos = 'stream=width,height,r_frame_rate,pix_fmt:format=duration'
  const pergunta = ['-v', 'error', '-select_streams', ehSom(caminho) ? 'a:0' : 'v:0', '-show_entries', campos]
  const aceitos = ehImagem(caminho) ? SO_IMAGENS : SEM_LISTAS
  try {
    return lerResposta(caminho, JSON.parse(await executarFfprobe([...aceitos, ...pergunta, '-of', 'json', caminho])))
  } catch (erro) {
    return { ...ILEGIVEL, erro: motivoDoArquivo(erro) }
  }
}
