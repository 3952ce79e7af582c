import { create } from 'zustand'
import type { AvaliacaoRoteiroBRV, GeneroBRV, PersonagemBRV, TomBRV } from '@/comum/bravelo'
import type { ModoAnimacaoBRV } from '@/comum/bravelo-animacao'
import type {
  CenaIlustrada,
  EstadoRetomadaBRV,
  FaseBRV,
  PromptDaCena,
  RespostaPreviaEconomica,
  RespostaRoteiroBRV,
} from '@/comum/contratos/bravelo'
import type { DadosErroAmigavel } from '@/comum/erro-amigavel'
import type { AlinhamentoNarracao } from '@/comum/narracao'
import type { MotorEscolhido } from './motor-imagens'
import { useTarefasDe } from './tarefas'

/** "input": there is no episode yet. "personagem": somebody was drawn who is stored only once approved. */
export type FaseDaAba = FaseBRV | 'input' | 'personagem'

interface EscolhaDeMotor<Escolhido> {
  /** Null: as the episode's plan has it. */
  escolhido: Escolhido | null
  /** The chooser shows although the plan is confirmed. */
  trocando: boolean
  erro: string | null
}

/** What the user sets; it outlives the episode. */
interface Escolhas {
  titulo: string
  minutos: number
  genero: GeneroBRV | 'random'
  tom: TomBRV
  channelId: string | null
  gerarPreviewComTransicoes: boolean
  legendas: boolean
  motorImagens: EscolhaDeMotor<MotorEscolhido>
  motorAnimacao: EscolhaDeMotor<ModoAnimacaoBRV>
  motorPorImagem: boolean
}

interface Episodio {
  slug: string | null
  fase: FaseDaAba
  episodio: EstadoRetomadaBRV['episodio'] | null
  avaliacao: AvaliacaoRoteiroBRV | null
  sorteado: PersonagemBRV | null
  duracaoAudioMs: number | null
  totalCenas: number | null
  /** Known only to the page that has cut the scenes. */
  metodoTranscricao: AlinhamentoNarracao['method'] | null
  totalImagens: number | null
  prompts: (PromptDaCena & { texto: string })[] | null
  /** The user has written into the prompts, and no picture was made of them yet. */
  promptsMudados: boolean
  imagens: CenaIlustrada[] | null
  /** The prompt that is being rewritten for one picture. */
  edicao: { indice: number; texto: string } | null
  refazendo: number | null
  previa: RespostaPreviaEconomica | null
  erroPrevia: string | null
  resultado: EstadoRetomadaBRV['resultado']
  /** How the last step went. */
  mensagem: string
  erro: DadosErroAmigavel | null
  /** The panel of the running work is closed; the next work opens it again. */
  progressoFechado: boolean
}

const SEM_EPISODIO: Episodio = {
  slug: null,
  fase: 'input',
  episodio: null,
  avaliacao: null,
  sorteado: null,
  duracaoAudioMs: null,
  totalCenas: null,
  metodoTranscricao: null,
  totalImagens: null,
  prompts: null,
  promptsMudados: false,
  imagens: null,
  edicao: null,
  refazendo: null,
  previa: null,
  erroPrevia: null,
  resultado: null,
  mensagem: '',
  erro: null,
  progressoFechado: false,
}

const SEM_ESCOLHA = { escolhido: null, trocando: false, erro: null }

/** The monologue in hand. It lives as long as the page; the episode itself lies on the disk. */
export const useMonologo = create<Escolhas & Episodio & { abrindo: boolean }>()(() => ({
  titulo: '',
  minutos: 10,
  genero: 'random',
  tom: 'equilibrado',
  channelId: null,
  gerarPreviewComTransicoes: true,
  legendas: true,
  motorImagens: SEM_ESCOLHA,
  motorAnimacao: SEM_ESCOLHA,
  motorPorImagem: false,
  ...SEM_EPISODIO,
  abrindo: false,
}))

export type MudancaMonologo = Partial<Escolhas & Episodio>

export const mudarMonologo = (mudanca: MudancaMonologo) => useMonologo.setState(mudanca)

export const mudarEscolha = <Qual extends 'motorImagens' | 'motorAnimacao'>(
  qual: Qual,
  mudanca: Partial<Escolhas[Qual]>,
) => useMonologo.setState((estado) => ({ [qual]: { ...estado[qual], ...mudanca } }))

/** The page is ready for another episode; this one stays on the disk, and its work goes on. */
export const limparEstadoBRV = () => mudarMonologo(SEM_EPISODIO)

/** A picture that was made anew has the address of the one before it: without a mark the browser would keep that. */
export function comVersao(imagens: CenaIlustrada[]): CenaIlustrada[] {
  const agora = Date.now()
  return imagens.map((imagem) => ({ ...imagem, imagemUrl: `${imagem.imagemUrl}?t=${agora}` }))
}

export const comRoteiro = ({ slug, episodio, qc }: RespostaRoteiroBRV): MudancaMonologo => ({
  ...SEM_EPISODIO,
  slug,
  episodio,
  avaliacao: qc,
  fase: 'roteiro',
})

/** Where pictures are newer than their film, it is made next; where some are missing, they are. */
function faseDe({ fase, totalCenas, totalImagens, resultado }: EstadoRetomadaBRV): FaseBRV {
  const faltaOFilme = fase === 'imagens' || (fase === 'animado' && resultado?.desatualizado)
  if (!faltaOFilme) return fase
  return (totalImagens ?? 0) < (totalCenas ?? 0) ? 'cenas' : 'imagens'
}

/** An episode as it lies on the disk, and what it was made with. */
export function comoGuardado(estado: EstadoRetomadaBRV): MudancaMonologo {
  const { slug, pedido, episodio, audioDurationMs, totalCenas, totalImagens, cenas, resultado } = estado
  return {
    ...pedido,
    genero: pedido.genero ?? 'random', // older scripts don't tell
    slug,
    fase: faseDe(estado),
    episodio,
    duracaoAudioMs: audioDurationMs,
    totalCenas,
    totalImagens,
    imagens: cenas && comVersao(cenas),
    resultado,
  }
}

/** Its long work is kept under this name. */
export const donoDoEpisodio = (slug: string | null): string => `bravelo/${slug ?? ''}`

/** What runs for the episode in hand. The preview keeps no other step waiting. */
export function useTrabalhoBRV() {
  const slug = useMonologo((monologo) => monologo.slug)
  const abrindo = useMonologo((monologo) => monologo.abrindo)
  const { emAndamento } = useTarefasDe(donoDoEpisodio(slug))
  const tarefa = emAndamento.find(({ tipo }) => tipo !== 'previa')
  return {
    tarefa,
    ocupado: abrindo || tarefa !== undefined,
    fazendoPrevia: emAndamento.some(({ tipo }) => tipo === 'previa'),
  }
}
