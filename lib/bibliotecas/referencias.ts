import { copyFile, mkdir, rm, stat, unlink } from 'node:fs/promises'
import path from 'node:path'
import type { VideoReferencia } from '@/comum/referencias'
import { ErroApp, mensagemDe } from '@/lib/base/erro-app'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { receberMultipart } from '@/lib/base/multipart'
import { darNome, dentroDaPasta, nomeLivre, removerRestos, trocarArquivo, ultimoComponente } from '@/lib/base/pastas'
import { emFila } from '@/lib/base/processo-global'
import { executarFfprobe, naoIniciou } from '@/lib/ffmpeg/executar'
import { SEM_LISTAS } from '@/lib/ffmpeg/sondas'
import { diretorioDadosApp, diretorioDocumentos } from '@/lib/storage/paths'
import { listarArquivos, medirArquivos } from './varredura'

export const EXTENSOES_VIDEO_SUPORTADAS = ['.mp4', '.mov']

const arquivoDaConfig = () => path.join(diretorioDadosApp(), 'referencia-videos-biblioteca.json')
const arquivoDasDuracoes = () => path.join(diretorioDadosApp(), 'referencia-videos-duracoes-cache.json')

interface ConfigReferencias {
  pasta: string
}

/** The folder of the films that the user admires. At first use one in the documents is made and kept. */
export async function carregarBibliotecaConfig(): Promise<ConfigReferencias> {
  const { pasta } = await lerJsonSeguro<Partial<ConfigReferencias>>(arquivoDaConfig(), {})
  if (pasta) return { pasta }
  const padrao = path.join(diretorioDocumentos(), 'Lumora', 'Referências')
  await mkdir(padrao, { recursive: true }).catch(() => {}) // shown as empty
  await atualizarJson(arquivoDaConfig(), {}, (atual) => ({ ...atual, pasta: padrao })).catch(() => {})
  return { pasta: padrao }
}

async function medirVideo(caminho: string) {
  const { size } = await stat(caminho)
  const pergunta = ['-v', 'error', '-show_entries', 'format=duration', '-of', 'csv=p=0']
  try {
    const resposta = await executarFfprobe([...SEM_LISTAS, ...pergunta, caminho], { limiteMs: 20_000 })
    const duracaoSeg = Number.parseFloat(resposta)
    if (duracaoSeg > 0) return { size, duracaoSeg, erro: null }
    const erro = 'FFprobe não encontrou uma duração válida (pode não ser um vídeo legível).'
    return { size, duracaoSeg: null, erro }
  } catch (erro) {
    if (naoIniciou(erro)) throw erro
    return { size, duracaoSeg: null, erro: mensagemDe(erro) }
  }
}

const SUMIU = 'Arquivo não encontrado ao medir (pode ter sido movido/apagado durante a varredura).'

export async function escanearReferencias(): Promise<VideoReferencia[]> {
  const { pasta } = await carregarBibliotecaConfig()
  const caminhos = await listarArquivos(pasta, EXTENSOES_VIDEO_SUPORTADAS)
  // Without ffprobe the films are still there to be seen.
  let semMedida = SUMIU
  const medidos = await medirArquivos(caminhos, arquivoDasDuracoes(), medirVideo, 4).catch((erro) => {
    semMedida = mensagemDe(erro)
    return []
  })
  return caminhos.map((caminho, i) => {
    const { size, duracaoSeg, erro } = medidos[i] ?? { size: 0, duracaoSeg: null, erro: semMedida }
    return { nome: path.basename(caminho), caminho, duracaoSeg, tamanhoBytes: size, erro }
  })
}

export const listarReferencias = async () => ({
  ...(await carregarBibliotecaConfig()),
  itens: await escanearReferencias(),
})

function exigirVideo(nome: string): void {
  const extensao = path.extname(nome).toLowerCase()
  if (EXTENSOES_VIDEO_SUPORTADAS.includes(extensao)) return
  throw new ErroApp(400, `Formato não suportado (${extensao || 'sem extensão'}). Use MP4 ou MOV.`)
}

/** Gives a film a free name in the folder, "filme (1).mp4" where "filme.mp4" is taken, and has it put there. */
async function guardar(nome: string, falha: string, por: (destino: string) => Promise<void>): Promise<string> {
  const { pasta } = await carregarBibliotecaConfig()
  return emFila(`pasta:${pasta}`, async () => {
    const destino = path.join(
      pasta,
      nomeLivre(pasta, nome, (n) => ` (${n - 1})`),
    )
    await por(destino).catch((erro) => {
      throw new ErroApp(400, `${falha}: ${mensagemDe(erro)}`, { cause: erro })
    })
    return destino
  })
}

/** Copies a film of the user's disk into the folder; one that lies there already stays as it is. */
export async function copiarParaReferencias(pedido: string): Promise<string> {
  if (!pedido) throw new ErroApp(400, "Parâmetro 'caminho' obrigatório.")
  const caminho = path.resolve(pedido)
  exigirVideo(caminho)
  const estado = await stat(caminho).catch(() => null)
  if (!estado?.isFile()) throw new ErroApp(400, `Arquivo não encontrado: ${caminho}`)
  if (dentroDaPasta((await carregarBibliotecaConfig()).pasta, caminho)) return caminho
  return guardar(path.basename(caminho), 'Falha ao copiar o vídeo pra pasta de Referências', (destino) =>
    trocarArquivo(destino, (temporario) => copyFile(caminho, temporario)),
  )
}

/** Takes in a film that lies in the folder under a passing name. */
export async function salvarUploadReferencia(nome: string, enviado: string): Promise<string> {
  exigirVideo(nome)
  if (!(await stat(enviado)).size) throw new ErroApp(400, 'Arquivo enviado está vazio.')
  return guardar(ultimoComponente(nome), FALHA_AO_SALVAR, (destino) => darNome(enviado, destino))
}

const FALHA_AO_SALVAR = 'Falha ao salvar o vídeo enviado'

/** Takes in the film of a form, of whatever size. */
export async function receberReferencia(pedido: Request): Promise<string> {
  const { pasta } = await carregarBibliotecaConfig()
  await removerRestos(pasta)
  const { arquivos } = await receberMultipart(pedido, pasta).catch((erro) => {
    const nossa = erro.syscall // our disk, not the sender's form
    const mensagem = nossa
      ? `${FALHA_AO_SALVAR}: ${mensagemDe(erro)}`
      : 'Requisição inválida (esperado multipart/form-data).'
    throw new ErroApp(400, mensagem, { cause: erro })
  })
  try {
    const arquivo = arquivos.find(({ campo }) => campo === 'arquivo')
    if (!arquivo) throw new ErroApp(400, "Campo 'arquivo' obrigatório.")
    return await salvarUploadReferencia(arquivo.nome, arquivo.caminho)
  } finally {
    await Promise.all(arquivos.map(({ caminho }) => rm(caminho, { force: true })))
  }
}

export async function removerDaBiblioteca(pedido: string): Promise<void> {
  if (!pedido) throw new ErroApp(400, "Parâmetro 'caminho' obrigatório.")
  const caminho = path.resolve(pedido)
  if (!dentroDaPasta((await carregarBibliotecaConfig()).pasta, caminho)) {
    throw new ErroApp(400, 'Só é possível remover vídeos dentro da pasta gerenciada de Referências.')
  }
  await unlink(caminho).catch((erro) => {
    throw new ErroApp(400, mensagemDe(erro), { cause: erro })
  })
}
