import { stat } from 'node:fs/promises'
import path from 'node:path'
import type { FaixaBiblioteca } from '@/comum/bibliotecas'
import { mensagemDe } from '@/lib/base/erro-app'
import type { Execucao } from '@/lib/base/executar'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { mapearComLimite } from '@/lib/base/mapear-com-limite'
import { ehTemporario, listarPasta } from '@/lib/base/pastas'
import { executarFfprobe } from '@/lib/ffmpeg/executar'
import { SEM_LISTAS } from '@/lib/ffmpeg/sondas'

async function percorrer(pasta: string): Promise<string[]> {
  const entradas = await listarPasta(pasta).catch(() => [])
  const achados = await Promise.all(
    entradas.map(({ nome, tipo }) => {
      const caminho = path.join(pasta, nome)
      if (tipo === 'pasta') return percorrer(caminho)
      return tipo === 'arquivo' && !ehTemporario(nome) ? [caminho] : []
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

/** A measured file as it is remembered, with what tells whether it has changed since. */
type Conhecido<T> = T & { size: number; mtimeMs: number }

/**
 * What `medir` finds of each file, with its size and time; null for one that is gone. A file is measured again only when
 * it has changed; `cache` remembers the others. When `medir` fails, nothing is known of the file nor remembered:
 * `aoFalhar` gives what stands for it, or fails all.
 */
export async function medirArquivos<T extends object>(
  caminhos: string[],
  cache: string,
  medir: (caminho: string) => Promise<T>,
  limite: number,
  aoFalhar: (erro: unknown) => T,
): Promise<(Conhecido<T> | null)[]> {
  const conhecidos = await lerJsonSeguro<Record<string, Conhecido<T> | undefined>>(cache, {})
  const novos: Record<string, Conhecido<T>> = {}
  const resultados = await mapearComLimite(caminhos, limite, async (caminho) => {
    const estado = await stat(caminho).catch(() => null)
    if (!estado) return null
    const { size, mtimeMs } = estado
    const conhecido = conhecidos[caminho]
    if (conhecido?.size === size && conhecido.mtimeMs === mtimeMs) return conhecido
    try {
      const medido = { ...(await medir(caminho)), size, mtimeMs }
      novos[caminho] = medido
      return medido
    } catch (erro) {
      return { ...aoFalhar(erro), size, mtimeMs }
    }
  })
  if (Object.keys(novos).length) {
    await atualizarJson(cache, {}, (atual) => ({ ...atual, ...novos })).catch(() => {}) // measured again next time
  }
  return resultados
}

type Duracao = Pick<FaixaBiblioteca, 'duracaoSeg' | 'erro'>

const interrupcaoDe = (erro: unknown) => (erro as Partial<Execucao>).interrupcao

/** What a failed probe says of its file. One that was cut off says nothing: the next scan asks again. */
export function motivoDoArquivo(erro: unknown): string {
  if (interrupcaoDe(erro)) throw erro // a missing program or a busy machine
  return mensagemDe(erro)
}

const semDuracao = (erro: unknown): Duracao => ({ duracaoSeg: null, erro: mensagemDe(erro) })

async function medirDuracao(caminho: string): Promise<Duracao> {
  const pergunta = ['-v', 'error', '-select_streams', 'a:0', '-show_entries', 'stream=index:format=duration']
  try {
    const resposta = await executarFfprobe([...SEM_LISTAS, ...pergunta, '-of', 'json', caminho])
    const { streams, format } = JSON.parse(resposta)
    const duracaoSeg = Number.parseFloat(format?.duration)
    if (streams?.length && duracaoSeg > 0) return { duracaoSeg, erro: null }
    return { duracaoSeg: null, erro: 'FFprobe não encontrou um stream de áudio legível nesse arquivo.' }
  } catch (erro) {
    return { duracaoSeg: null, erro: motivoDoArquivo(erro) }
  }
}

const SUMIU: Duracao = {
  duracaoSeg: null,
  erro: 'Arquivo não encontrado ao medir a duração (pode ter sido movido/apagado durante a varredura).',
}

/** Sounds with their length. Without ffprobe each new one says so, or with `exigir` all fails. */
export async function medirFaixas(caminhos: string[], cache: string, exigir = false): Promise<FaixaBiblioteca[]> {
  const duracoes = await medirArquivos(caminhos, cache, medirDuracao, 8, (erro) => {
    if (exigir && interrupcaoDe(erro) === 'inicio') throw erro
    return semDuracao(erro)
  })
  return caminhos.map((caminho, i) => {
    const { duracaoSeg, erro } = duracoes[i] ?? SUMIU
    return { nome: path.basename(caminho), caminho, duracaoSeg, erro }
  })
}
