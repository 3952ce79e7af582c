import path from 'node:path'
import type { VideoReferencia } from '@/comum/referencias'
import { mensagemDe } from '@/lib/base/erro-app'
import { executarFfprobe } from '@/lib/ffmpeg/executar'
import { SEM_LISTAS } from '@/lib/ffmpeg/sondas'
import { diretorioDadosApp } from '@/lib/storage/paths'
import { pastaGerenciada } from './pasta-gerenciada'
import { listarArquivos, medirArquivos, motivoDoArquivo } from './varredura'

const TIPOS = { '.mp4': 'video/mp4', '.mov': 'video/quicktime' }
export const EXTENSOES_VIDEO_SUPORTADAS = Object.keys(TIPOS)

/** The films that the user admires. */
export const {
  carregarConfig: carregarBibliotecaConfig,
  copiar: copiarParaReferencias,
  receber: salvarUploadReferencia,
  remover: removerDaBiblioteca,
  servir: assistirReferencia,
} = pastaGerenciada({
  nome: 'Referências',
  config: 'referencia-videos-biblioteca.json',
  tipos: TIPOS,
  textos: {
    formatos: 'MP4 ou MOV',
    copiar: 'Falha ao copiar o vídeo pra pasta de Referências',
    salvar: 'Falha ao salvar o vídeo enviado',
    remover: 'Só é possível remover vídeos dentro da pasta gerenciada de Referências.',
    extensao: 'Extensão de vídeo não suportada',
    fora: 'Caminho fora da pasta gerenciada de Referências',
    sumiu: 'Vídeo não encontrado',
  },
})

const arquivoDasDuracoes = () => path.join(diretorioDadosApp(), 'referencia-videos-duracoes-cache.json')

async function medirVideo(caminho: string): Promise<Pick<VideoReferencia, 'duracaoSeg' | 'erro'>> {
  const pergunta = ['-v', 'error', '-show_entries', 'format=duration', '-of', 'csv=p=0']
  try {
    const resposta = await executarFfprobe([...SEM_LISTAS, ...pergunta, caminho], { limiteMs: 20_000 })
    const duracaoSeg = Number.parseFloat(resposta)
    if (duracaoSeg > 0) return { duracaoSeg, erro: null }
    return { duracaoSeg: null, erro: 'FFprobe não encontrou uma duração válida (pode não ser um vídeo legível).' }
  } catch (erro) {
    return { duracaoSeg: null, erro: motivoDoArquivo(erro) }
  }
}

const SUMIU = 'Arquivo não encontrado ao medir (pode ter sido movido/apagado durante a varredura).'

export async function escanearReferencias(): Promise<VideoReferencia[]> {
  const { pasta } = await carregarBibliotecaConfig()
  const caminhos = await listarArquivos(pasta, EXTENSOES_VIDEO_SUPORTADAS)
  // Without ffprobe the films are still there to be seen.
  const medidos = await medirArquivos(caminhos, arquivoDasDuracoes(), medirVideo, 4, (erro) => ({
    duracaoSeg: null,
    erro: mensagemDe(erro),
  }))
  return caminhos.map((caminho, i) => {
    const { size, duracaoSeg, erro } = medidos[i] ?? { size: 0, duracaoSeg: null, erro: SUMIU }
    return { nome: path.basename(caminho), caminho, duracaoSeg, tamanhoBytes: size, erro }
  })
}

export const listarReferencias = async () => ({
  ...(await carregarBibliotecaConfig()),
  itens: await escanearReferencias(),
})
