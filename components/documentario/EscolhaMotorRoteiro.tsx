import { useQuery } from '@tanstack/react-query'
import { ModelSlots } from '@/components/model-catalog/ModelSlots'
import { Segmentos } from '@/components/ui/Segmentos'
import { MOTORES_ROTEIRO } from '@/comum/roteiro'
import { configurarRoteiro } from '@/pagina/acoes/erro-roteiro'
import { consultaMotoresRoteiro } from '@/pagina/api/chaves'
import { mudarPreferencias, usePreferencias } from '@/pagina/estado/preferencias'

/** Which service writes the script; only those with a key are offered. */
export function EscolhaMotorRoteiro() {
  const { data: configurados } = useQuery(consultaMotoresRoteiro)
  const motorRoteiro = usePreferencias((preferencias) => preferencias.motorRoteiro)
  const motores = MOTORES_ROTEIRO.filter(({ id }) => configurados?.[id])
  if (!configurados) return null
  if (!motores.length) {
    return (
      <p className="flex flex-wrap items-center gap-3 text-sm text-suave">
        Nenhuma IA de roteiro configurada
        <button type="button" className="botao botao-pequeno" onClick={configurarRoteiro}>
          Abrir Configurações
        </button>
      </p>
    )
  }
  return (
    <div className="flex flex-wrap items-center gap-x-3 gap-y-3">
      <span className="w-24 text-sm text-suave">IA do roteiro</span>
      <Segmentos
        rotulo="IA do roteiro"
        opcoes={motores.map(({ id, icone, rotulo, dica }) => ({ valor: id, rotulo: `${icone} ${rotulo}`, dica }))}
        valor={motorRoteiro}
        aoEscolher={(escolhido) => mudarPreferencias({ motorRoteiro: escolhido })}
      />
      {motorRoteiro === 'openrouter' && configurados.openrouter && <ModelSlots provider="openrouter" modality="text" />}
    </div>
  )
}
