import { ESCOLHA_APROXIMADA, type EscolhaFaixaAutomatica, type FaixaSonora } from '@/comum/bibliotecas'
import { semAcentos } from '@/comum/texto'
import { carregarConfig, patchUltimaFaixaAutomatica } from '@/lib/ajustes/stores'
import { type OpcoesCanal, resolverPerfilMusicaCanalDoProjeto } from '@/lib/canais/canal-do-projeto'
import { carregarProjeto } from '@/lib/storage/projetos'
import { escanearBiblioteca, escanearPastasDeCanal } from './musica'
import { MUSICA_TEMAS } from './musica-temas'
import { sortear } from './sortear'

const BIBLIOTECA_VAZIA: EscolhaFaixaAutomatica = {
  caminho: null,
  nome: null,
  motivo: null,
  aproximada: false,
  aviso: 'A biblioteca de músicas está vazia ou não foi configurada.',
  origem: null,
}

const emPortugues = new Intl.ListFormat('pt-BR')

/** The labels of the themes that a text names. */
function temasDe(texto: string): string[] {
  const simples = semAcentos(texto)
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, ' ')
  return MUSICA_TEMAS.flatMap(({ label, termos }) => (termos.some((termo) => simples.includes(termo)) ? [label] : []))
}

/** Any of the tracks whose names share the most themes with a text; when none shares one, any track. */
export function escolherFaixaPorTema(
  texto: string,
  faixas: readonly FaixaSonora[],
  ultima: string | null,
  evitarRepetir = true,
): EscolhaFaixaAutomatica {
  const doTexto = new Set(temasDe(texto))
  const comTemas = faixas.map((faixa) => ({ faixa, temas: temasDe(faixa.nome).filter((tema) => doTexto.has(tema)) }))
  const maximo = Math.max(...comTemas.map(({ temas }) => temas.length))
  const candidatas = comTemas.filter(({ temas }) => temas.length === maximo)
  const escolhida = sortear(candidatas, ({ faixa }) => evitarRepetir && faixa.caminho === ultima)
  if (!escolhida) return BIBLIOTECA_VAZIA
  const { caminho, nome } = escolhida.faixa
  const motivo = maximo ? `Selecionada por combinar com: ${emPortugues.format(escolhida.temas)}.` : ESCOLHA_APROXIMADA
  return { caminho, nome, motivo, aproximada: maximo === 0, aviso: null, origem: null }
}

async function textoDoProjeto(slug: string): Promise<string> {
  const projeto = await carregarProjeto(slug)
  return `${projeto?.episodio?.titulo ?? projeto?.nome ?? ''} ${projeto?.roteiro ?? ''}`
}

/**
 * A track that fits a project's text and its channel's moods, from the channel's own folders where they hold any. The
 * project remembers it, so that the next pick is another one.
 */
export async function escolherFaixaAutomaticaParaProjeto(
  slug: string,
  opcoes?: OpcoesCanal,
): Promise<EscolhaFaixaAutomatica> {
  const [globais, texto, { ultimaFaixaAutomatica }, canal] = await Promise.all([
    escanearBiblioteca(),
    textoDoProjeto(slug),
    carregarConfig(slug, 'musica'),
    resolverPerfilMusicaCanalDoProjeto(slug, opcoes),
  ])
  const doCanal = await escanearPastasDeCanal(canal?.libraryPaths ?? [])
  const escolha = escolherFaixaPorTema(
    [texto, ...(canal?.preferredMoods ?? [])].join(' '),
    doCanal.length ? doCanal : globais,
    ultimaFaixaAutomatica,
    canal?.avoidRecentTracks ?? true,
  )
  if (!escolha.caminho) return escolha
  const origem = doCanal.length ? 'biblioteca-canal' : 'biblioteca-global'
  await patchUltimaFaixaAutomatica(slug, {
    ultimaFaixaAutomatica: escolha.caminho,
    ultimaFaixaAutomaticaOrigem: origem,
    ultimaFaixaAutomaticaMotivo: escolha.motivo,
  }).catch(() => {}) // the next pick may then repeat this one
  return { ...escolha, origem }
}
