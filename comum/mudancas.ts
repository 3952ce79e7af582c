import { ehRegistro, type Registro } from './registro'

/** What a window has changed in a record: where, what it showed there before, and what is to stand there now. */
export interface Mudanca {
  onde: string[]
  de?: unknown
  para?: unknown
}

const saoIguais = (um: unknown, outro: unknown): boolean => um === outro || JSON.stringify(um) === JSON.stringify(outro)

/** The fields by which two values can be told apart piece by piece; of lists that differ in length nothing fits together. */
function camposDe(antes: unknown, depois: unknown): string[] | null {
  if (Array.isArray(antes) && Array.isArray(depois)) return antes.length === depois.length ? Object.keys(antes) : null
  return ehRegistro(antes) && ehRegistro(depois) ? Object.keys({ ...antes, ...depois }) : null
}

export function mudancasEntre(antes: unknown, depois: unknown, onde: string[] = []): Mudanca[] {
  if (saoIguais(antes, depois)) return []
  const campos = camposDe(antes, depois)
  if (!campos) return [{ onde, de: antes, para: depois }]
  const [de, para] = [antes, depois] as [Registro, Registro]
  return campos.flatMap((campo) => mudancasEntre(de[campo], para[campo], [...onde, campo]))
}

const valorEm = (registro: unknown, onde: string[]): unknown =>
  onde.reduce<unknown>(
    (valor, campo) => (Object.hasOwn(Object(valor), campo) ? (valor as Registro)[campo] : undefined),
    registro,
  )

/** Whether nobody else has changed the same place to something else. */
export function aindaCabe(registro: unknown, { onde, de, para }: Mudanca): boolean {
  const dono = valorEm(registro, onde.slice(0, -1))
  const atual = valorEm(registro, onde)
  return Object(dono) === dono && (saoIguais(atual, de) || saoIguais(atual, para))
}

export function comMudanca<T>(registro: T, { onde: [campo, ...resto], para }: Mudanca): T {
  if (campo === undefined) return para as T
  const dentro = comMudanca(valorEm(registro, [campo]), { onde: resto, para })
  if (Array.isArray(registro)) return registro.map((um, i) => (String(i) === campo ? dentro : um)) as T
  return { ...registro, [campo]: dentro }
}
