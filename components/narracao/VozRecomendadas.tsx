import { useQuery } from '@tanstack/react-query'
import { useRef, useState } from 'react'
import { Carregando } from '@/components/ui/Carregando'
import { Dialogo } from '@/components/ui/Dialogo'
import { NotaComBotao } from '@/components/ui/NotaComBotao'
import { contar } from '@/comum/formatos'
import { chaveVozPadraoCanal } from '@/comum/vozes'
import { consultaVozesRecomendadas } from '@/pagina/api/vozes'
import { guardar, lerGuardado } from '@/pagina/estado/guardado'
import { CartaoVozRecomendada } from './CartaoVozRecomendada'

interface Props {
  /** The channel whose voice is chosen. */
  channelId: string
  /** What the voices are judged by. */
  preset?: string
  disabled?: boolean
  onVozSelecionada: (vozId: string) => void
}

const MOSTRADAS = 5

/** The premium voices that suit a channel best, each with its reasons and a sample; one becomes the channel's own. */
export function VozRecomendadas({ channelId, preset = 'LUNEDRA', disabled, onVozSelecionada }: Props) {
  const [aberto, setAberto] = useState(false)
  const [escolhida, setEscolhida] = useState(() => lerGuardado(chaveVozPadraoCanal(channelId)))
  const lista = useQuery({ ...consultaVozesRecomendadas(preset), enabled: aberto })
  const player = useRef<HTMLAudioElement>(null)
  const { descricao, avisoMetadata, textoPrevia, vozes = [], totalVozesConhecidas = 0 } = lista.data ?? {}
  const nome = vozes.find(({ id }) => id === escolhida)?.nome

  const abrir = () => {
    setEscolhida((atual) => lerGuardado(chaveVozPadraoCanal(channelId)) ?? atual) // it may have been chosen elsewhere
    setAberto(true)
  }
  const usar = (vozId: string) => {
    guardar(chaveVozPadraoCanal(channelId), vozId)
    setEscolhida(vozId)
    onVozSelecionada(vozId)
  }
  const tocar = (endereco: string) => {
    if (!player.current) return // closed meanwhile
    player.current.src = endereco
    player.current.play().catch(() => {}) // the browser may refuse; the next click plays it
  }
  return (
    <>
      <button
        type="button"
        className="botao botao-pequeno justify-self-start"
        title="Vozes recomendadas para Lunedra"
        aria-expanded={aberto}
        disabled={disabled}
        onClick={abrir}
      >
        🕯️ Recomendadas{nome && ` · ${nome}`}
      </button>
      {aberto && (
        <Dialogo
          titulo="🕯️ Recomendadas para Lunedra"
          descricao={descricao}
          largura="44rem"
          fundoFecha
          aoFechar={() => setAberto(false)}
        >
          {lista.isFetching && <Carregando>Carregando vozes…</Carregando>}
          {lista.isError && !lista.isFetching && (
            <NotaComBotao tom="erro" role="alert" rotulo="Tentar novamente" onClick={() => lista.refetch()}>
              Não foi possível carregar as vozes.
            </NotaComBotao>
          )}
          {avisoMetadata && (
            <p className="nota" data-tom="aviso">
              ⚠️ {avisoMetadata}
            </p>
          )}
          {lista.data && (
            <>
              <div className="text-sm">
                <p className="text-fraco">Texto da prévia:</p>
                <p className="text-pretty text-suave">"{textoPrevia}"</p>
              </div>
              <ul className="grid grid-cols-1 gap-2">
                {vozes.slice(0, MOSTRADAS).map((voz) => (
                  <CartaoVozRecomendada
                    key={voz.id}
                    voz={voz}
                    escolhida={voz.id === escolhida}
                    onUsar={() => usar(voz.id)}
                    onTocar={tocar}
                  />
                ))}
              </ul>
              <p className="text-fraco text-xs">
                {contar(totalVozesConhecidas, 'voz disponível', 'vozes disponíveis')} · ID salvo: UUID retornado pela
                API · Para adicionar vozes, acesse o painel DoreRavizov
              </p>
            </>
          )}
          {/* biome-ignore lint/a11y/useMediaCaption: the text of the sample stands above */}
          <audio ref={player} className="hidden" />
        </Dialogo>
      )}
    </>
  )
}
