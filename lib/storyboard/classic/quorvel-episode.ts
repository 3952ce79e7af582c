import type { Episodio } from '@/comum/episodio'
import { montarEpisodio } from '@/comum/montar-episodio'
import { type CheckpointGeracao, carregarCheckpoint } from './checkpoint'
import { attachMeta, processarCenas } from './quorvel'
import { CONFIG_PADRAO, type ConfigQuorvel, QV_ESTILO } from './quorvel-padroes'
import { idDaCena } from './scene-request'

export const TITULO_QUORVEL = 'Episódio Quorvel'

const NOTAS = {
  semantic_alignment: 9,
  visual_interest: 9,
  generation_stability: 9,
  continuity: 9,
  documentary_credibility: 9,
}

/** What a generation has reached, as if the model had answered it in one piece. */
const montarRespostaDoPlano = ({ titulo, personagem, plano, sceneResults = {} }: CheckpointGeracao) => ({
  titulo: titulo || TITULO_QUORVEL,
  personagem: personagem ?? { nome: '', descricaoVisual: '' },
  cenas: plano.map((cena) => {
    const feita = sceneResults[cena.numero]
    const [imagem_a = '', imagem_b = '', imagem_c = ''] = feita?.imagens ?? []
    const tres = [feita?.imagem_a || imagem_a, feita?.imagem_b || imagem_b, feita?.imagem_c || imagem_c]
    return {
      numero: cena.numero,
      scene_id: idDaCena(cena.numero),
      continuity_id: cena.continuity_id,
      narracao: cena.narracao,
      duracao_segundos: cena.duracao_segundos,
      visual_mode: cena.visual_mode,
      human_required: cena.human_required,
      human_reason: cena.human_reason,
      motion_suggestion: feita?.motion_suggestion || cena.motion_suggestion,
      imagens: feita ? (feita.imagens?.length ? feita.imagens : tres) : [],
      duracoes_shots: feita?.duracoes_shots,
      imagem_a: tres[0],
      imagem_b: tres[1],
      imagem_c: tres[2],
      quality_scores: NOTAS,
    }
  }),
})

/** The scenes that have no prompts, whether they failed or their turn never came. */
export const cenasSemPrompts = ({ plano, sceneResults = {} }: CheckpointGeracao): number[] =>
  plano.map(({ numero }) => numero).filter((numero) => sceneResults[numero]?.status !== 'prompt_completed')

/** The episode of a generation as far as it has come. */
export function montarDoCheckpoint(checkpoint: CheckpointGeracao, ajustes: ConfigQuorvel = CONFIG_PADRAO): Episodio {
  const resposta = montarRespostaDoPlano(checkpoint)
  const cenas = processarCenas(resposta.cenas, ajustes)
  const episodio = montarEpisodio({ ...resposta, cenas }, QV_ESTILO, 'ia', 5, 'quorvel')
  return { ...attachMeta(episodio, cenas), cenasComErro: cenasSemPrompts(checkpoint) }
}

/**
 * The episode from the project's checkpoint alone, or null when no scene of it was reached. Scenes without prompts have
 * empty shots, which can be written later.
 */
export async function reconstruirEpisodioDeCheckpoint(slug: string): Promise<Episodio | null> {
  const checkpoint = await carregarCheckpoint(slug)
  const resultados = Object.entries(checkpoint?.sceneResults ?? {})
  if (!checkpoint?.plano?.length || !resultados.length) return null
  const feitas = resultados.filter(([, { status }]) => status === 'prompt_completed')
  return montarDoCheckpoint({ ...checkpoint, sceneResults: Object.fromEntries(feitas) })
}
