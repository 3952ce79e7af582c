import { CANAIS, type ObjetoLumora } from '@/comum/objeto-lumora'

type Grupos = Omit<ObjetoLumora, 'ambiente'>
type Funcao = (...args: unknown[]) => unknown

const tratadores = new Map<string, Funcao>()

/** Says what the shell does when the page calls a function of its desktop object. */
export function responder<Grupo extends keyof Grupos, Nome extends keyof Grupos[Grupo] & string>(
  grupo: Grupo,
  nome: Nome,
  fazer: Grupos[Grupo][Nome],
): void {
  tratadores.set((CANAIS[grupo] as Record<string, string>)[nome] as string, fazer as Funcao)
}

/** Does what a message of the page asks for. */
export function atender(canal: string, args: unknown[]): unknown {
  const tratador = tratadores.get(canal)
  if (!tratador) throw new Error('Pedido desconhecido.')
  return tratador(...args)
}
