import { comoRegistro } from './registro'

/** A scene as a text model wrote it. */
export type CenaDaResposta = Record<string, unknown>

/** The scenes of an answer; a value that is no list, or an entry that is no scene, counts as empty. */
export const cenasDa = (resposta: unknown): CenaDaResposta[] => {
  const { cenas } = comoRegistro(resposta)
  return Array.isArray(cenas) ? cenas.map(comoRegistro) : []
}

export const narracaoDa = ({ narracao }: CenaDaResposta): string => String(narracao ?? '').trim()
