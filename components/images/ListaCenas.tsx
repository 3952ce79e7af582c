import { useQuery } from '@tanstack/react-query'
import { ListaLonga } from '@/components/ui/ListaLonga'
import { type Cena, type Episodio, IS_LN, type SincroniaCena } from '@/comum/episodio'
import { chaveImagem } from '@/comum/imagens/chave'
import { consultaAnimacoesLocais } from '@/pagina/api/animacao'
import { useEstadoImagens } from '@/pagina/estado/documentario'
import { useProjeto } from '@/pagina/estado/projeto'
import { useTarefa } from '@/pagina/estado/tarefas'
import { CartaoTomada } from './CartaoTomada'

/** How well a scene can be understood from its picture alone. */
function Clareza({ nota }: { nota: number }) {
  const [sinal, tom] = nota >= 80 ? ['✓', 'ok'] : nota >= 60 ? ['~', 'aviso'] : ['!', 'erro']
  return (
    <span className="selo" data-tom={tom} title="Scene clarity score — quão legível é a cena só pela imagem">
      {sinal} {nota}/100
    </span>
  )
}

const emSegundos = (ms: number) => `${(ms / 1000).toFixed(2)}s`
const ESTADOS: Record<string, string> = { synced: 'Sincronizado', needs_reprocess: 'Reprocessar' }

/** What is known of a scene's sound and clip: what its files say, over what an earlier export has noted. */
function useSincronia({ numero, lnSyncData }: Cena): SincroniaCena {
  const slug = useProjeto((projeto) => projeto.slugSalvo)
  const { data } = useQuery(consultaAnimacoesLocais(slug))
  const { somSeg, pendentes } = data?.cenas.find(({ numeroCena }) => numeroCena === numero) ?? {}
  if (!somSeg) return lnSyncData ?? {}
  const syncStatus = pendentes === 0 ? 'synced' : 'pending' // a clip only counts as done when it is as long as its sound
  return { ...lnSyncData, actualNarrationDurationMs: somSeg * 1000, syncStatus }
}

/** How a long-story scene lies on its narration. */
function Sincronia({ cena }: { cena: Cena }) {
  const { estimatedDurationSec, inicioSeg, fimSeg } = cena
  const sync = useSincronia(cena)
  const { actualNarrationDurationMs: real, targetAnimationDurationMs: alvo, syncDifferenceMs: resto } = sync
  const estimada = sync.estimatedDurationMs ?? Math.round((estimatedDurationSec ?? fimSeg - inicioSeg) * 1000)
  return (
    <p className="flex flex-wrap gap-x-4 text-fraco text-xs">
      <span>Est: {emSegundos(estimada)}</span>
      <span>Real: {real === undefined ? '—' : emSegundos(real)}</span>
      {alvo !== undefined && <span>Anim: {emSegundos(alvo)}</span>}
      {resto !== undefined && <span className={Math.abs(resto) <= 100 ? 'text-ok' : 'text-erro'}>Diff: {resto}ms</span>}
      {sync.syncMethod && <span>Método: {sync.syncMethod}</span>}
      <span>Status: {ESTADOS[sync.syncStatus ?? ''] ?? 'Pendente'}</span>
    </p>
  )
}

function CartaoCena({ cena, estreito, longa }: { cena: Cena; estreito: boolean; longa: boolean }) {
  const { numero, inicioSeg, fimSeg, narracao, tomadas, sceneClarityScore } = cena
  return (
    <section className="cartao grid h-full grid-cols-1 content-start gap-3 p-4">
      <header className="flex flex-wrap items-center gap-2">
        <span className="selo">{numero}</span>
        <h3 className="font-semibold">Cena {numero}</h3>
        {longa && sceneClarityScore !== undefined && <Clareza nota={sceneClarityScore} />}
        <span className="ml-auto text-fraco text-sm">
          {inicioSeg.toFixed(1)}s → {fimSeg.toFixed(1)}s
        </span>
      </header>
      {longa && <Sincronia cena={cena} />}
      <p className="line-clamp-2 min-h-11 text-suave" title={narracao}>
        🎙️ {narracao}
      </p>
      <div className={`grid gap-4 ${estreito ? 'grid-cols-1' : 'grid-cols-[repeat(auto-fill,minmax(280px,1fr))]'}`}>
        {tomadas.map((tomada, indice) => (
          <CartaoTomada key={chaveImagem(numero, indice)} cena={cena} indice={indice} tomada={tomada} />
        ))}
      </div>
    </section>
  )
}

/** How far a run over the pictures is, in view while one reads on; once all are there, their number. */
function Progresso() {
  const { totalImagensValidas: prontas, totalCenasEsperadas: total, estadoImagens } = useEstadoImagens()
  const tarefa = useTarefa('imagens')
  if (!tarefa) return estadoImagens === 'completa' ? <p className="text-ok">✓ {total} imagens carregadas</p> : null
  return (
    <section className="sticky top-3 z-[2] grid grid-cols-1 gap-2 rounded-md bg-elevado p-3 shadow-flutua">
      <div className="flex items-center gap-3 text-sm">
        <span className="giro text-acento" />
        <b className="font-semibold">Gerando imagens...</b>
        <span className="text-suave">
          {prontas}/{total} · {Math.round((prontas / total) * 100)}%
        </span>
        <button
          type="button"
          className="botao botao-perigo botao-pequeno ml-auto"
          disabled={tarefa.cancelando}
          onClick={tarefa.cancelar}
        >
          {tarefa.cancelando ? 'Termina depois da imagem atual...' : '✕ Cancelar'}
        </button>
      </div>
      <progress className="barra" aria-label="Imagens prontas" max={total} value={prontas} />
    </section>
  )
}

const ALTURA_CENA = 480

/** Every scene with its shots, in the order of the film. */
export function ListaCenas({ episodio }: { episodio: Episodio }) {
  const { cenas, personagem, channelId } = episodio
  // Scenes of a single picture stand side by side, in rows of two or three.
  const lado = cenas.every(({ tomadas }) => tomadas.length <= 1)
  return (
    <>
      {personagem?.descricaoVisual && (
        <section className="cartao flex items-center gap-4">
          <span className="text-xl">👤</span>
          <p>
            <b className="font-semibold">{personagem.nome}</b>
            <span className="block text-suave">{personagem.descricaoVisual}</span>
          </p>
        </section>
      )}
      <Progresso />
      <ListaLonga
        rotulo="Cenas"
        itens={cenas}
        porTrecho={lado ? 6 : 1}
        altura={lado ? 2 * ALTURA_CENA : ALTURA_CENA}
        className={`grid-cols-1 ${lado ? 'sm:grid-cols-2 lg:grid-cols-3' : ''}`}
      >
        {(cena) => <CartaoCena key={cena.numero} cena={cena} estreito={lado} longa={IS_LN(channelId)} />}
      </ListaLonga>
    </>
  )
}
