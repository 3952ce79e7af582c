/*
 * Writes a script from a research and tidies it for later steps. gerarScriptComPesquisa builds the
 * prompt, lets lerRoteiro refuse or complete the answer, and passes the result to
 * normalizarRoteiro. From there on, unusable extras are dropped or replaced, mostly with a
 * warning, and do not cost the whole script.
 */
import type { EstagioBRV, MoodBRV, PesquisaBRV, RoteiroBRV } from '@/comum/bravelo'
import type { ColetorCusto } from '@/comum/custo'
import { aparar, contemPalavra } from '@/comum/texto'
import { avisarSemElementos, comTexto, ganchoDe, lerLinhasDeHumor, lerRoteiro } from './ler-roteiro'
import { pedirTextoBRV, ROTEIRO_INTEIRO } from './pedir-texto'
import { CORES_WARDROBE, INTERVALO_HUMOR_SEG_POR_TOM, montarPromptRoteiro, type TomDeHumor } from './roteiro-prompt'

const MOODS: MoodBRV[] = ['inspirador', 'tenso', 'melancolico', 'neutro']

const avisar = (aviso: string) => console.warn(`[BRV][roteiro] AVISO: ${aviso}`)

/** What a stage says of the narrator's looks. */
const APARENCIA = ['idade_estagio', 'cabelo_estagio', 'wardrobe_estagio'] as const

/**
 * Works on a shallow copy, so the stage passed in keeps its fields. Humour lines and key moments
 * end as lists, perhaps empty, while looks and ambientes_estagio are removed when unusable.
 */
function normalizarEstagio(original: EstagioBRV): EstagioBRV {
  const estagio = { ...original }
  const { nome_estagio, linhas_humor, ambientes_estagio } = estagio
  estagio.linhas_humor = lerLinhasDeHumor(linhas_humor) ?? []
  // Five marks of which three hold report 2; a value that is no list reports nothing.
  const descartadas = Array.isArray(linhas_humor) ? linhas_humor.length - estagio.linhas_humor.length : 0
  if (descartadas) avisar(`estágio "${nome_estagio}": ${descartadas} linha(s) de humor inválida(s) descartada(s).`)
  estagio.momentos_chave = comTexto(estagio.momentos_chave)
  // Has to come before semIdadeUnica, where an age of mere blanks would count as a second age.
  for (const campo of APARENCIA) if (!aparar(estagio[campo])) delete estagio[campo]
  // An outfit without a named colour is kept; the warning is all that happens.
  if (estagio.wardrobe_estagio && !contemPalavra(estagio.wardrobe_estagio, CORES_WARDROBE)) {
    avisar(`estágio "${nome_estagio}": wardrobe_estagio sem cor nomeada ("${estagio.wardrobe_estagio}").`)
  }
  if (Array.isArray(ambientes_estagio)) estagio.ambientes_estagio = comTexto(ambientes_estagio).slice(0, 3)
  else delete estagio.ambientes_estagio
  return estagio
}

/** Ages tell of a journey only where they differ; a single one would contradict the drawn character for nothing. */
function semIdadeUnica(estagios: EstagioBRV[]): EstagioBRV[] {
  // Stages without an age do not count: 22, 22 and none make one age, so every stage loses age and
  // hair but keeps its outfit. With 22 and 40, all stages stay as they are.
  const idades = new Set(estagios.map(({ idade_estagio }) => idade_estagio).filter(Boolean))
  if (idades.size >= 2) return estagios
  return estagios.map(({ idade_estagio: _idade, cabelo_estagio: _cabelo, ...estagio }) => estagio)
}

/** Keeps of a script only what later steps can rely on. */
export function normalizarRoteiro(escrito: RoteiroBRV): RoteiroBRV {
  const conhecido = MOODS.includes(escrito.mood as MoodBRV)
  if (!conhecido) avisar(`mood "${escrito.mood}" desconhecido — usando neutro.`)
  avisarSemElementos(escrito)
  return {
    ...escrito,
    mood: conhecido ? escrito.mood : 'neutro',
    estagios: semIdadeUnica(escrito.estagios.map(normalizarEstagio)),
  }
}

/** Writes the script that stands on a research. */
export async function gerarScriptComPesquisa(
  tituloEpisodio: string,
  minutos: number,
  genero: string,
  pesquisa: PesquisaBRV,
  tom: string,
  coletor?: ColetorCusto,
): Promise<RoteiroBRV> {
  // The cast to TomDeHumor below rests on this check. It stands before the request, so a tone
  // without an interval, "neutro" among them, costs no model call.
  if (!(tom in INTERVALO_HUMOR_SEG_POR_TOM)) throw new Error(`Tom de roteiro desconhecido: "${tom}".`)
  const pedido = {
    ...ROTEIRO_INTEIRO,
    prompt: montarPromptRoteiro(tituloEpisodio, minutos, genero, pesquisa, tom as TomDeHumor),
    temperatura: 0.9,
    coletor,
  }
  const escrito = await pedirTextoBRV(pedido, (resposta) =>
    lerRoteiro(
      resposta,
      { titulo: tituloEpisodio, minutos, genero, papel: pesquisa.papel_identificado },
      'LLM não retornou estrutura de estágios válida (gerarScriptComPesquisa)',
    ),
  )
  const roteiro = normalizarRoteiro(escrito)
  const { estagios } = roteiro
  // lerNarracao has already turned escaped breaks into real ones, so looking for the real
  // character is enough.
  const pausas = estagios.some(({ texto_narracao }) => texto_narracao.includes('\n')) ? 'sim' : 'não'
  console.log(
    `[BRV][roteiro] tom=${tom} estágios=${estagios.length} quebras de linha=${pausas} gancho: "${ganchoDe(estagios[0]?.texto_narracao ?? '')}"`,
  )
  return roteiro
}
