import { useState } from 'react'
import { CampoDeEscolha } from '@/components/ui/CampoDeEscolha'
import { contar, formatarUsd } from '@/comum/formatos'
import {
  defaultEconomicModel,
  estimarCustoImagens,
  listarModelosImagemAtivos,
  RESOLUCOES_IMAGEM,
  type ResolutionId,
} from '@/comum/imagens/modelos'
import { calcularQuantidadeImagens, RITMOS, type Ritmo } from '@/comum/imagens/ritmo'
import { confirmarCusto, resumoDoModelo } from '@/pagina/acoes/imagens/confirmar-custo'
import type { EscolhaGeracaoImagens } from '@/pagina/estado/imagens'
import type { ModeloConfirmado } from '@/pagina/estado/motor-imagens'

const MODELOS = listarModelosImagemAtivos().map(({ id, name, priceUsd, priceUnit }, i) => ({
  id,
  rotulo: `${name} ($${priceUsd}/${priceUnit === 'megapixel' ? 'MP' : 'imagem'})${i ? '' : ' — MAIS BARATO'}`,
}))
const RESOLUCOES = RESOLUCOES_IMAGEM.map(({ id, label }) => ({ id, rotulo: label }))
const LISTA_DE_RITMOS = RITMOS.map(({ id, rotulo }) => ({ id, rotulo }))

interface Props {
  durationSeconds: number
  /** How many pictures the scenes need. */
  plannedScenes: number
  /** How many of them there are not yet: no more are paid for. */
  missing: number
  /** What the project's other pictures were made with. */
  inicial?: ModeloConfirmado
  /** Making the pictures is what most users do now. */
  principal: boolean
  disabled: boolean
  onConfirmed: (escolha: EscolhaGeracaoImagens) => void
}

/** By which model, how large and how often: with what it costs, before anything is made. */
export function ImageGenerationControls(props: Props) {
  const { durationSeconds, plannedScenes, missing, inicial, principal, disabled, onConfirmed } = props
  const [modelId, setModelId] = useState(inicial?.modelId ?? defaultEconomicModel().id)
  const [resolutionId, setResolutionId] = useState<ResolutionId>(inicial?.resolutionId ?? '720p')
  const [pace, setPace] = useState<Ritmo>('auto')
  const quantity = Math.min(missing, calcularQuantidadeImagens(durationSeconds, pace, plannedScenes))
  const estimativa = estimarCustoImagens({ modelId, resolutionId, quantity })
  const { model, resolution, totalUsd } = estimativa
  const total = formatarUsd(totalUsd)

  const confirmar = async () => {
    if (await confirmarCusto(resumoDoModelo(estimativa))) {
      onConfirmed({ modelId, resolutionId, pace, quantity, totalUsd })
    }
  }
  const imagens = contar(quantity, 'imagem', 'imagens')
  return (
    <section className="grid grid-cols-1 gap-4" aria-label="Configuração de imagens">
      <CampoDeEscolha rotulo="Modelo" valor={modelId} opcoes={MODELOS} aoMudar={setModelId} />
      <CampoDeEscolha rotulo="Resolução" valor={resolutionId} opcoes={RESOLUCOES} aoMudar={setResolutionId} />
      <CampoDeEscolha rotulo="Ritmo visual" valor={pace} opcoes={LISTA_DE_RITMOS} aoMudar={setPace} />
      {quantity > 0 && (
        <>
          <div className="grid gap-1 text-sm text-suave">
            <p>Preço de referência · {model.priceSnapshotDate}</p>
            <p>
              ~{imagens} · {resolution.width}×{resolution.height}
            </p>
            <p className="text-base text-texto">
              Custo estimado <b className="font-semibold">{total}</b>
            </p>
          </div>
          <button
            type="button"
            className={`botao px-2 ${principal ? 'botao-principal' : 'min-h-11'}`}
            disabled={disabled}
            onClick={confirmar}
          >
            Gerar ~{imagens} — ~{total}
          </button>
        </>
      )}
    </section>
  )
}
