import { mkdir } from 'node:fs/promises'
import path from 'node:path'
import type { FaixaBiblioteca } from '@/comum/bibliotecas'
import { SFX_TIPOS, type TipoSfx } from '@/comum/edicao'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { diretorioDadosApp, diretorioDocumentos } from '@/lib/storage/paths'
import { listarArquivos, medirFaixas } from './varredura'

const EXTENSOES = ['.wav', '.mp3', '.m4a', '.aac', '.ogg']

interface ConfigBibliotecaSfx {
  /** The library's folder, with one folder of each kind of effect in it. */
  pasta: string
  /** The names of the files that were picked last. */
  ultimaFaixaPorTipo: Partial<Record<TipoSfx, string>>
}

const arquivoDaConfig = () => path.join(diretorioDadosApp(), 'sfx-biblioteca.json')
const arquivoDasDuracoes = () => path.join(diretorioDadosApp(), 'sfx-duracoes-cache.json')

const mudarConfig = (fn: (atual: Partial<ConfigBibliotecaSfx>) => Partial<ConfigBibliotecaSfx>) =>
  atualizarJson<Partial<ConfigBibliotecaSfx>>(arquivoDaConfig(), {}, fn).catch(() => {})

const criarPastasDosTipos = (pasta: string) =>
  Promise.all(SFX_TIPOS.map((tipo) => mkdir(path.join(pasta, tipo), { recursive: true }).catch(() => {})))

/** The library's settings. At the first use without a chosen folder, one in the user's documents is made and kept. */
export async function carregarBibliotecaConfig(): Promise<ConfigBibliotecaSfx> {
  const { pasta, ultimaFaixaPorTipo = {} } = await lerJsonSeguro<Partial<ConfigBibliotecaSfx>>(arquivoDaConfig(), {})
  if (pasta) return { pasta, ultimaFaixaPorTipo }
  const padrao = path.join(diretorioDocumentos(), 'Lumora', 'SFX')
  await criarPastasDosTipos(padrao)
  await mudarConfig((atual) => ({ ...atual, pasta: atual.pasta || padrao }))
  return { pasta: padrao, ultimaFaixaPorTipo }
}

/** The effects in the folder of a kind. */
export async function escanearTipo(tipo: TipoSfx): Promise<FaixaBiblioteca[]> {
  const { pasta } = await carregarBibliotecaConfig()
  return medirFaixas(await listarArquivos(path.join(pasta, tipo), EXTENSOES), arquivoDasDuracoes())
}

/** Any effect of a kind, but not the one that was picked last while there is another. Null: the folder has none. */
export async function escolherFaixaTipo(tipo: TipoSfx): Promise<FaixaBiblioteca | null> {
  const faixas = await escanearTipo(tipo)
  const { ultimaFaixaPorTipo } = await carregarBibliotecaConfig()
  const outras = faixas.filter(({ nome }) => nome !== ultimaFaixaPorTipo[tipo])
  const candidatas = outras.length ? outras : faixas
  const escolhida = candidatas[Math.floor(Math.random() * candidatas.length)]
  if (!escolhida) return null
  await mudarConfig((atual) => ({
    ...atual,
    ultimaFaixaPorTipo: { ...atual.ultimaFaixaPorTipo, [tipo]: escolhida.nome },
  }))
  return escolhida
}
