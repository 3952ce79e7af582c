import { useQuery } from '@tanstack/react-query'
import { type FormEvent, type ReactNode, useEffect, useRef, useState } from 'react'
import type { Acao } from '@/components/ui/Desfecho'
import { type CampoChave, PROVEDOR_POR_CAMPO } from '@/comum/chaves'
import { removerChave, salvarChave } from '@/pagina/acoes/chaves'
import { consultaChaves } from '@/pagina/api/chaves'
import { useTela } from '@/pagina/estado/tela'

interface Props {
  campo: CampoChave
  /** For those who don't see the field's place. */
  rotulo: string
  dica: string
  /** Whoever shows the field also shows what comes of it. */
  acao: Acao
  /** A button between "Salvar" and "Remover". */
  children?: ReactNode
}

/** Takes a new key and removes the stored one. The stored key itself never comes back to the page. */
export function CampoDeChave({ campo, rotulo, dica, acao, children }: Props) {
  const definida = useQuery(consultaChaves).data?.[PROVEDOR_POR_CAMPO[campo]].definida
  const [chave, setChave] = useState('')
  const { agir, ocupada } = acao
  const procurada = useTela((tela) => tela.chaveProcurada === PROVEDOR_POR_CAMPO[campo])
  const entrada = useRef<HTMLInputElement>(null)
  useEffect(() => {
    if (!procurada) return
    entrada.current?.focus({ preventScroll: true })
    entrada.current?.scrollIntoView({ block: 'center' })
  }, [procurada])

  const salvar = (evento: FormEvent) => {
    evento.preventDefault()
    if (!chave.trim()) return
    const fazer = async () => {
      await salvarChave(campo, chave)
      setChave('')
      return 'Chave salva.'
    }
    agir({ fazer, falha: 'Falha ao salvar a chave.' })
  }
  const remover = () => removerChave(campo, 'Chave removida.')
  return (
    <form className="flex flex-wrap gap-2" onSubmit={salvar}>
      <input
        ref={entrada}
        type="password"
        className="campo min-w-48 flex-1"
        autoComplete="off"
        aria-label={rotulo}
        placeholder={dica}
        value={chave}
        onChange={({ target }) => setChave(target.value)}
      />
      <button type="submit" className="botao" disabled={ocupada || !chave.trim()}>
        Salvar
      </button>
      {children}
      <button
        type="button"
        className="botao botao-quieto"
        disabled={ocupada || !definida}
        onClick={() => agir({ fazer: remover, falha: 'Falha ao remover a chave.' })}
      >
        Remover
      </button>
    </form>
  )
}
