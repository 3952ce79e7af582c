import { Segmentos } from '@/components/ui/Segmentos'
import type { ConfigNarracaoProjeto } from '@/comum/config-narracao'
import { type DirecaoEmocional, direcaoEmocional, ROTULOS_DIRECAO_EMOCIONAL } from '@/comum/rotulos-voz'

const DIRECOES = Object.entries(ROTULOS_DIRECAO_EMOCIONAL).map(([valor, { rotulo, descricao }]) => ({
  valor: valor as DirecaoEmocional,
  rotulo,
  dica: descricao,
}))

interface Props {
  /** Until they are known, the controls only keep their place. */
  settings: ConfigNarracaoProjeto | undefined
  disabled: boolean
  onSalvar: (mudanca: Partial<ConfigNarracaoProjeto>) => void
}

/** How the voice is to read: calm, serious, lively. */
export function DirecaoNarracao({ settings, disabled, onSalvar }: Props) {
  const ativa = settings?.emotionalDirectionEnabled !== false
  return (
    <div className={`grid grid-cols-1 gap-3 ${settings ? '' : 'invisible'}`}>
      <h3 className="font-medium text-sm text-suave">Direção da narração</h3>
      <Segmentos
        rotulo="Direção da narração"
        opcoes={DIRECOES}
        valor={direcaoEmocional(settings?.narrationProfile ?? null)}
        disabled={disabled || !ativa}
        aoEscolher={(narrationProfile) => onSalvar({ narrationProfile })}
      />
      <label className="flex gap-3 text-sm text-suave">
        <input
          type="checkbox"
          checked={ativa}
          disabled={disabled}
          onChange={({ target }) => onSalvar({ emotionalDirectionEnabled: target.checked })}
        />
        <span>
          Direção emocional ativa — analisa o roteiro e ajusta ritmo/pausas/ênfase automaticamente. Desligado = síntese
          direta, sem plano.
        </span>
      </label>
    </div>
  )
}
