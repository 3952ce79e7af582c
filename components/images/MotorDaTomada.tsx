import { MODOS_MOTOR_IMAGEM } from '@/comum/imagens/motores'
import { MOTORES_DO_PLANO, type MotorDoPlano } from '@/comum/imagens/plano-motor'
import { definirMotorDaImagem } from '@/pagina/acoes/imagens/motor-imagens'
import { useItemDoPlano, useMotorDoProjeto } from '@/pagina/estado/imagens-do-projeto'

const tituloDoMotor = (motor: MotorDoPlano) => MODOS_MOTOR_IMAGEM.find(({ id }) => id === motor)?.titulo

/** Which engine makes this very picture. */
export function MotorDaTomada({ chave }: { chave: string }) {
  const item = useItemDoPlano(chave)
  const { credenciais } = useMotorDoProjeto()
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
            onClick={() => definirMotorDaImagem(chave, motor)}
          >
            usar {tituloDoMotor(motor)}
          </button>
        ))}
        {propria && (
          <button
            type="button"
            className="botao botao-quieto botao-pequeno"
            onClick={() => definirMotorDaImagem(chave, null)}
          >
            voltar ao automático
          </button>
        )}
      </div>
    </div>
  )
}
