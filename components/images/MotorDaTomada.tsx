import type { CredenciaisMotorImagem } from '@/comum/contratos/imagens'
import { MODOS_MOTOR_IMAGEM } from '@/comum/imagens/motores'
import { type ItemPlanoMotor, MOTORES_DO_PLANO, type MotorDoPlano } from '@/comum/imagens/plano-motor'

const tituloDoMotor = (motor: MotorDoPlano) => MODOS_MOTOR_IMAGEM.find(({ id }) => id === motor)?.titulo

interface Props {
  /** What the plan says of the picture. */
  item: ItemPlanoMotor | undefined
  credenciais?: CredenciaisMotorImagem
  /** Null: the planned engine makes it again. */
  aoEscolher: (motor: MotorDoPlano | null) => void
  /** What leads back to that one. */
  automatico?: string
}

/** Which engine makes this very picture. */
export function MotorDaTomada({ item, credenciais, aoEscolher, automatico = 'voltar ao automático' }: Props) {
  if (!item) return null
  const { overrideManual: propria, providerPlanejado } = item
  return (
    <div className="grid grid-cols-1 gap-2 text-sm">
      <p className="text-suave">
        {propria ? tituloDoMotor(propria) : `Automático — ${tituloDoMotor(providerPlanejado)}`}
      </p>
      <div className="flex flex-wrap gap-1">
        {MOTORES_DO_PLANO.map((motor) => (
          <button
            key={motor}
            type="button"
            className="botao botao-pequeno"
            disabled={motor === propria || !credenciais?.[`${motor}Configurada`]}
            onClick={() => aoEscolher(motor)}
          >
            usar {tituloDoMotor(motor)}
          </button>
        ))}
        {propria && (
          <button type="button" className="botao botao-quieto botao-pequeno" onClick={() => aoEscolher(null)}>
            {automatico}
          </button>
        )}
      </div>
    </div>
  )
}
