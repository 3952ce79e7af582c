import { useMutation, useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { Falha } from '@/components/ui/Falha'
import { escolherSlots, type SlotModelo } from '@/comum/catalogo-modelos'
import type { ModelPreferences, OfertaDeModelos } from '@/comum/contratos/roteiro'
import { formatarDataHora } from '@/comum/formatos'
import { textoDoErro } from '@/pagina/api/cliente'
import { consultaModelosPreferidos } from '@/pagina/api/imagens'
import { atualizarCatalogo, consultaCatalogo, preferirModelo } from '@/pagina/api/modelos'
import { ModelPrice } from './ModelPrice'
import { ModelSearchDialog } from './ModelSearchDialog'

const NOMES = { openrouter: 'OpenRouter', together: 'Together' }

function preferidoPara({ provider, modality }: OfertaDeModelos, preferidos: ModelPreferences | undefined) {
  if (provider === 'together') return preferidos?.togetherImage
  return modality === 'text' ? preferidos?.openrouterText : preferidos?.openrouterImage
}

/** As high as any model with its price. */
const A_CAMINHO = escolherSlots([], 'modelo').map((slot) => ({ ...slot, available: true }))

function Cartao({ slot, aoTrocar }: { slot: SlotModelo; aoTrocar: () => void }) {
  const { model, position, preferred, free, available } = slot
  return (
    <li className="grid grid-cols-1 content-start gap-0.5 rounded-md bg-elevado p-3">
      <p className="flex items-center justify-between gap-2 text-fraco text-xs">
        {preferred ? 'Preferido' : `Opção ${position}`}
        {free && (
          <span className="selo" data-tom="ok">
            GRÁTIS
          </span>
        )}
      </p>
      <b className="truncate font-semibold" title={model.name}>
        {model.name}
      </b>
      <span className="truncate text-suave text-xs" title={model.id}>
        {model.id}
      </span>
      {!free && <ModelPrice pricing={model.pricing} />}
      {!available && <p className="text-aviso text-xs">Indisponível — escolha outro modelo</p>}
      {preferred && (
        <button type="button" className="botao botao-pequeno mt-2 bg-realce" onClick={aoTrocar}>
          Trocar modelo
        </button>
      )}
    </li>
  )
}

/** Which model a service works with: the cheapest for comparison, and the preferred one, which can be changed. */
export function ModelSlots(oferta: OfertaDeModelos) {
  const { provider, modality } = oferta
  const catalogo = useQuery(consultaCatalogo(oferta))
  const preferidos = useQuery(consultaModelosPreferidos)
  const atualizar = useMutation({ mutationFn: atualizarCatalogo })
  const preferir = useMutation({ mutationFn: preferirModelo, onSuccess: () => setTrocando(false) })
  const [trocando, setTrocando] = useState(false)

  const preferido = preferidoPara(oferta, preferidos.data)
  const carregando = catalogo.isFetching || atualizar.isPending
  const falha = atualizar.error ?? catalogo.error ?? preferidos.error
  const { models, stale, warning, fetchedAt } = catalogo.data ?? {}
  const aCaminho = catalogo.isPending || preferidos.isPending
  const slots = models && preferido ? escolherSlots(models, preferido) : aCaminho ? A_CAMINHO : []
  const abrir = () => {
    preferir.reset()
    setTrocando(true)
  }
  return (
    <section className="@container grid w-full grid-cols-1 gap-3 pb-2" aria-label={`Modelos ${provider} ${modality}`}>
      <header className="flex flex-wrap items-center gap-3">
        <div className="min-w-0 flex-1">
          <h4 className="font-semibold">Modelos {NOMES[provider]}</h4>
          <p className="text-sm text-suave">3 opções econômicas + sua preferência</p>
        </div>
        <button
          type="button"
          className="botao botao-pequeno"
          disabled={carregando}
          onClick={() => atualizar.mutate(oferta)}
        >
          {carregando ? 'Atualizando…' : 'Atualizar catálogo'}
        </button>
      </header>
      {warning && (
        <p className="text-aviso text-sm">
          {warning}
          {stale && ` · Preços de ${formatarDataHora(fetchedAt)}`}
        </p>
      )}
      {!models && !carregando && <p className="text-suave">Catálogo indisponível.</p>}
      {falha && !carregando && <Falha className="text-sm">{textoDoErro(falha)}</Falha>}
      {slots.length > 0 && (
        // Until they are known, they only keep their place: below them the choice is confirmed.
        <ul className={`grid grid-cols-2 gap-2 @2xl:grid-cols-4 ${aCaminho ? 'invisible' : ''}`}>
          {slots.map((slot) => (
            <Cartao key={slot.position} slot={slot} aoTrocar={abrir} />
          ))}
        </ul>
      )}
      {trocando && models && (
        <ModelSearchDialog
          models={models}
          disabled={preferir.isPending}
          onChoose={(modelId) => preferir.mutate({ ...oferta, modelId })}
          onClose={() => setTrocando(false)}
        >
          <Falha className="text-sm">{preferir.error && textoDoErro(preferir.error)}</Falha>
        </ModelSearchDialog>
      )}
    </section>
  )
}
