import { useMutation, useQuery } from '@tanstack/react-query'
import { useEffect, useState } from 'react'
import { NotaComBotao } from '@/components/ui/NotaComBotao'
import type { EstadoProducaoHibrida } from '@/comum/contratos/hibrido'
import { itemAFazer } from '@/comum/lote-hibrido'
import { calcularOrcamentoEconomico, iniciarLoteHibrido, renovarOrcamento } from '@/pagina/acoes/lote-hibrido'
import { textoDoErro } from '@/pagina/api/cliente'
import { consultaHibrido } from '@/pagina/api/hibrido'
import {
  type EstimativaHibrida,
  estimar,
  faltaCota,
  loteInacabado,
  orcamentoVencido,
  presetDoOrcamento,
} from '@/pagina/estado/hibrido'
import { useProjeto } from '@/pagina/estado/projeto'
import { AnimarLocais } from './AnimarLocais'
import { BotaoAnimar } from './BotaoAnimar'
import { CotaInsuficiente } from './CotaInsuficiente'
import { CartaoEstimativa } from './PlanoHibrido'
import { PresetsAgnes } from './PresetsAgnes'
import { ProgressoLote } from './ProgressoLote'
import { UsoAgnes } from './UsoAgnes'

function rotuloDoLote({ progresso, workerAtivo }: EstadoProducaoHibrida, plano: EstimativaHibrida): string {
  if (!progresso || progresso.status === 'failed') {
    return `🎬 Gerar ${plano.agnes} com Agnes + ${plano.ffmpeg} locais e continuar`
  }
  if (progresso.bloqueadosAgnes > 0) return '🎬 Retomar Agnes com segurança'
  if (progresso.status === 'paused') return '🎬 Retomar lote híbrido existente'
  return workerAtivo ? '⏳ Execução automática em andamento' : '🎬 Iniciar execução automática'
}

interface Props {
  slug: string
  principal: boolean
}

function Producao({ slug, principal, estado }: Props & { estado: EstadoProducaoHibrida }) {
  const cenas = useProjeto((projeto) => projeto.episodio?.cenas)
  const [adiada, setAdiada] = useState(false)
  const [confirmado, setConfirmado] = useState(false)
  const calculo = useMutation({
    mutationFn: (calcular: () => ReturnType<typeof calcularOrcamentoEconomico>) => calcular(),
    onSuccess: () => setConfirmado(false),
  })
  const { mutate, isPending, isIdle, data } = calculo
  const inacabado = loteInacabado(estado)
  const concluido = estado.progresso?.status === 'completed'

  // The plan is reckoned with what the day has left when its project is opened.
  const vencido = isIdle && !inacabado && !concluido && orcamentoVencido(estado)
  useEffect(() => {
    if (vencido) mutate(() => renovarOrcamento(slug, estado))
  }, [vencido, mutate, slug, estado])

  const { planoEconomico, progresso, workerAtivo, cotaDoLote } = estado
  const plano = estimar(estado, cenas ?? [])
  const poucoUso =
    planoEconomico !== null && planoEconomico.percentualAproveitamento < planoEconomico.aproveitamentoMinimo
  const correndo = workerAtivo && progresso?.status !== 'paused'
  const iniciar = () => {
    setAdiada(false)
    return iniciarLoteHibrido(slug, estado, plano)
  }
  return (
    <>
      <section className="grid grid-cols-1 gap-3 rounded-md bg-elevado p-4">
        <CartaoEstimativa estado={estado} plano={plano} />
        <div>
          <details className="secao" open={!inacabado && !concluido}>
            <summary>
              📊 Uso estimado da Agnes
              {isPending && <span className="font-normal text-fraco text-sm">Calculando…</span>}
            </summary>
            <UsoAgnes
              plano={planoEconomico}
              consumo={data ?? null}
              calculando={isPending}
              confirmado={confirmado}
              aoConfirmar={setConfirmado}
              calcular={inacabado ? undefined : (forcadas) => mutate(() => calcularOrcamentoEconomico(slug, forcadas))}
            />
          </details>
          {!inacabado && !concluido && (
            <details className="secao" open>
              <summary>Presets de uso da Agnes</summary>
              <PresetsAgnes slug={slug} atual={plano} aplicado={presetDoOrcamento(estado)} />
            </details>
          )}
        </div>
      </section>
      {cotaDoLote && faltaCota(estado) && !adiada && (
        <CotaInsuficiente
          slug={slug}
          cota={cotaDoLote}
          iniciado={!estado.lote?.itens.every(itemAFazer)}
          aoAdiar={() => setAdiada(true)}
        />
      )}
      <ProgressoLote slug={slug} estado={estado} />
      {concluido ? (
        <AnimarLocais principal={principal} />
      ) : (
        <BotaoAnimar
          principal={principal}
          disabled={
            correndo || (!progresso && !planoEconomico) || (!inacabado && (isPending || (poucoUso && !confirmado)))
          }
          dica={!inacabado && poucoUso && !confirmado ? 'Confirme antes o aproveitamento abaixo do mínimo.' : undefined}
          animar={iniciar}
        >
          {rotuloDoLote(estado, plano)}
        </BotaoAnimar>
      )}
    </>
  )
}

/** Some scenes are filmed by Agnes, the others move here: the plan, the batch, and the button that leads on. */
export function ProducaoHibrida(props: Props) {
  const { data, error, refetch } = useQuery(consultaHibrido(props.slug))
  if (data) return <Producao {...props} estado={data} />
  if (!error) return <p className="text-suave">Verificando a animação híbrida...</p>
  return (
    <NotaComBotao tom="erro" role="alert" rotulo="Tentar novamente" onClick={() => refetch()}>
      {textoDoErro(error, 'Não foi possível verificar a animação híbrida.')}
    </NotaComBotao>
  )
}
