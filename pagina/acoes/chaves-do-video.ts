import type { SecaoEdicao, SecoesEdicao } from '@/comum/edicao'
import { mudarConfigEdicao } from '@/pagina/api/edicao'
import { useProjeto } from '@/pagina/estado/projeto'
import { lojaDoProjeto } from '@/pagina/estado/projeto-aberto'

/**
 * What music and transitions were before they were switched off: to that they return. Of music that was off before the
 * project was opened, a track chosen by hand tells it.
 */
const useModosAnteriores = lojaDoProjeto<{
  musica: SecoesEdicao['musica']['modo'] | null
  transicoes: SecoesEdicao['transicoes']['modo']
}>(() => ({ musica: null, transicoes: 'cinematograficas' }))

interface ChaveDoVideo {
  secao: SecaoEdicao
  rotulo: string
  descricao: (secoes: SecoesEdicao) => string
  ligada: (secoes: SecoesEdicao) => boolean
  virar: (secoes: SecoesEdicao) => void
}

/** The page alone changes: the switches are saved together, when the step is left or a video is made. */
const mudar: typeof mudarConfigEdicao = (slug, secao, valores) =>
  mudarConfigEdicao(slug, secao, valores, { adiar: true })

const slugAberto = () => useProjeto.getState().slugSalvo

type Mecanismo = Pick<ChaveDoVideo, 'secao' | 'ligada' | 'virar'>

const abertura: Mecanismo = {
  secao: 'abertura',
  ligada: (secoes) => secoes.abertura.ativada,
  virar: (secoes) => mudar(slugAberto(), 'abertura', { ativada: !secoes.abertura.ativada }),
}

const comAtivado = (secao: 'marcaDagua' | 'legenda' | 'sfx'): Mecanismo => ({
  secao,
  ligada: (secoes) => secoes[secao].ativado,
  virar: (secoes) => mudar(slugAberto(), secao, { ativado: !secoes[secao].ativado }),
})

export const ligarLegendasEmBlocos = () => mudar(slugAberto(), 'legenda', { ativado: true, modo: 'normal' })

/** What the wizard lets switch on and off. The title card and the logo after it are one opening. */
export const CHAVES_DO_VIDEO: ChaveDoVideo[] = [
  { rotulo: 'Introdução profissional', descricao: () => 'Título digitado + SFX de abertura', ...abertura },
  { rotulo: 'Logo de abertura', descricao: () => 'Logo do canal durante a assinatura sonora', ...abertura },
  {
    rotulo: "Marca-d'água durante o vídeo",
    descricao: () => 'Logo fixa no canto, do início ao fim',
    ...comAtivado('marcaDagua'),
  },
  { rotulo: 'Legendas', descricao: () => 'Legendas queimadas no vídeo', ...comAtivado('legenda') },
  {
    secao: 'musica',
    rotulo: 'Música de fundo',
    descricao: () => 'Trilha automática do canal',
    ligada: ({ musica }) => musica.modo !== 'desligada',
    virar({ musica: { modo, arquivoManual } }) {
      if (modo !== 'desligada') useModosAnteriores.setState({ musica: modo })
      const anterior = useModosAnteriores.getState().musica ?? (arquivoManual ? 'manual' : 'automatica')
      mudar(slugAberto(), 'musica', { modo: modo === 'desligada' ? anterior : 'desligada' })
    },
  },
  { rotulo: 'SFX automáticos', descricao: () => 'Efeitos sonoros nas pausas/transições', ...comAtivado('sfx') },
  {
    secao: 'transicoes',
    rotulo: 'Transições',
    descricao: ({ transicoes }) => `Modo: ${transicoes.modo}`,
    ligada: ({ transicoes }) => transicoes.modo !== 'desligadas',
    virar({ transicoes: { modo } }) {
      if (modo !== 'desligadas') useModosAnteriores.setState({ transicoes: modo })
      mudar(slugAberto(), 'transicoes', {
        modo: modo === 'desligadas' ? useModosAnteriores.getState().transicoes : 'desligadas',
      })
    },
  },
]
