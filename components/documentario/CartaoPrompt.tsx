import type { Cena, Tomada } from '@/comum/episodio'
import type { CueLegenda } from '@/comum/srt'
import { regenerarPromptTomada, restaurarPrompt, salvarPrompt } from '@/pagina/acoes/storyboard'
import { digitarPrompt, marcarCopiado, useRevisaoStoryboard } from '@/pagina/estado/revisao-storyboard'

function Copiar({ chave, texto }: { chave: string; texto: string }) {
  const copiado = useRevisaoStoryboard((revisao) => revisao.copiado === chave)
  const copiar = async () => {
    await navigator.clipboard.writeText(texto)
    marcarCopiado(chave)
  }
  return (
    <button type="button" className="botao botao-quieto botao-pequeno" onClick={() => copiar().catch(() => {})}>
      {copiado ? '✓ Copiado' : '📋 Copiar'}
    </button>
  )
}

interface Props {
  chave: string
  cena: Cena
  tomada: Tomada
  cues: CueLegenda[]
}

/** One shot under review: what is said while it shows, and the prompt that its picture will be made of. */
export function CartaoPrompt({ chave, cena, tomada, cues }: Props) {
  const { numero, inicioSeg, fimSeg, narracao } = cena
  const { prompt = '', promptOriginal, promptEditadoManualmente: editado } = tomada
  const digitado = useRevisaoStoryboard(({ textos }) => textos[chave])
  const ocupado = useRevisaoStoryboard(({ ocupados }) => ocupados[chave])
  const texto = digitado ?? prompt
  const cobertos = cues.filter((cue) => cue.fimSeg > inicioSeg && cue.inicioSeg < fimSeg)
  return (
    <article className={`grid grid-cols-1 gap-2 rounded-md bg-elevado p-4 ${editado ? 'ring-1 ring-aviso' : ''}`}>
      <header className="flex flex-wrap items-center gap-3 text-sm">
        <b className="font-semibold">Shot #{numero}</b>
        <span className="text-fraco">
          {inicioSeg.toFixed(1)}s–{fimSeg.toFixed(1)}s ({(fimSeg - inicioSeg).toFixed(1)}s)
        </span>
        {editado && (
          <span className="selo" data-tom="aviso">
            ✏️ editado manualmente
          </span>
        )}
      </header>
      <p className="text-pretty">🎙️ {narracao}</p>
      {cobertos.length > 0 && (
        <p className="text-fraco text-xs">
          Cues do SRT cobertos: {cobertos.map(({ indice }) => `#${indice}`).join(', ')}
        </p>
      )}
      <textarea
        className="campo resize-y font-mono text-sm"
        rows={3}
        aria-label={`Prompt do shot ${numero}`}
        readOnly={ocupado === 'regenerando'} // what is typed now would give way to the answer
        value={texto}
        onChange={({ target }) => digitarPrompt(chave, target.value)}
      />
      <div className="flex flex-wrap gap-2">
        <button
          type="button"
          className="botao botao-pequeno"
          disabled={texto === prompt || ocupado === 'salvando'}
          onClick={() => salvarPrompt(chave)}
        >
          {ocupado === 'salvando' ? 'Salvando…' : '💾 Salvar'}
        </button>
        <button
          type="button"
          className="botao botao-quieto botao-pequeno"
          disabled={promptOriginal === undefined}
          onClick={() => restaurarPrompt(chave)}
        >
          ↺ Restaurar original
        </button>
        <button
          type="button"
          className="botao botao-quieto botao-pequeno"
          disabled={ocupado === 'regenerando'}
          onClick={() => regenerarPromptTomada(chave, numero)}
        >
          {ocupado === 'regenerando' ? 'Regenerando…' : '🔁 Regenerar somente este prompt'}
        </button>
        <Copiar chave={chave} texto={texto} />
      </div>
    </article>
  )
}
