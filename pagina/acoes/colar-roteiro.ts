import type { ClipboardEvent } from 'react'

const entreMarcas = (marca: string) =>
  new RegExp(`(?<![\\p{L}\\p{N}*_])(${marca})(?=\\S)([^*_\\n]+?)(?<=\\S)\\1(?![\\p{L}\\p{N}*_])`, 'gu')

const MARCACAO: [RegExp, string][] = [
  [/^[ \t]*([-*_])(?:[ \t]*\1){2,}[ \t]*$/gm, ''], // a line across the page
  [/^[ \t]*(?:#{1,6}|\*)[ \t]+/gm, ''],
  [entreMarcas('\\*{1,3}'), '$2'],
  [entreMarcas('__?'), '$2'],
]

/** A text without the signs by which chat assistants mark titles, bold words and lists. */
export const semMarcacao = (texto: string): string =>
  MARCACAO.reduce((limpo, [forma, novo]) => limpo.replace(forma, novo), texto)

/** Pastes a script without signs that the narrator would read aloud. As with any paste, one can go back. */
export function colarRoteiro(evento: ClipboardEvent<HTMLTextAreaElement>): void {
  const colado = evento.clipboardData.getData('text')
  const limpo = semMarcacao(colado)
  // Nothing else writes into a field so that "undo" knows of it.
  if (limpo !== colado && document.execCommand('insertText', false, limpo)) evento.preventDefault()
}
