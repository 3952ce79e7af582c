import { useMutation } from '@tanstack/react-query'
import { useState } from 'react'
import { VozRecomendadas } from '@/components/narracao/VozRecomendadas'
import { chaveVozPadraoCanal, VOZES_DORERAVIZOV } from '@/comum/vozes'
import { api, textoDoErro } from '@/pagina/api/cliente'
import { lerGuardado } from '@/pagina/estado/guardado'
import { usePreferencias } from '@/pagina/estado/preferencias'
import { useProjeto } from '@/pagina/estado/projeto'
import { mostrarErro } from '@/pagina/estado/tela'

const VOZES = Object.values(VOZES_DORERAVIZOV)

/** The voice that the user has made a channel's own, unless the service no longer has it. */
function vozPadraoDoCanal(channelId: string | null): string | undefined {
  const guardada = channelId && lerGuardado(chaveVozPadraoCanal(channelId))
  return VOZES.find(({ id }) => id === guardada)?.id
}

/** Scenes that were made without a narration can have one of their subtitles, to be laid under the clips elsewhere. */
export function DublarLegendas() {
  const slug = useProjeto((projeto) => projeto.slugSalvo)
  const srt = useProjeto((projeto) => projeto.episodio?.srt)
  const titulo = useProjeto((projeto) => projeto.episodio?.titulo)
  const narrado = useProjeto((projeto) => projeto.duracaoAudioSeg !== null)
  const vozDoProjeto = useProjeto((projeto) => VOZES_DORERAVIZOV[projeto.vozDoreRavizov].id)
  const channelId = usePreferencias((preferencias) => preferencias.channelId)
  const [escolhida, setEscolhida] = useState<string>()
  const vozId = escolhida ?? vozPadraoDoCanal(channelId) ?? vozDoProjeto
  const { mutate, reset, isPending, isSuccess } = useMutation({
    mutationFn: (legendas: string) =>
      api('POST /api/exportar/audio', { corpo: { slug, srt: legendas, titulo, vozId } }),
    onError: (erro) => mostrarErro(`Erro ao gerar dublagem: ${textoDoErro(erro)}`),
  })
  const escolher = (id: string) => {
    setEscolhida(id)
    reset()
  }
  if (narrado || !slug || !srt) return null
  return (
    <div className="flex flex-wrap gap-3">
      <select
        className="campo w-auto"
        aria-label="Voz da dublagem"
        disabled={isPending}
        value={vozId}
        onChange={({ target }) => escolher(target.value)}
      >
        {VOZES.map(({ id, nome }) => (
          <option key={id} value={id}>
            🎙️ {nome}
          </option>
        ))}
      </select>
      <button type="button" className="botao min-h-11" disabled={isPending} onClick={() => mutate(srt)}>
        {isPending ? 'Gerando…' : isSuccess ? '✓ Regerar' : 'Dublar'}
      </button>
      {channelId === 'lunedra' && (
        <VozRecomendadas channelId="lunedra" disabled={isPending} onVozSelecionada={escolher} />
      )}
    </div>
  )
}
