import type {
  DensidadeAmpliada,
  RelatorioSincronia,
  RespostaReprocessar,
  SincroniaReparada,
} from '@/comum/contratos/linha-do-tempo'
import { contar } from '@/comum/formatos'
import { api, ErroApi, textoDoErro } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { ajustesProntos } from '@/pagina/api/edicao'
import { nomearSeFechado, useProjeto } from '@/pagina/estado/projeto'
import { lojaDoProjeto } from '@/pagina/estado/projeto-aberto'
import { mostrarErro, mostrarSucesso, recusar, useTela } from '@/pagina/estado/tela'
import { abrirPastaLocal } from './abrir-pasta'
import { animarCenasLocais, lerAnimacoes } from './animacao-local'
import { gerarCenasDaDublagem } from './cenas'
import { type Contexto, executarTarefa } from './executar-tarefa'
import { modoAnimacaoDe } from './modo-animacao'
import { trazerCenasNovas } from './receber-cenas'
import { gerarVideoFinal } from './video-final'

interface Fracasso {
  erro: string
}

/** What each tool has found in the open project; null until it has ended once, and while it runs again. */
export interface Resultados {
  teste: RelatorioSincronia | null
  reprocesso: RespostaReprocessar | null
  reparo: SincroniaReparada | Fracasso | null
  densidade: DensidadeAmpliada | Fracasso | null
}

export const useDiagnostico = lojaDoProjeto<Resultados>(() => ({
  teste: null,
  reprocesso: null,
  reparo: null,
  densidade: null,
}))

type Falhar = (erro: unknown, aplicar: Contexto['aplicar']) => void

/** Says over the screen why nothing came of it. */
function avisar(padrao: string, aoQuebrar: string): Falhar {
  const nomear = nomearSeFechado()
  return (erro) =>
    mostrarErro(nomear(erro instanceof ErroApi ? textoDoErro(erro, padrao) : aoQuebrar + textoDoErro(erro)))
}

/** Says it in the place of the result. */
const anotar =
  (tipo: 'reparo' | 'densidade', padrao: string): Falhar =>
  (erro, aplicar) =>
    aplicar(() => useDiagnostico.setState({ [tipo]: { erro: textoDoErro(erro, padrao) } }))

const SEM_PROJETO = 'Nenhum projeto ativo. Gere o storyboard primeiro.'

/** Runs a tool on the open project and keeps its result. `depois` still belongs to its work. */
async function usar<T extends keyof Resultados>(
  tipo: T,
  aoFalhar: Falhar,
  pedir: (slug: string) => Promise<Resultados[T]>,
  depois?: (slug: string, naPagina: boolean) => Promise<unknown>,
): Promise<void> {
  const { slugSalvo: slug } = useProjeto.getState()
  if (!slug) return void recusar(SEM_PROJETO)
  await executarTarefa({ tipo, cancelar: false, aoFalhar }, async ({ aplicar }) => {
    useDiagnostico.setState({ [tipo]: null })
    const resultado = await pedir(slug)
    const naPagina = aplicar(() => useDiagnostico.setState({ [tipo]: resultado }))
    await depois?.(slug, naPagina)
  })
}

/** Scenes, pictures, clips and plans may all bear other numbers now. */
async function lerDeNovo(slug: string): Promise<void> {
  await trazerCenasNovas(slug)
  await consultas.invalidateQueries()
}

export const validarSincronizacao = (): Promise<void> =>
  usar('teste', avisar('Erro ao validar sincronização.', 'Erro de sincronização: '), (slug) =>
    api('POST /api/quorvel/validate-sync', { corpo: { slug } }),
  )

export const reprocessarCenasIncoerentes = (): Promise<void> =>
  usar(
    'reprocesso',
    avisar('Erro ao detectar cenas incoerentes.', 'Erro ao reprocessar: '),
    (slug) => api('POST /api/quorvel/reprocess-incoherent', { corpo: { slug } }),
    lerDeNovo,
  )

/** Has the prompts written that the reprocessing has taken away; all others stay as they are. */
export function regerarCenasResetadas(): void {
  useTela.setState({ modoGeracaoCenas: 'quality' })
  gerarCenasDaDublagem()
}

/** Clips of the lengths before the repair would stand still in the film, or be cut: they are made anew first. */
async function clipesNoTempoNovo(slug: string): Promise<boolean> {
  if ((await modoAnimacaoDe(slug)) !== 'ffmpeg') return true
  return (await animarCenasLocais()) || (await lerAnimacoes(slug))?.completo === true
}

/** Puts every picture back to its words, and makes the film anew. */
export async function repararSincroniaSemantica(): Promise<void> {
  if (!(await ajustesProntos())) return
  const { nomeProjeto } = useProjeto.getState()
  await usar(
    'reparo',
    anotar('reparo', 'Erro ao reparar sincronização semântica.'),
    async (slug) => (await api('POST /api/quorvel/repair-semantic-sync', { corpo: { slug } })) as SincroniaReparada,
    async (slug, naPagina) => {
      await lerDeNovo(slug)
      const aberto = () => slug === useProjeto.getState().slugSalvo
      if (naPagina && aberto()) {
        if ((await clipesNoTempoNovo(slug)) && aberto()) await gerarVideoFinal()
      } else mostrarSucesso(`${nomeProjeto}: a sincronização foi reparada. Falta gerar o vídeo final de novo.`)
    },
  )
}

/** Gives long shots further pictures, which are then to be made: without a film the editing closes until they are. */
export const expandirDensidadeVisual = (): Promise<void> =>
  usar(
    'densidade',
    anotar('densidade', 'Erro ao expandir densidade visual.'),
    async (slug) => (await api('POST /api/quorvel/expand-visual-density', { corpo: { slug } })) as DensidadeAmpliada,
    async (slug, naPagina) => {
      await lerDeNovo(slug)
      const { densidade } = useDiagnostico.getState()
      const novos = densidade && 'newShotsCreated' in densidade ? densidade.newShotsCreated : 0
      const recado = contar(novos, 'shot novo espera a sua imagem', 'shots novos esperam as suas imagens')
      if (naPagina && novos) mostrarSucesso(`${recado}.`)
    },
  )

const PREVIAS = {
  'previa-sincronia': { rota: 'POST /api/quorvel/repair-semantic-sync', feita: 'Preview gerado' },
  'previa-densidade': { rota: 'POST /api/quorvel/expand-visual-density', feita: 'Preview de densidade gerado' },
} as const

/** Shows what a tool would do, in a film of one minute, and changes nothing. */
async function gerarPreview(tipo: keyof typeof PREVIAS): Promise<void> {
  const { slugSalvo: slug } = useProjeto.getState()
  if (!slug) return void recusar('Nenhum projeto ativo.')
  const { rota, feita } = PREVIAS[tipo]
  const nomear = nomearSeFechado()
  const aoFalhar = avisar('Erro ao gerar preview.', 'Erro ao gerar preview: ')
  await executarTarefa({ tipo, cancelar: false, aoFalhar }, async () => {
    const resposta = await api(rota, { corpo: { slug, previewOnly: true, previewSeconds: 60 } })
    if (resposta.mode !== 'preview') return
    const { previewPath } = resposta
    const abrir = { rotulo: '📁 Abrir arquivo', fazer: () => abrirPastaLocal(previewPath) }
    mostrarSucesso(nomear(`${feita}: ${previewPath}`), abrir)
  })
}

export const gerarPreviewSincronia = (): Promise<void> => gerarPreview('previa-sincronia')

export const gerarPreviewDensidade = (): Promise<void> => gerarPreview('previa-densidade')
