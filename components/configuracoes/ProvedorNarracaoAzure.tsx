import { useQuery } from '@tanstack/react-query'
import { Desfecho, useAcao } from '@/components/ui/Desfecho'
import { Segmentos } from '@/components/ui/Segmentos'
import type { ConfigAzureSpeech } from '@/comum/config-narracao'
import { consultaConfigAzure, salvarConfigAzure } from '@/pagina/api/vozes'
import { useTela } from '@/pagina/estado/tela'
import { AmostrasAzure } from './AmostrasAzure'
import { ConexaoAzure } from './ConexaoAzure'

const PROVEDORES = [
  { valor: 'doreravizov', rotulo: '🎙️ DoreRavizov — Premium' },
  { valor: 'azureSpeech', rotulo: '☁️ Microsoft Azure Speech — API' },
] as const

/** Who narrates new projects and, for Azure, all that its voices need. */
export function ProvedorNarracaoAzure() {
  const config = useQuery(consultaConfigAzure).data
  const { agir, desfecho } = useAcao()
  const procurada = useTela((tela) => tela.chaveProcurada === 'azureSpeech')

  const mudar = (mudanca: Partial<ConfigAzureSpeech>) =>
    agir({ fazer: () => salvarConfigAzure(mudanca), falha: 'Não foi possível salvar a configuração.' })
  return (
    <section className="grid grid-cols-1 gap-4 border-linha border-t py-5">
      <div className="grid gap-1">
        <h3 className="font-semibold text-lg">🎙️ Provedor de narração</h3>
        <p className="text-suave">
          Escolha qual serviço gera a voz da narração. DoreRavizov continua sendo a opção Premium por padrão.
        </p>
      </div>
      <Segmentos
        rotulo="Provedor de narração"
        opcoes={PROVEDORES}
        valor={config?.provedorNarracao ?? null}
        disabled={!config}
        aoEscolher={(provedorNarracao) => mudar({ provedorNarracao })}
      />
      <Desfecho de={desfecho} />
      {config && (config.provedorNarracao === 'azureSpeech' || procurada) && (
        <>
          <ConexaoAzure regiaoSalva={config.regiao} />
          <label className="flex gap-3">
            <input
              type="checkbox"
              checked={config.modoF0}
              onChange={({ target }) => mudar({ modoF0: target.checked })}
            />
            <span className="grid gap-0.5 text-suave">
              Priorizar vozes compatíveis com o plano gratuito F0
              <span className="text-fraco text-sm">
                Esconde vozes HD/Custom/avançadas da lista principal — nunca seleciona uma automaticamente.
              </span>
            </span>
          </label>
          <AmostrasAzure />
        </>
      )}
    </section>
  )
}
