import { useQuery } from '@tanstack/react-query'
import type { ReactNode } from 'react'
import { Desfecho, useAcao } from '@/components/ui/Desfecho'
import { PaginaDoServico } from '@/components/ui/PaginaDoServico'
import { campoChaveDoProvedor, LINKS_CHAVE_API, type PROVEDORES_CHAVE_API, type StatusChave } from '@/comum/chaves'
import { testarChave } from '@/pagina/acoes/chaves'
import { consultaChaves } from '@/pagina/api/chaves'
import { CampoDeChave } from './CampoDeChave'

function Estado({ status, assinaturaInativa }: { status: StatusChave | undefined; assinaturaInativa: boolean }) {
  if (!status) return null
  if (!status.definida) return <p className="text-fraco text-xs">não configurado</p>
  if (assinaturaInativa) return <p className="text-erro text-xs">Configurado — assinatura inativa</p>
  const origem = status.origem === 'env' ? '.env.local' : 'config'
  return (
    <p className="text-ok text-xs">
      configurado{status.preview && ` · ${status.preview}`} ({origem})
    </p>
  )
}

const TIPO_DO_TESTE = { ok: 'ok', sem_verificacao: 'info', falha: 'erro' } as const

interface Props {
  provedor: (typeof PROVEDORES_CHAVE_API)[number]
  assinaturaInativa?: boolean
  /** What only this service has to be set. */
  children?: ReactNode
}

/** One service: whether it has a key, and all that can be done with it. */
export function ChaveDoProvedor({ provedor: { id, nome, icone }, assinaturaInativa = false, children }: Props) {
  const status = useQuery(consultaChaves).data?.[id]
  const acao = useAcao()
  const link = id in LINKS_CHAVE_API ? (id as keyof typeof LINKS_CHAVE_API) : null

  const testar = async () => {
    const resultado = await testarChave(id)
    return { tipo: TIPO_DO_TESTE[resultado.status], texto: resultado.mensagem }
  }
  return (
    <li className="grid grid-cols-1 gap-x-6 gap-y-2 py-4 md:grid-cols-[236px_1fr]">
      <div className="min-w-0">
        <h3 className="font-semibold">
          {icone} {nome}
        </h3>
        <Estado status={status} assinaturaInativa={assinaturaInativa} />
      </div>
      <div className="grid min-w-0 grid-cols-1 content-start gap-2">
        {children}
        <CampoDeChave
          campo={campoChaveDoProvedor(id)}
          rotulo={`Nova chave de ${nome}`}
          dica="Nova chave..."
          acao={acao}
        >
          <button
            type="button"
            className="botao botao-quieto whitespace-nowrap"
            disabled={acao.ocupada || !status?.definida}
            onClick={() => acao.agir({ fazer: testar, falha: 'Não foi possível testar.' })}
          >
            Testar conexão
          </button>
        </CampoDeChave>
        {link && (
          <p className="text-sm">
            <PaginaDoServico servico={link} tipo="chave-api" className="elo" agir={acao.agir}>
              🔗 {LINKS_CHAVE_API[link].rotulo}
            </PaginaDoServico>{' '}
            <span className="text-fraco">{LINKS_CHAVE_API[link].explicacao}</span>
          </p>
        )}
        <Desfecho de={acao.desfecho} />
      </div>
    </li>
  )
}
