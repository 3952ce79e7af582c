/*
 * Derives the tags of a library file from its category and its name. tagsDe folds both into one
 * text, picks the table for sounds or for pictures, and returns, in table order, the tags that
 * have at least one word in that text. The words are not folded themselves, so they have to be
 * written in lower case and without accents to be found.
 */
import { CATEGORIAS_EDICAO, type CategoriaBibliotecaEdicao } from '@/comum/biblioteca-edicao'
import { semAcentos } from '@/comum/texto'

/** Each tag with the words that tell it; a name holds a word also within a longer one. */
type Tags = Record<string, string[]>

/**
 * A name can earn several tags: "sweep up" belongs to riser, but it also holds "sweep" and so
 * gives whoosh too.
 */
const TAGS_DE_SOM: Tags = {
  teclado: ['keyboard', 'typing', 'type', 'click', 'clique', 'tecla', 'key press', 'camera roll', 'shutter'],
  whoosh: ['whoosh', 'swish', 'swoosh', 'approach', 'sweep', 'fly by', 'flyby', 'wind'],
  impacto: ['impact', 'impacto', 'hit', 'punch', 'thud', 'slam', 'smash'],
  boom: ['boom', 'explosion', 'explosao', 'blast', 'bass drop'],
  riser: ['riser', 'rise', 'build up', 'buildup', 'tension build', 'sweep up'],
  glitch: ['glitch', 'digital', 'error', 'bleep', 'static', 'distortion', 'distorcao'],
  transicao: ['transition', 'transicao', 'swipe', 'wipe'],
  ambiente: [...['ambience', 'ambient', 'ambiente', 'background noise', 'room tone'], ...['atmosphere', 'atmosfera']],
  'assinatura-logo': ['logo', 'sting', 'stinger', 'signature', 'assinatura', 'brand', 'intro sound'],
}

/**
 * The space in "bg " counts: it matches "bg azul.png" but not "bg.png".
 */
const TAGS_VISUAIS: Tags = {
  background: ['background', 'fundo', 'bg '],
  overlay: ['overlay', 'sobreposicao'],
  textura: ['textura', 'texture', 'paper', 'grain', 'grunge', 'concrete', 'wood', 'madeira'],
  'transicao-visual': ['transition', 'transicao', 'wipe', 'swipe', 'glitch', 'ink', 'rip', 'light leak'],
  'elemento-explicativo': [
    ...['arrow', 'seta', 'icon', 'icone', 'chart', 'grafico', 'diagram', 'diagrama'],
    ...['pointer', 'circle', 'highlight'],
  ],
  particulas: ['particle', 'particula', 'dust', 'poeira', 'sparkle', 'confete', 'confetti'],
  luz: ['light', 'luz', 'lens flare', 'flare', 'glow', 'beam', 'sun', 'sol'],
  fumaca: ['smoke', 'fumaca', 'fog', 'nevoa', 'mist', 'vapor'],
  chuva: ['rain', 'chuva', 'storm', 'tempestade', 'water drop', 'gota'],
  tecnologia: ['tech', 'tecnologia', 'digital', 'circuit', 'circuito', 'data', 'hud', 'interface', 'scan'],
  natureza: [
    ...['nature', 'natureza', 'forest', 'floresta', 'tree', 'arvore', 'leaf', 'folha'],
    ...['mountain', 'montanha'],
  ],
  espaco: [
    ...['space', 'espaco', 'star', 'estrela', 'galaxy', 'galaxia', 'nebula'],
    ...['cosmic', 'cosmico', 'planet', 'planeta'],
  ],
  mapa: ['map', 'mapa', 'location', 'localizacao', 'pin', 'globe', 'globo'],
  tensao: ['tension', 'tensao', 'dark', 'escuro', 'suspense', 'dramatic', 'dramatico', 'black tape', 'tape'],
  revelacao: ['reveal', 'revelacao', 'flash', 'burst', 'explode'],
}

/** A name as it is compared: without accents, in lower case. */
export const dobrar = (texto: string): string => semAcentos(texto).toLowerCase()

export function tagsDe(categoria: CategoriaBibliotecaEdicao, nome: string, ehSom: boolean): string[] {
  // The category takes part in the search, so a file can get a tag from its folder alone: "noise
  // tv 2.mov" under Overlays is tagged "overlay".
  const texto = dobrar(`${CATEGORIAS_EDICAO[categoria]} ${nome}`)
  // `some` stops at the first word found, so a tag appears once however many of its words match. A
  // text without a match gives an empty list.
  return Object.entries(ehSom ? TAGS_DE_SOM : TAGS_VISUAIS).flatMap(([tag, palavras]) =>
    palavras.some((palavra) => texto.includes(palavra)) ? [tag] : [],
  )
}
