import { create } from 'zustand'
import type { PerfilEdicao } from '@/comum/perfis-edicao'
import type { VideoReferencia } from '@/comum/referencias'
import { api, ErroApi, textoDoErro } from '@/pagina/api/cliente'

/** A style that was taken from films and is not saved yet. It belongs to no project, and outlasts its panel. */
interface Inferencia {
  /** The films that are being analysed. */
  analisando: VideoReferencia[]
  perfil: PerfilEdicao | null
  /** The name under which it is to be saved. */
  nome: string
  erro: string | null
  /** The films that could not be read, and why. */
  falhas: { nome: string; erro: string }[]
}

export const useInferencia = create<Inferencia>(() => ({
  analisando: [],
  perfil: null,
  nome: '',
  erro: null,
  falhas: [],
}))

export const mudarPerfilInferido = (mudanca: Partial<PerfilEdicao>): void =>
  useInferencia.setState(({ perfil }) => ({ perfil: perfil && { ...perfil, ...mudanca } }))

/** Has the server look at the films, which takes a minute or two for each. One analysis runs at a time. */
async function inferir(videos: VideoReferencia[], nome: string, falha: string): Promise<void> {
  if (!videos.length || useInferencia.getState().analisando.length) return
  const comNomes = (erros: { caminho: string; erro: string }[] = []) =>
    erros.map(({ caminho, erro }) => ({
      nome: videos.find((video) => video.caminho === caminho)?.nome ?? caminho,
      erro,
    }))
  useInferencia.setState({ analisando: videos, erro: null, falhas: [] })
  try {
    const corpo = { caminhos: videos.map(({ caminho }) => caminho), nome }
    const { perfil, erros } = await api('POST /api/perfis-edicao/inferir', { corpo })
    useInferencia.setState({ perfil, nome: perfil.nome, falhas: comNomes(erros) })
  } catch (erro) {
    const erros = erro instanceof ErroApi ? (erro.dados.erros as Parameters<typeof comNomes>[0]) : []
    useInferencia.setState({ erro: textoDoErro(erro, falha), falhas: comNomes(erros) })
  } finally {
    useInferencia.setState({ analisando: [] })
  }
}

export const analisarReferencia = (video: VideoReferencia): Promise<void> =>
  inferir([video], `Perfil — ${video.nome}`, 'Erro ao analisar o vídeo.')

/** One style out of all films. */
export const analisarTodasReferencias = (videos: VideoReferencia[]): Promise<void> =>
  inferir(videos, useInferencia.getState().nome, 'Erro ao analisar os vídeos.')
