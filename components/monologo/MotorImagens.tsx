import { useMutation } from '@tanstack/react-query'
import { EscolhaMotorImagens } from '@/components/images/EscolhaMotorImagens'
import { Falha } from '@/components/ui/Falha'
import { MODOS_MOTOR_IMAGEM } from '@/comum/imagens/motores'
import { confirmarMotorImagensBRV } from '@/pagina/acoes/monologo/motores'
import { mudarEscolha } from '@/pagina/estado/monologo'
import { useMotorImagensBRV } from '@/pagina/estado/monologo-motores'
import { useAVista } from './a-vista'

/** Who draws the pictures. Nothing is bought before it is confirmed. */
export function MotorImagens({ total }: { total: number }) {
  const { credenciais, escolhido, confirmado, trocando, erro } = useMotorImagensBRV()
  const confirmacao = useMutation({ mutationFn: confirmarMotorImagensBRV })
  const lugar = useAVista((credenciais && !confirmado) || trocando || erro)
  if (confirmado && !trocando) {
    const titulo = MODOS_MOTOR_IMAGEM.find(({ id }) => id === escolhido.modo)?.titulo
    return (
      <p className="flex flex-wrap items-center gap-x-3">
        <span>
          🖼️ Motor de imagens confirmado:{' '}
          <b className="font-semibold">
            {titulo}
            {escolhido.modo === 'hibrido' && ` (${escolhido.percentualAgnes}% Agnes)`}
          </b>
        </span>
        <button
          type="button"
          className="botao botao-quieto botao-pequeno"
          onClick={() => mudarEscolha('motorImagens', { trocando: true })}
        >
          Trocar motor
        </button>
      </p>
    )
  }
  return (
    <section ref={lugar} className="grid scroll-mb-6 grid-cols-1 gap-4">
      <h3 className="font-semibold">🖼️ MOTOR DE GERAÇÃO DE IMAGENS</h3>
      <EscolhaMotorImagens
        total={total}
        escolhido={escolhido}
        credenciais={credenciais}
        aoEscolher={(novo) => mudarEscolha('motorImagens', { escolhido: novo })}
      />
      <Falha>{erro}</Falha>
      <button
        type="button"
        className={`botao justify-self-start ${confirmado ? 'min-h-11' : 'botao-principal'}`}
        disabled={confirmacao.isPending}
        onClick={() => confirmacao.mutate()}
      >
        ✓ Confirmar motor de imagens
      </button>
    </section>
  )
}
