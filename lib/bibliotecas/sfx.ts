import { mkdir } from 'node:fs/promises'
import path from 'node:path'
import type { FaixaBiblioteca } from '@/comum/bibliotecas'
import type { BibliotecaSfx } from '@/comum/contratos/bibliotecas'
import { SFX_TIPO_LABELS, SFX_TIPOS, type TipoSfx } from '@/comum/edicao'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { EXTENSOES_AUDIO_SUPORTADAS } from '@/lib/ffmpeg/sondas'
import { diretorioDadosApp, diretorioDocumentos } from '@/lib/storage/paths'
import { exigirPastaDaBiblioteca } from './pasta'
import { sortear } from './sortear'
import { listarArquivos, medirFaixas } from './varredura'

interface ConfigBibliotecaSfx {
  /** The library's folder, with one folder of each kind of effect in it. */
  pasta: string
  /** The names of the files that were picked last. */
  ultimaFaixaPorTipo: Partial<Record<TipoSfx, string>>
}

const arquivoDaConfig = () => path.join(diretorioDadosApp(), 'sfx-biblioteca.json')
const arquivoDasDuracoes = () => path.join(diretorioDadosApp(), 'sfx-duracoes-cache.json')

const mudarConfig = (fn: (atual: Partial<ConfigBibliotecaSfx>) => Partial<ConfigBibliotecaSfx>) =>
  atualizarJson<Partial<ConfigBibliotecaSfx>>(arquivoDaConfig(), {}, fn)

const criarPastasDosTipos = (pasta: string) =>
  Promise.all(SFX_TIPOS.map((tipo) => mkdir(path.join(pasta, tipo), { recursive: true }).catch(() => {})))

/** The library's settings. At the first use without a chosen folder, one in the user's documents is made and kept. */
export async function carregarBibliotecaConfig(): Promise<ConfigBibliotecaSfx> {
  const { pasta, ultimaFaixaPorTipo = {} } = await lerJsonSeguro<Partial<ConfigBibliotecaSfx>>(arquivoDaConfig(), {})
  if (pasta) return { pasta, ultimaFaixaPorTipo }
  const padrao = path.join(diretorioDocumentos(), 'Lumora', 'SFX')
  await criarPastasDosTipos(padrao)
  await mudarConfig((atual) => ({ ...atual, pasta: atual.pasta || padrao })).catch(() => {})
  return { pasta: padrao, ultimaFaixaPorTipo }
}

export async function definirPastaBiblioteca(pedida: unknown): Promise<void> {
  const pasta = await exigirPastaDaBiblioteca(pedida)
  await criarPastasDosTipos(pasta)
  await mudarConfig((atual) => ({ ...atual, pasta }))
}

const medirPasta = async (pasta: string, exigir?: boolean): Promise<FaixaBiblioteca[]> =>
  medirFaixas(await listarArquivos(pasta, EXTENSOES_AUDIO_SUPORTADAS), arquivoDasDuracoes(), exigir)

/** The effects in the folder of a kind. */
export const escanearTipo = async (tipo: TipoSfx): Promise<FaixaBiblioteca[]> =>
  medirPasta(path.join((await carregarBibliotecaConfig()).pasta, tipo))

/** Whether the folder of a kind holds any effect. None is listened to. */
export const temFaixaTipo = async (tipo: TipoSfx): Promise<boolean> => {
  const { pasta } = await carregarBibliotecaConfig()
  return (await listarArquivos(path.join(pasta, tipo), EXTENSOES_AUDIO_SUPORTADAS)).length > 0
}

/** Every effect of the library, also outside the folders of the kinds. With `exigir` it fails without ffprobe. */
export const listarTodosOsArquivos = async (exigir?: boolean): Promise<FaixaBiblioteca[]> =>
  medirPasta((await carregarBibliotecaConfig()).pasta, exigir)

/** The kind in whose folder of the library a file lies. */
export function tipoDaPasta(pasta: string, caminho: string): TipoSfx | null {
  const [primeira] = path.relative(pasta, caminho).split(path.sep)
  return SFX_TIPOS.find((tipo) => tipo === primeira) ?? null
}

/** The whole library, as it lies in its folders. */
export async function descreverBiblioteca(): Promise<BibliotecaSfx> {
  const { pasta } = await carregarBibliotecaConfig()
  const faixas = await medirPasta(pasta)
  const todos = faixas.map((faixa) => ({ ...faixa, tipoPasta: tipoDaPasta(pasta, faixa.caminho) }))
  return {
    pasta,
    total: todos.length,
    tipos: SFX_TIPOS.map((id) => ({
      id,
      label: SFX_TIPO_LABELS[id],
      faixas: faixas.filter((_, i) => todos[i]?.tipoPasta === id),
    })),
    todos,
    falhas: faixas.flatMap(({ nome, caminho, erro }) => (erro ? [{ nome, caminho, erro }] : [])),
  }
}

/** Any effect of a kind's folder, but not the one that was picked last while there is another. Null: it has none. */
export async function escolherFaixaTipo(tipo: TipoSfx): Promise<FaixaBiblioteca | null> {
  const faixas = await escanearTipo(tipo)
  const { ultimaFaixaPorTipo } = await carregarBibliotecaConfig()
  const escolhida = sortear(faixas, ({ nome }) => nome === ultimaFaixaPorTipo[tipo])
  if (!escolhida) return null
  await mudarConfig((atual) => ({
    ...atual,
    ultimaFaixaPorTipo: { ...atual.ultimaFaixaPorTipo, [tipo]: escolhida.nome },
  })).catch(() => {}) // the next pick may then repeat this one
  return escolhida
}
