import { useState } from 'react'

/** Shows and hides what a technician reads. Lies in a wrapping row, and opens below it. */
export function DetalhesTecnicos({ texto }: { texto: string }) {
  const [aberto, setAberto] = useState(false)
  return (
    <>
      <button
        type="button"
        className="botao botao-quieto botao-pequeno"
        aria-expanded={aberto}
        onClick={() => setAberto(!aberto)}
      >
        {aberto ? 'Ocultar detalhes técnicos' : 'Ver detalhes técnicos'}
      </button>
      {aberto && (
        <pre className="max-h-40 basis-full overflow-auto whitespace-pre-wrap rounded-sm bg-poco p-3 font-mono text-suave text-xs">
          {texto}
        </pre>
      )}
    </>
  )
}
