import { useMutation, useMutationState } from '@tanstack/react-query'
import { ErroApi, textoDoErro } from '@/pagina/api/cliente'

/** What came of an action, for the line below its buttons. */
interface MensagemStatusConfig {
  tipo: 'ok' | 'info' | 'erro'
  texto: string
}

export const falhou = (texto: string): MensagemStatusConfig => ({ tipo: 'erro', texto })

interface Pedido {
  /** Gives what to say at the end; nothing says nothing. */
  fazer: () => Promise<string | MensagemStatusConfig | undefined> | Promise<void>
  /** What to say of a failure for which the server gives no reason. */
  falha: string
  /** What to say when nobody answers. */
  semConexao?: string
}

const SEM_CONEXAO = 'Sem conexão com o servidor local — feche e abra a Lumora.'

async function contar({ fazer, falha, semConexao = SEM_CONEXAO }: Pedido): Promise<MensagemStatusConfig | null> {
  try {
    const feito = await fazer()
    return typeof feito === 'string' ? { tipo: 'ok', texto: feito } : (feito ?? null)
  } catch (erro) {
    if (erro instanceof ErroApi) return falhou(textoDoErro(erro, falha))
    // The browser throws a TypeError for a server that is not there.
    return falhou(erro instanceof TypeError ? semConexao : falha)
  }
}

/** Runs one action at a time and keeps what came of the last. */
export function useAcao() {
  const { mutate, isPending, data, reset } = useMutation({ mutationFn: contar })
  return { agir: mutate, ocupada: isPending, desfecho: isPending ? null : data, limpar: reset }
}

/**
 * The same for work that goes on when its panel is closed: opened again, the panel shows that it still runs, or how it
 * ended.
 */
export function useAcaoLonga(nome: string) {
  const mutationKey = [nome]
  const { mutate } = useMutation({ mutationKey, mutationFn: contar })
  const ultima = useMutationState({ filters: { mutationKey } }).at(-1)
  const ocupada = ultima?.status === 'pending'
  return { agir: mutate, ocupada, desfecho: ocupada ? null : (ultima?.data as Awaited<ReturnType<typeof contar>>) }
}

/** For whoever shows the buttons of an action in one place and what came of it in another. */
export type Acao = ReturnType<typeof useAcao>

const CORES = { ok: 'text-ok', info: 'text-suave', erro: 'text-erro' }

export function Desfecho({ de }: { de: MensagemStatusConfig | null | undefined }) {
  if (!de) return null
  return (
    <p role={de.tipo === 'erro' ? 'alert' : 'status'} className={`text-sm ${CORES[de.tipo]}`}>
      {de.texto}
    </p>
  )
}
