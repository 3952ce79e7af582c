import { useEffect, useRef } from 'react'
import { Dialogo } from '@/components/ui/Dialogo'
import { Falha } from '@/components/ui/Falha'
import { type ResumoDeCusto, useCusto } from '@/pagina/acoes/imagens/confirmar-custo'

interface Props {
  summary: ResumoDeCusto
  /** What was confirmed is being done. */
  ocupado?: boolean
  /** Why that did not work. */
  erro?: string
  onCancel: () => void
  onConfirm: () => void
}

/** What pictures will cost, before any of them is asked for. */
export function GenerationConfirmationDialog({ summary, ocupado, erro, onCancel, onConfirm }: Props) {
  const { linhas, nota, confirmar } = summary
  const botao = useRef<HTMLButtonElement>(null)
  useEffect(() => botao.current?.focus(), [])
  return (
    <Dialogo
      assunto="Revisão de custo"
      titulo="Confirmar geração"
      aoFechar={onCancel}
      fundoFecha
      acoes={
        <>
          <button type="button" className="botao min-h-11" onClick={onCancel}>
            Cancelar
          </button>
          <button
            ref={botao}
            type="button"
            className="botao botao-principal"
            disabled={ocupado}
            aria-busy={ocupado}
            onClick={onConfirm}
          >
            {ocupado && <span className="giro" />}
            {confirmar}
          </button>
        </>
      }
    >
      <dl className="grid grid-cols-[auto_1fr] gap-x-6 gap-y-1 text-suave">
        {linhas.map(([rotulo, valor], i) => (
          <div key={rotulo} className="contents">
            <dt>{rotulo}</dt>
            <dd className={`text-right text-texto ${i === linhas.length - 1 ? 'font-semibold' : ''}`}>{valor}</dd>
          </div>
        ))}
      </dl>
      <p className="text-pretty text-fraco text-sm">{nota}</p>
      <Falha>{erro}</Falha>
    </Dialogo>
  )
}

/** Draws the question about a price that some action waits for. */
export function CustoPendente() {
  const custo = useCusto()
  if (!custo) return null
  const { responder, ...resumo } = custo
  return (
    <GenerationConfirmationDialog
      summary={resumo}
      onCancel={() => responder(false)}
      onConfirm={() => responder(true)}
    />
  )
}
