import {
  type CenaBRV,
  type CenaComImagemBRV,
  type EstagioBRV,
  origemNaCena,
  type PersonagemBRV,
  type RoteiroBRV,
} from '@/comum/bravelo'
import type { TelemetriaCenaBRV, TracosDoPersonagem } from '@/comum/telemetria'
import { modeloTogetherPreferido } from '@/lib/imagens/together'
import { comFlushDeCusto, criarColetorCusto } from '@/lib/storage/custo'
import { registrarDuracaoEtapa, salvarTelemetria } from '@/lib/storage/telemetria'
import { encontrarEstagioParaTexto } from '../roteiro/estagios'
import { gerarImagens, type OpcoesGerarImagens } from './gerar-imagens'
import { SEM_EXAME } from './imagem-com-qc'
import { guardarRelatorio, type ImagensDoEpisodio, listaDaCorrida } from './imagens-guardadas'
import { aparenciaNaCena } from './prompt/aparencia'
import { construirConstrutorPromptBRV } from './prompt/construtor'
import { calcularRelatorioSaudeEpisodio } from './saude'
import type { PersonagemQC } from './verificar-imagem'

/** What the pictures of an episode are made of. */
export interface EpisodioAIlustrar {
  pasta: string
  roteiro: RoteiroBRV
  cenas: CenaBRV[]
  personagem: PersonagemBRV | null
  /** Those that are there and belong to these scenes. */
  imagens: ImagensDoEpisodio | null
}

/** A picture is held against what its prompt asked for: a stage of the told life may have its own hair and clothes. */
function personagemNaCena(cena: CenaBRV, { roteiro, personagem }: EpisodioAIlustrar): PersonagemQC | undefined {
  if (!personagem) return undefined
  const estagio = encontrarEstagioParaTexto(cena.texto, roteiro.estagios) as EstagioBRV
  const { hair = '', facialHair = '', outfit } = aparenciaNaCena(personagem, estagio, cena.wardrobeContext)
  const { gender, accessory = '' } = personagem
  return { gender, hair, facialHair, accessory, workOutfit: outfit, casualOutfit: outfit }
}

const tracosDe = (personagem: PersonagemBRV): TracosDoPersonagem => {
  const { gender, age, skinTone, hair, facialHair, face, accessory } = personagem
  return { gender, age, skinTone, hair, facialHair, face, accessory }
}

const comoTelemetria = (cena: CenaComImagemBRV, indice: number): TelemetriaCenaBRV => {
  const { qcStatus, simplificada, qcWarning, telemetriaQC = { ...SEM_EXAME, tentativas: 1 } } = cena
  const { tentativas, ...contadores } = telemetriaQC
  return {
    indice,
    tentativasQC: tentativas,
    ...contadores,
    unverified: qcStatus === 'unverified',
    simplificada: simplificada === true,
    qcWarningFinal: qcWarning !== undefined,
  }
}

interface Corrida extends Pick<OpcoesGerarImagens, 'motorPorCena' | 'prompts' | 'aoProgresso' | 'orcamentoMaximoUsd'> {
  /** The pictures that stay; all others are made. */
  existentes: ImagensDoEpisodio
}

/** Makes an episode's pictures and writes down what they are, what they cost, how long they took and how good they are. */
export async function produzirImagens(episodio: EpisodioAIlustrar, corrida: Corrida): Promise<CenaComImagemBRV[]> {
  const { pasta, roteiro, cenas, personagem } = episodio
  const inicio = Date.now()
  const coletor = criarColetorCusto()
  const modeloTogether = await modeloTogetherPreferido()
  const guardar = await listaDaCorrida(pasta, corrida.existentes)
  const imagens = await comFlushDeCusto(pasta, coletor, () =>
    gerarImagens(cenas, construirConstrutorPromptBRV(roteiro, cenas.length, personagem), {
      ...corrida,
      pasta,
      modeloTogether,
      coletor,
      origemDe: (cena) => origemNaCena(cena, personagem),
      personagemNa: (cena) => personagemNaCena(cena, episodio),
      guardar,
    }),
  ).finally(() => registrarDuracaoEtapa(pasta, 'imagens', Date.now() - inicio))
  await salvarTelemetria(pasta, personagem && tracosDe(personagem), imagens.map(comoTelemetria))
  await guardarRelatorio(pasta, calcularRelatorioSaudeEpisodio(imagens))
  return imagens
}
