import { useMutation } from '@tanstack/react-query'
import { Falha } from '@/components/ui/Falha'
import type { ModoAnimacaoBRV } from '@/comum/bravelo-animacao'
import { confirmarMotorAnimacaoBRV } from '@/pagina/acoes/monologo/motores'
import { mudarEscolha } from '@/pagina/estado/monologo'
import { useMotorAnimacaoBRV } from '@/pagina/estado/monologo-motores'
import { useAVista } from './a-vista'

const MODOS_MOTOR_ANIMACAO: { id: ModoAnimacaoBRV; icone: string; titulo: string; texto: string }[] = [
  { id: 'ffmpeg', icone: '🎬', titulo: 'FFmpeg', texto: 'Animar todas as cenas localmente (Ken Burns, sem custo).' },
  { id: 'agnes', icone: '🆓', titulo: 'Agnes', texto: 'Animar todas as cenas com Agnes Video.' },
  { id: 'hibrido', icone: '🔀', titulo: 'Híbrido', texto: 'Dividir as cenas entre Agnes Video e FFmpeg.' },
]

/** What moves the pictures: this computer, Agnes, or both. Nothing moves before it is confirmed. */
export function MotorAnimacao() {
  const { economico, cota, semAgnes, escolhido, confirmado, trocando, erro, refetch } = useMotorAnimacaoBRV()
  const confirmacao = useMutation({ mutationFn: confirmarMotorAnimacaoBRV })
  const lugar = useAVista(trocando || erro)
  if (confirmado && !trocando) {
    return (
      <p className="flex flex-wrap items-center gap-x-3">
        <span>
          🎬 Motor de animação confirmado:{' '}
          <b className="font-semibold">{MODOS_MOTOR_ANIMACAO.find(({ id }) => id === escolhido)?.titulo}</b>
        </span>
        <button type="button" className="botao botao-quieto botao-pequeno" onClick={() => refetch()}>
          Atualizar
        </button>
        <button
          type="button"
          className="botao botao-quieto botao-pequeno"
          onClick={() => mudarEscolha('motorAnimacao', { trocando: true })}
        >
          Trocar motor
        </button>
      </p>
    )
  }
  return (
    <section ref={lugar} className="grid scroll-mb-6 grid-cols-1 gap-4">
      <h3 className="font-semibold">🎬 MOTOR DE ANIMAÇÃO</h3>
      <div className="grid grid-cols-[repeat(auto-fit,minmax(190px,1fr))] gap-2">
        {MODOS_MOTOR_ANIMACAO.map(({ id, icone, titulo, texto }) => (
          <button
            key={id}
            type="button"
            className="opcao flex flex-col p-3"
            aria-pressed={id === escolhido}
            disabled={id !== 'ffmpeg' && semAgnes}
            onClick={() => mudarEscolha('motorAnimacao', { escolhido: id })}
          >
            <b className="block font-semibold text-texto">
              {icone} {titulo}
            </b>
            <span className="block text-sm">{texto}</span>
          </button>
        ))}
      </div>
      {escolhido && escolhido !== 'ffmpeg' && cota && (
        <p className="text-pretty text-sm text-suave">
          Saldo local estimado da Agnes: {cota.disponiveis.toFixed(1)}s de {cota.limite}s hoje. Cenas economicamente
          inviáveis (aproveitamento baixo, sem vizinha segura) caem para FFmpeg automaticamente — o mesmo critério do
          fluxo principal.
        </p>
      )}
      {economico && (
        <p>
          {economico.agnes} cenas Agnes · {economico.ffmpeg} cenas FFmpeg · {economico.segundosGerados.toFixed(1)}s
          Agnes estimados
        </p>
      )}
      <Falha>{erro}</Falha>
      <button
        type="button"
        className={`botao justify-self-start ${confirmado ? 'min-h-11' : 'botao-principal'}`}
        disabled={!escolhido || confirmacao.isPending}
        onClick={() => confirmacao.mutate()}
      >
        ✓ Confirmar motor de animação
      </button>
    </section>
  )
}
