import { useMutation } from '@tanstack/react-query'
import { BarraDeAcao } from '@/components/documentario/BarraDeAcao'
import type { PersonagemBRV } from '@/comum/bravelo'
import { aprovarPersonagemBRV, sortearPersonagemBRV } from '@/pagina/acoes/monologo/historia'
import { useMonologo } from '@/pagina/estado/monologo'
import { BotaoDoPasso } from './BotaoDoPasso'

const tracosDe = (personagem: PersonagemBRV): [rotulo: string, valor: string][] => [
  ['Pele:', personagem.skinTone],
  ['Cabelo:', personagem.hair],
  ...(personagem.facialHair ? [['Rosto:', personagem.facialHair] as [string, string]] : []),
  ['Formato de rosto:', personagem.face],
  ['Acessório:', personagem.accessory || 'nenhum'],
  ['Roupa de trabalho:', personagem.workOutfit],
  ['Roupa casual:', personagem.casualOutfit],
  ['Acento visual do episódio:', personagem.paletaAcento],
]

/** Who is seen in every scene: drawn by lot until the user likes somebody. */
export function Personagem() {
  const fase = useMonologo((monologo) => monologo.fase)
  const sorteado = useMonologo((monologo) => monologo.sorteado)
  const sorteio = useMutation({ mutationFn: sortearPersonagemBRV })
  const aprovacao = useMutation({ mutationFn: aprovarPersonagemBRV })
  if (fase === 'roteiro') {
    return (
      <BotaoDoPasso fazer={() => sorteio.mutate()} fazendo={sorteio.isPending && 'Sorteando personagem...'}>
        🎭 2. Sortear Personagem (sem custo)
      </BotaoDoPasso>
    )
  }
  if (fase !== 'personagem' || !sorteado) return null
  const ocupado = sorteio.isPending || aprovacao.isPending
  return (
    <>
      <section className="grid grid-cols-1 gap-2">
        <h3 className="font-semibold">
          {sorteado.gender === 'female' ? '👩 Personagem sorteada' : '👨 Personagem sorteado'}
        </h3>
        <dl className="grid grid-cols-[auto_minmax(0,1fr)] gap-x-4 gap-y-1">
          {tracosDe(sorteado).map(([rotulo, valor]) => (
            <div key={rotulo} className="col-span-2 grid grid-cols-subgrid">
              <dt className="text-suave">{rotulo}</dt>
              <dd>{valor}</dd>
            </div>
          ))}
        </dl>
      </section>
      <BarraDeAcao className="sm:grid-cols-2">
        <button type="button" className="botao botao-principal" disabled={ocupado} onClick={() => aprovacao.mutate()}>
          ✅ Usar este personagem
        </button>
        <button type="button" className="botao min-h-11" disabled={ocupado} onClick={() => sorteio.mutate()}>
          🎲 Sortear outro
        </button>
      </BarraDeAcao>
    </>
  )
}
