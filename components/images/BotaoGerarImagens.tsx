import { iniciarGeracaoImagens } from '@/pagina/acoes/imagens/iniciar-imagens'
import { totalTomadas } from '@/pagina/estado/derivados'
import { useEstadoImagens } from '@/pagina/estado/documentario'
import { useMotorDoProjeto, useMotorEfetivo } from '@/pagina/estado/imagens-do-projeto'
import { useProjeto } from '@/pagina/estado/projeto'
import { estaGerando, useTarefa, useTarefas } from '@/pagina/estado/tarefas'

/** Starts, or takes up again, the making of the pictures by the confirmed engines. */
export function BotaoGerarImagens({ className }: { className: string }) {
  const total = useProjeto((projeto) => totalTomadas(projeto.episodio))
  const { estadoImagens } = useEstadoImagens()
  const { escolhido } = useMotorDoProjeto()
  const motor = useMotorEfetivo()
  const correndo = useTarefa('imagens') !== undefined
  const gerando = useTarefas(estaGerando)
  const doModelo = escolhido.modo === 'openrouter' || !motor || (motor.pago && !motor.preco)
  const preco = motor?.pago ? `~$${(total * motor.preco).toFixed(2)}` : 'grátis'
  return (
    <button
      type="button"
      className={`botao ${className}`}
      disabled={correndo || gerando}
      onClick={() => iniciarGeracaoImagens()}
    >
      {estadoImagens === 'nenhuma'
        ? `🎨 Gerar imagens (${doModelo ? 'ver preço do modelo' : preco})`
        : '🎨 Continuar geração de imagens'}
    </button>
  )
}
