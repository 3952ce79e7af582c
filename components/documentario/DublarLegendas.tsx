import { useMutation } from '@tanstack/react-query'
import { useState } from 'react'
import { VozRecomendadas } from '@/components/narracao/VozRecomendadas'
import { type ChaveVozDoreRavizov, chaveVozPadraoCanal, VOZES_DORERAVIZOV } from '@/comum/vozes'
import { api, textoDoErro } from '@/pagina/api/cliente'
import { lerGuardado } from '@/pagina/estado/guardado'
import { useProjeto } from '@/pagina/estado/projeto'
import { mostrarErro } from '@/pagina/estado/tela'

const VOZES = Object.entries(VOZES_DORERAVIZOV) as [ChaveVozDoreRavizov, { id: string; nome: string }][]

function vozDoCanal(channelId: string | null): ChaveVozDoreRavizov | undefined {
  const salva = channelId && lerGuardado(chaveVozPadraoCanal(channelId))
  return VOZES.find(([, { id }]) => id === salva)?.[0]
}

/** Scenes that were made without a narration can have one of their subtitles, to be laid under the clips elsewhere. */
export function DublarLegendas({ channelId }: { channelId: string | null }) {
  const slug = useProjeto((projeto) => projeto.slugSalvo)
  const srt = useProjeto((projeto) => projeto.episodio?.srt)
  const titulo = useProjeto((projeto) => projeto.episodio?.titulo)
  const narrado = useProjeto((projeto) => projeto.duracaoAudioSeg !== null)
  const [voz, setVoz] = useState(() => vozDoCanal(channelId) ?? useProjeto.getState().vozDoreRavizov)
  const { mutate, reset, isPending, isSuccess } = useMutation({
    mutationFn: (legendas: string) =>
      api('POST /api/exportar/audio', { corpo: { slug, srt: legendas, titulo, vozId: VOZES_DORERAVIZOV[voz].id } }),
    onError: (erro) => mostrarErro(`Erro ao gerar dublagem: ${textoDoErro(erro)}`),
  })
  const trocar = (nova: ChaveVozDoreRavizov) => {
    setVoz(nova)
    reset()
  }
  if (narrado || !slug || !srt) return null
  return (
    <div className="flex flex-wrap items-center gap-3">
      <select
        className="campo w-auto"
        aria-label="Voz da dublagem"
        disabled={isPending}
        value={voz}
        onChange={({ target }) => trocar(target.value as ChaveVozDoreRavizov)}
      >
        {VOZES.map(([chave, { nome }]) => (
          <option key={chave} value={chave}>
            🎙️ {nome}
          </option>
        ))}
      </select>
      <button type="button" className="botao min-h-11" disabled={isPending} onClick={() => mutate(srt)}>
        {isPending ? 'Gerando…' : isSuccess ? '✓ Regerar' : 'Dublar'}
      </button>
      {channelId === 'lunedra' && (
        <VozRecomendadas channelId={channelId} disabled={isPending} onVozSelecionada={trocar} />
      )}
    </div>
  )
}
