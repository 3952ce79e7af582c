import { queryOptions, useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { create } from 'zustand'
import type { CorpoDe, RespostaDe } from '@/comum/contratos/rotas'
import type { ResumoEdicao, SecaoEdicao, SecoesEdicao } from '@/comum/edicao'
import { useProjeto } from '@/pagina/estado/projeto'
import { numeroDoProjeto } from '@/pagina/estado/projeto-aberto'
import { api } from './cliente'
import { consultas } from './consultas'
import { configSalva, salvarConfigSerializada } from './salvar-config'
import { consultaVideoFinal } from './video-final'

/** What the next video of a project will have, and what it misses. Everything that shows a setting reads this record. */
export const consultaResumoEdicao = (slug: string) =>
  queryOptions({
    queryKey: ['edicao', slug, 'resumo'],
    queryFn: ({ signal }) => api('GET /api/edicao-profissional/resumo', { consulta: { slug }, sinal: signal }),
    enabled: slug !== '',
  })

/** Where each section of the settings is read and stored. */
const CAMINHOS = {
  abertura: '/api/abertura/config',
  assinatura: '/api/assinatura/config',
  legenda: '/api/legendas/config',
  marcaDagua: '/api/marca-dagua/config',
  musica: '/api/musica/config',
  preMix: '/api/pre-mix/config',
  sfx: '/api/sfx/config',
  transicoes: '/api/transicoes/config',
} as const satisfies Record<SecaoEdicao, string>

type Lida<S extends SecaoEdicao> = RespostaDe<`GET ${(typeof CAMINHOS)[S]}`>

/** What a section knows beside its values: sources of the subtitles, files that are missing. */
export const consultaDaSecao = <S extends SecaoEdicao>(secao: S, slug: string) =>
  queryOptions({
    queryKey: ['edicao', slug, secao],
    queryFn: async ({ signal }) => {
      const rota = `GET ${CAMINHOS[secao]}` as 'GET /api/abertura/config' // they all ask alike
      return (await api(rota, { consulta: { slug }, sinal: signal })) as unknown as Lida<S>
    },
    enabled: slug !== '',
  })

/** Reads again whatever shows a project's settings, as after a preset. */
export const relerEdicao = (slug: string): Promise<unknown> =>
  Promise.all([
    consultas.invalidateQueries({ queryKey: ['edicao', slug] }),
    consultas.invalidateQueries(consultaVideoFinal(slug)),
  ])

type Valores<S extends SecaoEdicao = SecaoEdicao> = Partial<SecoesEdicao[S]>

/** What the user has changed and the server has not stored yet. It lies over what was read. */
interface Mudanca {
  slug: string
  secao: SecaoEdicao
  valores: Valores
  /** What the opening is called without a title of its own: one that says the same is not its own. */
  tituloHerdado: string
  /** It is sent with others, by `salvarAdiadas`. */
  adiada: boolean
  /** The project that was open: by the time it is sent another one may be. */
  numero: number
}

const useMudancas = create<{ mudancas: Mudanca[] }>(() => ({ mudancas: [] }))

const trocarMudancas = (tirar: Mudanca[], por: Mudanca[] = []) =>
  useMudancas.setState(({ mudancas }) => ({
    mudancas: [...mudancas.filter((mudanca) => !tirar.includes(mudanca)), ...por],
  }))

/** A title that the opening has anyway is none of its own. */
const aGravar = ({ valores, tituloHerdado }: Mudanca): Valores =>
  'titulo' in valores && valores.titulo?.trim() === tituloHerdado ? { ...valores, titulo: '' } : valores

type Gravar = `POST ${(typeof CAMINHOS)[SecaoEdicao]}`

/** Until it is stored the change shows as if it were; after a failure the stored value shows again. */
async function salvar(mudanca: Mudanca): Promise<boolean> {
  const { slug, secao, numero } = mudanca
  const rota = `POST ${CAMINHOS[secao]}` as Gravar
  const corpo = { slug, mudanca: aGravar(mudanca) } as CorpoDe<Gravar>
  const aoSalvar = async () => {
    consultas.setQueryData(consultaResumoEdicao(slug).queryKey, (resumo) => resumo && comMudancas(resumo, [mudanca]))
    await relerEdicao(slug)
  }
  const salva = await salvarConfigSerializada(rota, corpo, aoSalvar, numero)
  trocarMudancas([mudanca])
  return salva
}

function comMudancas(resumo: ResumoEdicao, mudancas: Mudanca[]): ResumoEdicao {
  const secoes: Record<SecaoEdicao, object> = { ...resumo.secoes }
  for (const { secao, valores } of mudancas) secoes[secao] = { ...secoes[secao], ...valores }
  return { ...resumo, secoes: secoes as unknown as SecoesEdicao }
}

/** What the page shows of a project's settings by now. */
function resumoConhecido(slug: string): ResumoEdicao | undefined {
  const lido = consultas.getQueryData(consultaResumoEdicao(slug).queryKey)
  return (
    lido &&
    comMudancas(
      lido,
      useMudancas.getState().mudancas.filter((mudanca) => mudanca.slug === slug),
    )
  )
}

const muda = (config: object, valores: object): boolean =>
  Object.entries(valores).some(([campo, valor]) => config[campo as keyof typeof config] !== valor)

/**
 * Changes some fields of the open project's settings. They are saved at once, or with `adiar` by `salvarAdiadas`. Tells
 * whether it worked; what changes nothing sends nothing.
 */
export async function mudarConfigEdicao<S extends SecaoEdicao>(
  slug: string,
  secao: S,
  valores: Valores<S>,
  { adiar = false } = {},
): Promise<boolean> {
  const resumo = resumoConhecido(slug)
  if (resumo && !muda(resumo.secoes[secao], valores)) return true
  const { nomeProjeto, episodio } = useProjeto.getState()
  const tituloHerdado = episodio?.titulo?.trim() || nomeProjeto.trim()
  const mudanca = { slug, secao, valores, tituloHerdado, adiada: adiar, numero: numeroDoProjeto() }
  trocarMudancas([], [mudanca])
  return adiar || salvar(mudanca)
}

/** Takes what was put off: one change for each section that ends up different. */
function juntarAdiadas(): Mudanca[] {
  const adiadas = useMudancas.getState().mudancas.filter(({ adiada }) => adiada)
  const juntas = new Map<string, Mudanca>()
  for (const mudanca of adiadas) {
    const lugar = `${mudanca.slug} ${mudanca.secao}`
    const valores = { ...juntas.get(lugar)?.valores, ...mudanca.valores }
    juntas.set(lugar, { ...mudanca, valores, adiada: false })
  }
  const enviadas = [...juntas.values()].filter(({ slug, secao, valores }) => {
    const guardado = consultas.getQueryData(consultaResumoEdicao(slug).queryKey)
    return !guardado || muda(guardado.secoes[secao], valores)
  })
  trocarMudancas(adiadas, enviadas)
  return enviadas
}

/** Sends what was put off. */
export const salvarAdiadas = (): void => juntarAdiadas().forEach(salvar)

/** Before a preview or a film is made: whether it will have every change, also those made while this waits. */
export async function ajustesProntos(): Promise<boolean> {
  salvarAdiadas()
  const salva = await configSalva()
  const maisUma = useMudancas.getState().mudancas.some(({ adiada }) => adiada)
  return salva && maisUma ? ajustesProntos() : salva
}

/** The open project's settings, the latest changes among them; `resumo` is undefined until they are read. */
export function useResumoEdicao() {
  const slug = useProjeto((projeto) => projeto.slugSalvo)
  const { data, isError, refetch } = useQuery(consultaResumoEdicao(slug))
  const mudancas = useMudancas((estado) => estado.mudancas).filter((mudanca) => mudanca.slug === slug)
  return { slug, resumo: data && comMudancas(data, mudancas), falhou: isError && !data, reler: () => void refetch() }
}

/**
 * A section as the next video takes it, and `mudar`, which changes some of its fields as `mudarConfigEdicao` does. While
 * a control is moved or typed into, it tells `mover`: pictures that follow it show `vista`. Only for what stands inside
 * of `ComAjustes`, which waits for the settings.
 */
export function useConfigEdicao<S extends SecaoEdicao>(secao: S) {
  const { slug, resumo } = useResumoEdicao()
  if (!resumo) throw new Error('Settings are shown inside of ComAjustes.')
  const config = resumo.secoes[secao]
  const [movida, mover] = useState<Valores<S>>({})
  const mudar = (valores: Valores<S>, opcoes?: { adiar: boolean }): Promise<boolean> => {
    mover({})
    return mudarConfigEdicao(slug, secao, valores, opcoes)
  }
  return { slug, config, vista: { ...config, ...movida }, mover, mudar }
}
