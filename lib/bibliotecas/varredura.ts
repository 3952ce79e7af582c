import { stat } from 'node:fs/promises'
import path from 'node:path'
import type { FaixaBiblioteca } from '@/comum/bibliotecas'
import { mensagemDe } from '@/lib/base/erro-app'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { mapearComLimite } from '@/lib/base/mapear-com-limite'
import { listarPasta } from '@/lib/base/pastas'
import { executarFfprobe } from '@/lib/ffmpeg/executar'
import { SEM_LISTAS } from '@/lib/ffmpeg/sondas'

async function percorrer(pasta: string): Promise<string[]> {
  const entradas = await listarPasta(pasta).catch(() => [])
  const achados = await Promise.all(
    entradas.map(({ nome, tipo }) => {
      const caminho = path.join(pasta, nome)
      if (tipo === 'pasta') return percorrer(caminho)
      return tipo === 'arquivo' ? [caminho] : []
    }),
  )
  return achados.flat()
}

/** The files with one of these extensions (in lower case) anywhere under a folder, by name. A missing folder is empty. */
export async function listarArquivos(pasta: string, extensoes: readonly string[]): Promise<string[]> {
  const arquivos = await percorrer(pasta)
  return arquivos
    .filter((arquivo) => extensoes.includes(path.extname(arquivo).toLowerCase()))
    .sort((a, b) => path.basename(a).localeCompare(path.basename(b), 'pt-BR') || a.localeCompare(b))
}

interface Medida {
  size: number
  mtimeMs: number
  duracaoSeg: number | null
  erro: string | null
}

async function medirDuracao(caminho: string): Promise<Pick<Medida, 'duracaoSeg' | 'erro'>> {
  const pergunta = ['-v', 'error', '-select_streams', 'a:0', '-show_entries', 'format=duration', '-of', 'csv=p=0']
  try {
    const duracaoSeg = Number.parseFloat(await executarFfprobe([...SEM_LISTAS, ...pergunta, caminho]))
    if (duracaoSeg > 0) return { duracaoSeg, erro: null }
    return { duracaoSeg: null, erro: 'FFprobe não encontrou um stream de áudio legível nesse arquivo.' }
  } catch (erro) {
    return { duracaoSeg: null, erro: mensagemDe(erro) }
  }
}

/** Sounds with their length. A file is measured again only when it has changed; `cache` remembers the others. */
export async function medirFaixas(caminhos: string[], cache: string): Promise<FaixaBiblioteca[]> {
  const conhecidas = await lerJsonSeguro<Record<string, Medida | undefined>>(cache, {})
  const novas: Record<string, Medida> = {}

  const medir = async (caminho: string): Promise<FaixaBiblioteca> => {
    const nome = path.basename(caminho)
    const estado = await stat(caminho).catch(() => null)
    if (!estado) {
      const erro = 'Arquivo não encontrado ao medir a duração (pode ter sido movido/apagado durante a varredura).'
      return { nome, caminho, duracaoSeg: null, erro }
    }
    const { size, mtimeMs } = estado
    let medida = conhecidas[caminho]
    if (medida?.size !== size || medida.mtimeMs !== mtimeMs) {
      medida = { size, mtimeMs, ...(await medirDuracao(caminho)) }
      novas[caminho] = medida
    }
    return { nome, caminho, duracaoSeg: medida.duracaoSeg, erro: medida.erro ?? null }
  }

  const faixas = await mapearComLimite(caminhos, 8, medir)
  if (Object.keys(novas).length) {
    await atualizarJson(cache, {}, (atual) => ({ ...atual, ...novas })).catch(() => {}) // measured again next time
  }
  return faixas
}
