import { type Episodio, IS_LN } from '@/comum/episodio'
import { alterarEpisodio } from '@/pagina/acoes/projeto'
import { conferirPalavras } from '@/pagina/estado/conferencia-palavras'
import { totalTomadas } from '@/pagina/estado/derivados'
import { useEstadoImagens } from '@/pagina/estado/documentario'

const SELOS_LN = ['🖼️ 1 imagem/cena', '🎬 1 animação/cena', '⏱ duração = narração', '🌀 loop contemplativo']

function Selos({ textos }: { textos: unknown[] }) {
  if (!textos.length) return null
  return (
    <p className="flex flex-wrap gap-2">
      {[...new Set(textos.map(String))].map((texto) => (
        <span key={texto} className="selo max-w-full">
          <span className="truncate">{texto}</span>
        </span>
      ))}
    </p>
  )
}

/** Words against length: what was spoken, and what was asked for. */
function Palavras({ episodio }: { episodio: Episodio }) {
  const { palavras, estimativaSeg, cabe, meta } = conferirPalavras(episodio)
  return (
    <>
      <p className={cabe ? 'text-ok' : 'text-aviso'}>
        🎙️ {palavras} palavras · áudio estimado: ~{estimativaSeg}s
        {!cabe && ` ⚠️ esperado ~${Math.round(episodio.duracaoSeg)}s — regere se necessário`}
      </p>
      {meta && (
        <p className={meta.dentro ? '' : 'text-aviso'}>
          {meta.dentro ? '✅' : '⚠️'} Meta: {meta.palavrasAlvo} palavras | Gerado: {palavras} ({meta.percentual}%) |
          Cenas: {episodio.cenas.length}/{meta.cenasAlvo}
          {!meta.dentro && ` — faixa aceita: ${meta.palavrasAlvoMin}–${meta.palavrasAlvoMax}`}
        </p>
      )}
    </>
  )
}

/** The episode in figures, under a title that can be changed. */
export function ResumoEpisodio({ episodio }: { episodio: Episodio }) {
  const { titulo, cenas, duracaoSeg, duracaoSolicitadaSeg: pedida, fontes = [], channelId } = episodio
  const { totalImagensValidas: prontas } = useEstadoImagens()
  const longe = pedida && Math.abs(duracaoSeg - pedida) > 0.05 * pedida
  const guardarTitulo = (novo: string) => {
    if (novo && novo !== titulo) alterarEpisodio((atual) => ({ ...atual, titulo: novo }))
  }
  return (
    <section className="cartao grid grid-cols-1 gap-3">
      <h2 className="text-fraco text-sm">✨ Episódio Gerado</h2>
      <input
        key={titulo}
        className="-mx-2 rounded-md bg-transparent px-2 py-1 font-semibold text-xl hover:bg-elevado"
        aria-label="Título do episódio"
        title="Clique para editar o título"
        defaultValue={titulo}
        onKeyDown={({ key, currentTarget }) => key === 'Enter' && currentTarget.blur()}
        onBlur={({ target }) => guardarTitulo(target.value.trim())}
      />
      {IS_LN(channelId) && <Selos textos={SELOS_LN} />}
      <div className="grid gap-1 text-sm text-suave">
        <p>
          ⏱ ~{Math.round(duracaoSeg)}s · {cenas.length} cenas · {prontas}/{totalTomadas(episodio)} imagens geradas
          {longe && <span className="text-aviso"> ⚠ solicitado: {pedida}s</span>}
        </p>
        <Palavras episodio={episodio} />
      </div>
      {fontes.length > 0 && (
        <div className="grid grid-cols-1 gap-2 text-sm">
          Fontes:
          <Selos textos={fontes} />
        </div>
      )}
      <Selos textos={[...(episodio.hashtags ?? []), ...(episodio.palavrasChave ?? [])]} />
    </section>
  )
}
