import path from 'node:path'
import type { ImagemMarcaDagua } from '@/comum/bibliotecas'
import { mensagemDe } from '@/lib/base/erro-app'
import { ehTemporario, listarPasta } from '@/lib/base/pastas'
import { TAMANHO_MAXIMO_BYTES, validarUploadMarcaDagua } from '@/lib/canais/validar-imagem'
import { executarFfprobe } from '@/lib/ffmpeg/executar'
import { EXTENSOES_MARCA_DAGUA_SUPORTADAS, SO_IMAGENS } from '@/lib/ffmpeg/sondas'
import { diretorioDadosApp } from '@/lib/storage/paths'
import { pastaGerenciada } from './pasta-gerenciada'
import { medirArquivos } from './varredura'

const pasta = pastaGerenciada({
  nome: "Marca-d'água",
  config: 'marca-dagua-biblioteca.json',
  tipos: { '.png': 'image/png', '.webp': 'image/webp' },
  textos: {
    formatos: 'PNG ou WEBP',
    copiar: "Falha ao copiar a imagem pra pasta de Marca-d'água",
    salvar: 'Falha ao salvar a imagem enviada',
    remover: "Só é possível remover imagens dentro da pasta gerenciada de Marca-d'água.",
    extensao: 'Extensão de imagem não suportada',
    fora: "Caminho fora da pasta gerenciada de Marca-d'água",
    sumiu: 'Imagem não encontrada',
  },
})

/** The images that the user may lay over a video. */
export const {
  carregarConfig: carregarBibliotecaConfig,
  copiar: copiarParaBiblioteca,
  remover: removerDaBiblioteca,
  servir: servirImagem,
} = pasta

/** Takes in the image of a form; `aviso` tells that it has no transparency. */
export async function salvarUploadImagem(pedido: Request): Promise<{ caminhoFinal: string; aviso?: string }> {
  const recepcao = { limiteBytes: TAMANHO_MAXIMO_BYTES, conferir: validarUploadMarcaDagua }
  const { caminhoFinal, conferido } = await pasta.receber(pedido, recepcao)
  return { caminhoFinal, ...(conferido?.aviso && { aviso: conferido.aviso }) }
}

type Dimensoes = Pick<ImagemMarcaDagua, 'largura' | 'altura' | 'erro'>

const semDimensoes = (erro: string): Dimensoes => ({ largura: null, altura: null, erro })

async function medirImagem(caminho: string): Promise<Dimensoes> {
  const pergunta = ['-v', 'error', '-select_streams', 'v:0', '-show_entries', 'stream=width,height']
  const resposta = await executarFfprobe([...SO_IMAGENS, ...pergunta, '-of', 'csv=s=x:p=0', caminho], {
    limiteMs: 15_000,
  })
  const [largura, altura] = resposta.trim().split('x').map(Number)
  if (largura && altura) return { largura, altura, erro: null }
  return semDimensoes('Não foi possível ler as dimensões da imagem.')
}

/** The images that lie in the folder itself, by name. */
export async function escanearImagens(): Promise<ImagemMarcaDagua[]> {
  const { pasta: raiz } = await carregarBibliotecaConfig()
  const caminhos = (await listarPasta(raiz).catch(() => []))
    .filter(({ nome, tipo }) => tipo === 'arquivo' && !ehTemporario(nome))
    .filter(({ nome }) => EXTENSOES_MARCA_DAGUA_SUPORTADAS.includes(path.extname(nome).toLowerCase()))
    .map(({ nome }) => path.join(raiz, nome))
    .sort((a, b) => path.basename(a).localeCompare(path.basename(b), 'pt-BR'))
  const cache = path.join(diretorioDadosApp(), 'marca-dagua-dimensoes-cache.json')
  const medidas = await medirArquivos(caminhos, cache, medirImagem, 4, (erro) => semDimensoes(mensagemDe(erro)))
  return caminhos.map((caminho, i) => {
    const sumiu = { ...semDimensoes('Imagem não encontrada'), size: 0 }
    const { size: tamanhoBytes, largura, altura, erro } = medidas[i] ?? sumiu
    return { nome: path.basename(caminho), caminho, tamanhoBytes, largura, altura, erro }
  })
}

export const listarImagens = async () => ({ ...(await carregarBibliotecaConfig()), itens: await escanearImagens() })
