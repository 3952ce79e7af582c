import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { Desfecho, useAcao } from '@/components/ui/Desfecho'
import { PaginaDoServico } from '@/components/ui/PaginaDoServico'
import type { ProvedorNarracao } from '@/comum/narracao'
import { NOMES_PROVEDORES_NARRACAO } from '@/comum/rotulos-voz'
import { podeTrocarProvedor, salvarProvedorNarracao } from '@/pagina/acoes/narrador'
import { consultaChaves } from '@/pagina/api/chaves'
import { consultaNarracaoStatus } from '@/pagina/api/vozes'
import { useProjeto } from '@/pagina/estado/projeto'

const PROVEDORES = [
  { id: 'doreravizov', detalhe: 'Premium' },
  { id: 'azureSpeech', detalhe: 'API — Free F0' },
] as const

/** Who narrates: the premium service or Azure, each with whether it is ready. */
export function SeletorProvedorNarracao({ disabled }: { disabled: boolean }) {
  const ativo = useProjeto((projeto) => projeto.provedorNarracao)
  const { data: chaves } = useQuery(consultaChaves)
  const { data: status } = useQuery(consultaNarracaoStatus)
  const [pedido, setPedido] = useState(ativo)
  const { agir, ocupada, desfecho } = useAcao()
  const site = useAcao()

  const salvar = (provedor: ProvedorNarracao) => {
    setPedido(provedor)
    agir({ fazer: () => salvarProvedorNarracao(provedor), falha: 'Não foi possível salvar a configuração.' })
  }
  const escolher = async (provedor: ProvedorNarracao) => {
    if (await podeTrocarProvedor(provedor)) salvar(provedor)
  }

  return (
    <fieldset
      className="grid grid-cols-1 gap-3 md:grid-cols-2"
      aria-label="Provedor de narração"
      disabled={disabled || ocupada}
    >
      {PROVEDORES.map(({ id, detalhe }) => {
        const inativa = id === 'doreravizov' && status?.doreravizovAssinaturaInativa
        const configurado = chaves?.[id].definida
        return (
          <div
            key={id}
            className={`opcao p-0 [--cor:var(--color-ok)] ${inativa && id !== ativo ? 'ring-1 ring-erro ring-inset' : ''}`}
          >
            <button
              type="button"
              className="w-full rounded-md px-3 py-2.5 text-left"
              aria-pressed={id === ativo}
              onClick={() => escolher(id)}
            >
              <b className="block font-semibold text-texto">
                {id === ativo && '✓ '}
                {NOMES_PROVEDORES_NARRACAO[id]} <span className="font-normal text-fraco text-sm">{detalhe}</span>
              </b>
              {inativa ? (
                <span className="text-erro text-sm">● Configurado — assinatura inativa</span>
              ) : (
                // Until it is known, the line only keeps its place.
                <span className={`text-sm ${chaves ? '' : 'invisible'} ${configurado ? 'text-ok' : 'text-aviso'}`}>
                  {configurado ? '● Configurado' : '○ Não configurado'}
                </span>
              )}
            </button>
            {inativa && (
              <p className="flex flex-wrap gap-x-4 px-3 pb-2.5 text-sm">
                <PaginaDoServico servico="doreravizov" tipo="criar-conta" className="elo" agir={site.agir}>
                  Renovar assinatura
                </PaginaDoServico>
                <button type="button" className="elo" onClick={() => escolher('azureSpeech')}>
                  Escolher outra voz
                </button>
              </p>
            )}
          </div>
        )
      })}
      <div className="col-span-full flex flex-wrap items-center gap-3 empty:hidden">
        <Desfecho de={ocupada ? { tipo: 'info', texto: 'Salvando…' } : desfecho} />
        {desfecho?.tipo === 'erro' && (
          <button type="button" className="botao botao-pequeno" onClick={() => salvar(pedido)}>
            Tentar novamente
          </button>
        )}
        <Desfecho de={site.desfecho} />
      </div>
    </fieldset>
  )
}
