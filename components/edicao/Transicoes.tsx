import { Segmentos } from '@/components/ui/Segmentos'
import { ROTULOS_TRANSICOES, TRANSICAO_DESCRICOES, TRANSICAO_MODOS } from '@/comum/transicoes'
import { useConfigEdicao } from '@/pagina/api/edicao'

const MODOS = TRANSICAO_MODOS.map((valor) => ({
  valor,
  rotulo: ROTULOS_TRANSICOES[valor],
  dica: TRANSICAO_DESCRICOES[valor],
}))

/** How one scene passes into the next. */
export function Transicoes() {
  const { config, mudar } = useConfigEdicao('transicoes')
  return (
    <>
      <h3 className="font-semibold">🎞 Transições entre cenas</h3>
      <Segmentos
        rotulo="Transições entre cenas"
        opcoes={MODOS}
        valor={config.modo}
        aoEscolher={(modo) => mudar({ modo })}
      />
      <p className="text-pretty text-sm text-suave">{TRANSICAO_DESCRICOES[config.modo]}</p>
    </>
  )
}
