import type { ComponentType, ReactNode } from 'react'
import type { ResumoEdicao } from '@/comum/edicao'
import { BibliotecaEdicao, FraseBiblioteca } from './BibliotecaEdicao'
import {
  daAbertura,
  fraseIntroducao,
  fraseLegendas,
  fraseMarcaDagua,
  fraseMusica,
  fraseSfx,
  fraseTransicoes,
} from './frases-dos-ajustes'
import { Introducao } from './Introducao'
import { Legendas } from './Legendas'
import { MarcaDagua } from './MarcaDagua'
import { Mixagem } from './Mixagem'
import { Musica } from './Musica'
import { NomeDoPreset, PresetEdicao } from './PresetEdicao'
import { Sfx } from './Sfx'
import { Transicoes } from './Transicoes'
import { FraseReferencias, VideosReferencia } from './VideosReferencia'

interface Linha {
  titulo: string
  /** Beside the title, smaller. */
  nota?: (resumo: ResumoEdicao) => string
  /** What the film will have of it. */
  frase: (resumo: ResumoEdicao) => ReactNode
  /** What the film would miss, and can be mended here. */
  avisos?: (resumo: ResumoEdicao) => (string | null)[]
  /** More than one are tabs. They are drawn, and read what they need, once the row is opened. */
  paineis: { rotulo: string; Painel: ComponentType }[]
}

/** What the film will have, or why it goes without. */
const ouAviso = (aviso: string | null, frase: string): ReactNode =>
  aviso ? <span className="text-aviso">⚠ {aviso}</span> : frase

/** The rows of the editing room, from top to bottom. */
export const LINHAS: Linha[] = [
  {
    titulo: 'Preset',
    frase: () => <NomeDoPreset />,
    paineis: [{ rotulo: 'Preset', Painel: PresetEdicao }],
  },
  {
    titulo: '🎥 Vídeos de referência de edição',
    frase: () => <FraseReferencias />,
    paineis: [{ rotulo: 'Vídeos de referência', Painel: VideosReferencia }],
  },
  {
    titulo: '📚 Biblioteca de Edição',
    frase: () => <FraseBiblioteca />,
    paineis: [{ rotulo: 'Biblioteca', Painel: BibliotecaEdicao }],
  },
  {
    titulo: "⚙️ Ajustes avançados — introdução, SFX, marca-d'água e pré-mix",
    frase: (resumo) => [fraseIntroducao(resumo), fraseSfx(resumo), fraseMarcaDagua(resumo)].join(' · '),
    avisos: (resumo) => [resumo.abertura.aviso, resumo.marcaDagua.aviso, daAbertura(resumo).sfxTeclado.aviso],
    paineis: [
      { rotulo: 'Introdução', Painel: Introducao },
      { rotulo: 'SFX', Painel: Sfx },
      { rotulo: "Marca-d'água", Painel: MarcaDagua },
      { rotulo: 'Mixagem', Painel: Mixagem },
    ],
  },
  {
    titulo: '💬 Legendas no vídeo',
    nota: ({ secoes }) => `${secoes.legenda.ativado ? 'ativadas' : 'desligadas'} — clique para configurar`,
    frase: (resumo) => ouAviso(resumo.legenda.aviso, fraseLegendas(resumo)),
    paineis: [{ rotulo: 'Legendas', Painel: Legendas }],
  },
  {
    titulo: '🎞️🎵 Ajustes avançados — transições e música de fundo',
    frase: (resumo) => (
      <>
        {fraseTransicoes(resumo)} · {ouAviso(resumo.musica.aviso, fraseMusica(resumo))}
      </>
    ),
    paineis: [
      { rotulo: 'Transições', Painel: Transicoes },
      { rotulo: 'Música', Painel: Musica },
    ],
  },
]
