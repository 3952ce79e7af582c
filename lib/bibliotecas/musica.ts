import { mkdir } from 'node:fs/promises'
import path from 'node:path'
import type { FaixaSonora } from '@/comum/bibliotecas'
import type { BibliotecaMusica } from '@/comum/contratos/bibliotecas'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { EXTENSOES_AUDIO_SUPORTADAS } from '@/lib/ffmpeg/sondas'
import { diretorioDadosApp, diretorioDocumentos } from '@/lib/storage/paths'
import { exigirPastaDaBiblioteca } from './pasta'
import { listarArquivos, medirFaixas } from './varredura'

interface ConfigBibliotecaMusica {
  pasta?: string
}

const arquivoDaConfig = () => path.join(diretorioDadosApp(), 'musica-biblioteca.json')
const arquivoDasDuracoes = () => path.join(diretorioDadosApp(), 'musica-duracoes-cache.json')

/** The library's folder. At the first use without a chosen one, a folder in the user's documents is made and kept. */
export async function carregarBibliotecaConfig(): Promise<{ pasta: string }> {
  const { pasta } = await lerJsonSeguro<ConfigBibliotecaMusica>(arquivoDaConfig(), {})
  if (pasta) return { pasta }
  const padrao = path.join(diretorioDocumentos(), 'Lumora', 'Músicas')
  await mkdir(padrao, { recursive: true }).catch(() => {})
  await atualizarJson<ConfigBibliotecaMusica>(arquivoDaConfig(), {}, (atual) =>
    atual.pasta ? atual : { pasta: padrao },
  ).catch(() => {})
  return { pasta: padrao }
}

export async function definirPastaBiblioteca(pedida: unknown): Promise<void> {
  const pasta = await exigirPastaDaBiblioteca(pedida)
  await atualizarJson<ConfigBibliotecaMusica>(arquivoDaConfig(), {}, () => ({ pasta }))
}

async function escanearPasta(pasta: string): Promise<FaixaSonora[]> {
  const faixas = await medirFaixas(await listarArquivos(pasta, EXTENSOES_AUDIO_SUPORTADAS), arquivoDasDuracoes())
  return faixas.map(({ erro: _, ...faixa }) => faixa)
}

export const escanearBiblioteca = async (): Promise<FaixaSonora[]> =>
  escanearPasta((await carregarBibliotecaConfig()).pasta)

/** The tracks of a channel's own folders, one folder after the other. One that lies in two of them counts once. */
export async function escanearPastasDeCanal(pastas: string[]): Promise<FaixaSonora[]> {
  const faixas = await Promise.all(pastas.filter(Boolean).map(escanearPasta))
  return [...new Map(faixas.flat().map((faixa) => [faixa.caminho, faixa])).values()]
}

export async function descreverBiblioteca(): Promise<BibliotecaMusica> {
  const { pasta } = await carregarBibliotecaConfig()
  const faixas = await escanearPasta(pasta)
  return { pasta, total: faixas.length, faixas }
}
