import { useMutation, useQuery } from '@tanstack/react-query'
import { useRef, useState } from 'react'
import { Falha } from '@/components/ui/Falha'
import { Segmentos } from '@/components/ui/Segmentos'
import type { CategoriaCusto, VozParaSelecao } from '@/comum/config-narracao'
import { ROTULOS_CATEGORIA_CUSTO } from '@/comum/rotulos-voz'
import { priorizarGratuitas } from '@/comum/vozes'
import { textoDoErro } from '@/pagina/api/cliente'
import { gerarPreviaDeVoz } from '@/pagina/api/voz-projeto'
import { consultaConfigAzure, consultaVozesAzure } from '@/pagina/api/vozes'
import { CartaoVoz } from './CartaoVoz'

interface Props {
  vozes: VozParaSelecao[]
  escolhida: string | null
  disabled: boolean
  onEscolher: (voz: VozParaSelecao) => void
}

const COM_BUSCA = 8
const chaveDe = ({ provider, voiceId }: VozParaSelecao) => `${provider}:${voiceId}`

/** The voices to choose from, each with a sample. A sample is made once. */
export function CatalogoDeVozes({ vozes, escolhida, disabled, onEscolher }: Props) {
  const { data: azure } = useQuery(consultaVozesAzure)
  const soGratuitas = useQuery(consultaConfigAzure).data?.modoF0 ?? true
  const [busca, setBusca] = useState('')
  const [categoria, setCategoria] = useState<CategoriaCusto | 'todas'>('todas')
  const player = useRef<HTMLAudioElement>(null)
  const [previas, setPrevias] = useState<Record<string, string>>({})
  const [ultima, setUltima] = useState('')
  const previa = useMutation({ mutationFn: gerarPreviaDeVoz })

  const tocar = (voz: VozParaSelecao, endereco: string) => {
    setUltima(chaveDe(voz))
    if (!player.current) return
    player.current.src = endereco
    player.current.play().catch(() => {}) // the browser may refuse; the player stands there
  }
  const ouvir = async (voz: VozParaSelecao) => {
    const pronta = previas[chaveDe(voz)]
    if (pronta) return tocar(voz, pronta)
    const endereco = await previa.mutateAsync(voz).catch(() => null)
    if (!endereco) return
    setPrevias((antes) => ({ ...antes, [chaveDe(voz)]: endereco }))
    tocar(voz, endereco)
  }

  const categorias = [...new Set(vozes.map(({ custoCategoria }) => custoCategoria))]
  const procurado = busca.trim().toLowerCase()
  const oferecidas = priorizarGratuitas(vozes, {
    avancada: ({ voiceId }) => azure?.vozes.some((voz) => voz.avancada && voz.shortName === voiceId) ?? false,
    escolhida: ({ voiceId }) => voiceId === escolhida,
    soGratuitas,
  })
  const mostradas = oferecidas.filter(
    (voz) =>
      voz.nomeAmigavel.toLowerCase().includes(procurado) && (categoria === 'todas' || voz.custoCategoria === categoria),
  )
  return (
    <div className="grid grid-cols-1 gap-3">
      {vozes.length > COM_BUSCA && (
        <input
          type="search"
          className="campo"
          placeholder="Buscar voz..."
          aria-label="Buscar voz pelo nome"
          value={busca}
          onChange={({ target }) => setBusca(target.value)}
        />
      )}
      {categorias.length > 1 && (
        <Segmentos
          rotulo="Filtrar por categoria de custo"
          opcoes={[
            { valor: 'todas' as const, rotulo: 'Todas' },
            ...categorias.map((valor) => ({ valor, rotulo: ROTULOS_CATEGORIA_CUSTO[valor]?.rotulo ?? valor })),
          ]}
          valor={categoria}
          aoEscolher={setCategoria}
        />
      )}
      <ul className="grid max-h-96 grid-cols-1 gap-3 overflow-y-auto p-0.5 md:grid-cols-2">
        {mostradas.map((voz) => (
          <CartaoVoz
            key={chaveDe(voz)}
            voz={voz}
            escolhida={voz.voiceId === escolhida}
            disabled={disabled}
            previa={
              previa.isPending && previa.variables === voz ? 'gerando' : ultima === chaveDe(voz) ? 'tocando' : null
            }
            previaDisabled={previa.isPending}
            onEscolher={() => onEscolher(voz)}
            onOuvir={() => ouvir(voz)}
          />
        ))}
      </ul>
      <Falha className="text-sm">
        {previa.error &&
          textoDoErro(
            previa.error,
            'Falha ao gerar a prévia desta voz.',
            'Sem conexão — não foi possível gerar a prévia desta voz.',
          )}
      </Falha>
      {/* biome-ignore lint/a11y/useMediaCaption: a sample of a voice has nothing to read */}
      <audio ref={player} className={ultima ? 'w-full' : 'hidden'} controls />
    </div>
  )
}
