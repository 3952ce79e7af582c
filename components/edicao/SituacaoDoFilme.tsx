import type { Passo } from '@/comum/situacao'
import type { FilmeDoProjeto } from '@/comum/video-final'
import { abrirPastaLocal } from '@/pagina/acoes/abrir-pasta'
import { useProximoPasso } from '@/pagina/estado/passos'

/** What keeps the film from being the last word, where the server has not told yet. */
const FALTA: Record<Passo, string> = {
  roteiro: 'O projeto está sem roteiro.',
  narracao: 'O roteiro mudou depois da narração.',
  cenas: 'As cenas ainda são da narração anterior.',
  revisao: 'As cenas ainda esperam a sua aprovação.',
  imagens: 'Há imagens que mudaram ou faltam.',
  clipes: 'Há animações que mudaram ou faltam.',
  filme: 'O projeto mudou depois deste vídeo.',
}

/** Whether the film shows what the project holds now, and what has changed since it was made. */
export function SituacaoDoFilme({ filme, falha }: { filme: FilmeDoProjeto; falha: string | null }) {
  const proximo = useProximoPasso()
  const mudancas = proximo && !filme.mudancas.length ? [FALTA[proximo]] : filme.mudancas
  const pronto = proximo === null && !falha
  return (
    <>
      <div className="flex flex-wrap items-center justify-between gap-3">
        {pronto && <b className="font-semibold text-lg text-ok">✓ Vídeo final gerado</b>}
        {mudancas.length > 0 && <b className="font-semibold text-aviso text-lg">⚠ Vídeo desatualizado</b>}
        <button
          type="button"
          className={`botao ${pronto ? 'botao-principal' : ''}`}
          onClick={() => abrirPastaLocal(filme.caminho)}
        >
          Abrir arquivo
        </button>
      </div>
      {mudancas.length > 0 && (
        <div className="nota grid grid-cols-1 gap-2" data-tom="aviso">
          <ul className="grid grid-cols-1 gap-1">
            {mudancas.map((mudanca) => (
              <li key={mudanca}>{mudanca}</li>
            ))}
          </ul>
          <p className="text-sm text-suave">O vídeo continua guardado e pode ser assistido.</p>
        </div>
      )}
    </>
  )
}
