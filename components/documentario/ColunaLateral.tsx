import { MINUTOS_DOCUMENTARIO } from '@/comum/duracao'
import { formatarDuracao } from '@/comum/formatos'
import { escolherTipoConteudo } from '@/pagina/acoes/projeto'
import { comTextoPronto } from '@/pagina/estado/derivados'
import { useCanalAtivo, useTamanhoDoVideo } from '@/pagina/estado/documentario'
import { mudarPreferencias, type TipoDocumentario, usePreferencias } from '@/pagina/estado/preferencias'
import { useRevisaoRoteiro } from '@/pagina/estado/revisao-roteiro'
import { irParaArea } from '@/pagina/estado/tela'
import { CartaoSalvar } from './CartaoSalvar'
import { ResumoProjeto } from './ResumoProjeto'

const ROTULOS_TIPO: Record<string, string> = {
  documentario: 'Documentário',
  whiteboard: 'Whiteboard',
  financas: 'Finanças',
  bravelo: 'Bravelo',
  quorvel: 'Quorvel',
  fila: 'Fila',
}

/** A monologue is made in an area of its own, and leaves the open project what it is. */
const TIPOS: [id: TipoDocumentario | 'bravelo', icone: string, linha: string][] = [
  ['documentario', '🎬', 'Natureza · realista'],
  ['whiteboard', '✏️', '2D · educativo'],
  ['financas', '💰', 'Dravina'],
  ['bravelo', '👤', 'Sua vida como...'],
]

function TipoDeConteudo() {
  const atual = usePreferencias((preferencias) => preferencias.tipoConteudo)
  const canal = useCanalAtivo()
  const titulo = [`🎭 ${ROTULOS_TIPO[atual] ?? atual}`, canal?.name].filter(Boolean).join(' · ')
  return (
    <details className="cartao secao py-1">
      <summary>
        <span className="truncate" title={titulo}>
          {titulo}
        </span>
      </summary>
      <div className="grid grid-cols-2 gap-2 pt-1 pb-4">
        {TIPOS.map(([id, icone, linha]) => (
          <button
            key={id}
            type="button"
            className="opcao"
            title={linha}
            aria-pressed={id === atual}
            onClick={() => (id === 'bravelo' ? irParaArea(id) : escolherTipoConteudo(id))}
          >
            <b className="block font-semibold text-sm text-texto">
              {icone} {ROTULOS_TIPO[id]}
            </b>
            <span className="block text-xs">{linha}</span>
          </button>
        ))}
      </div>
    </details>
  )
}

/** The length that is asked for. */
function DuracaoPedida({ segundos }: { segundos: number }) {
  const { min, max } = MINUTOS_DOCUMENTARIO
  const minutos = Math.round(segundos / 60)
  return (
    <div>
      {minutos <= 6 && <p className="text-fraco text-sm">Teste curto</p>}
      <input
        type="range"
        aria-label="Duração em minutos"
        min={min}
        max={max}
        value={Math.min(max, Math.max(min, minutos))}
        onChange={({ target }) => mudarPreferencias({ unidade: 'min', duracaoRaw: target.value })}
      />
      <p className="flex justify-between text-fraco text-xs">
        <span>{min} min</span>
        <span>{max} min</span>
      </p>
    </div>
  )
}

function Duracao() {
  const colado = usePreferencias(comTextoPronto)
  const palavras = useRevisaoRoteiro(({ revisao }) => revisao?.totalPalavras)
  const { segundos, cenas, imagens, nota } = useTamanhoDoVideo()
  const duracao = formatarDuracao(segundos)
  const minutos = `${Math.round(segundos / 60)} min`
  return (
    <section className="cartao grid grid-cols-1 gap-3">
      <header className="flex items-center gap-3">
        <span className="selo">2</span>
        <h2 className="font-semibold text-lg">{colado ? 'Duração Estimada' : 'Duração'}</h2>
        {!colado && <b className="ml-auto whitespace-nowrap font-semibold text-2xl">{minutos}</b>}
      </header>
      {colado ? (
        <div>
          <b className="block font-semibold text-2xl">{palavras ? duracao : '—'}</b>
          <p className="text-fraco text-sm">
            {palavras ? `calculada do texto · ${palavras} palavras` : 'cole um roteiro para calcular'}
          </p>
        </div>
      ) : (
        <DuracaoPedida segundos={segundos} />
      )}
      <p className="text-sm text-suave">
        <b className="block font-semibold text-texto">{duracao}</b>
        {cenas} cenas · {imagens} imagens{nota}
      </p>
    </section>
  )
}

/** Beside the script: what kind of video it becomes, how long, where it stands, and whether it is saved. */
export function ColunaLateral() {
  return (
    <aside className="grid grid-cols-1 gap-4">
      <TipoDeConteudo />
      <Duracao />
      <ResumoProjeto />
      <CartaoSalvar />
    </aside>
  )
}
