import type { ResultadoEdicaoVideoPronto } from '@/comum/contratos/render'
import { abrirPastaLocal } from '@/pagina/acoes/abrir-pasta'

interface Props {
  resultado: ResultadoEdicaoVideoPronto
  /** What the button says that leads back to the form. */
  outro: string
  aoRecomecar: () => void
}

/** What came of the work: the film and where it lies, or why there is none. */
export function VideoCompilado({ resultado, outro, aoRecomecar }: Props) {
  const { ok, avisos } = resultado
  return (
    <section className="cartao grid grid-cols-1 gap-4">
      <div role={ok ? 'status' : 'alert'}>
        <p className={`text-lg ${ok ? 'font-semibold' : 'text-erro'}`}>
          {ok ? '✅ Vídeo compilado com sucesso.' : `❌ ${resultado.erro}`}
        </p>
        {ok && <p className="mt-1 text-sm text-suave">{resultado.videoPath}</p>}
      </div>
      {avisos.length > 0 && (
        <ul className="grid max-h-72 grid-cols-1 gap-1 overflow-y-auto text-aviso text-sm">
          {avisos.map((aviso) => (
            <li key={aviso}>⚠️ {aviso}</li>
          ))}
        </ul>
      )}
      <div className="flex flex-wrap items-center gap-2">
        {ok && (
          <button type="button" className="botao botao-principal" onClick={() => abrirPastaLocal(resultado.videoPath)}>
            📁 Abrir pasta do vídeo
          </button>
        )}
        <button type="button" className="botao min-h-11" onClick={aoRecomecar}>
          {outro}
        </button>
      </div>
    </section>
  )
}
