import { useQuery } from '@tanstack/react-query'
import { type FormEvent, useState } from 'react'
import { Desfecho, useAcao } from '@/components/ui/Desfecho'
import { salvarRegiaoAzure, testarChave } from '@/pagina/acoes/chaves'
import { consultaChaves } from '@/pagina/api/chaves'
import { atualizarVozesAzure } from '@/pagina/api/vozes'
import { CampoDeChave } from './CampoDeChave'

/** What is still missing before the connection can be tried. */
function avisoTesteAzure(comChave: boolean, regiaoSalva: string): string {
  if (!comChave) return 'Salve a chave do Azure Speech para habilitar o teste.'
  return regiaoSalva.trim() ? '' : 'Salve a região do recurso Azure Speech para habilitar o teste.'
}

async function testar() {
  const { status, mensagem, detalhesTecnicos } = await testarChave('azureSpeech')
  const texto = detalhesTecnicos ? `${mensagem} Detalhes técnicos: ${detalhesTecnicos}` : mensagem
  return { tipo: status === 'ok' ? ('ok' as const) : ('erro' as const), texto }
}

/** The key and the region of the user's Azure resource, and whether they work together. */
export function ConexaoAzure({ regiaoSalva }: { regiaoSalva: string }) {
  const status = useQuery(consultaChaves).data?.azureSpeech
  const [digitada, setDigitada] = useState<string | null>(null)
  const regiao = digitada ?? regiaoSalva
  const cadastro = useAcao()
  const teste = useAcao()
  const vozes = useAcao()

  const guardarRegiao = async () => {
    await salvarRegiaoAzure(regiao)
    setDigitada(null)
  }
  const salvarRegiao = (evento: FormEvent) => {
    evento.preventDefault()
    if (!regiao.trim()) return
    const fazer = async () => {
      await guardarRegiao()
      return 'Região salva.'
    }
    cadastro.agir({ fazer, falha: 'Falha ao salvar a região.' })
  }
  const atualizarVozes = async () => {
    // The server asks the saved region, the user means the one that stands in the field.
    if (digitada !== null) await guardarRegiao()
    const lista = await atualizarVozesAzure()
    return `${lista.total} vozes carregadas da API para a região "${lista.regiao}".`
  }
  const aviso = avisoTesteAzure(status?.definida ?? false, regiaoSalva)
  return (
    <div className="grid grid-cols-1 gap-3">
      <div className="grid grid-cols-1 gap-4 md:grid-cols-[3fr_2fr]">
        <div className="grid min-w-0 grid-cols-1 content-start gap-1.5">
          <p className="flex flex-wrap items-baseline justify-between gap-x-3 text-sm text-suave">
            Chave da API
            {status && (
              <span className={`text-xs ${status.definida ? 'text-ok' : 'text-fraco'}`}>
                {status.definida ? `configurada · ${status.preview ?? ''}` : 'não configurada'}
              </span>
            )}
          </p>
          <CampoDeChave
            campo="azureSpeechKey"
            rotulo="Chave da API"
            dica="Chave do recurso Azure Speech..."
            acao={cadastro}
          />
        </div>
        <form className="grid min-w-0 grid-cols-1 content-start gap-1.5" onSubmit={salvarRegiao}>
          <label className="text-sm text-suave" htmlFor="regiao-azure">
            Região do recurso
          </label>
          <div className="flex gap-2">
            <input
              id="regiao-azure"
              className="campo"
              autoComplete="off"
              spellCheck={false}
              placeholder="ex.: brazilsouth, eastus..."
              value={regiao}
              onChange={({ target }) => setDigitada(target.value)}
            />
            <button type="submit" className="botao" disabled={cadastro.ocupada || !regiao.trim()}>
              Salvar
            </button>
          </div>
        </form>
      </div>
      <Desfecho de={cadastro.desfecho} />
      <div className="flex flex-wrap items-center gap-2">
        <button
          type="button"
          className="botao"
          disabled={aviso !== '' || teste.ocupada}
          aria-busy={teste.ocupada}
          onClick={() => teste.agir({ fazer: testar, falha: 'Não foi possível testar.' })}
        >
          {teste.ocupada ? 'Testando...' : 'Testar conexão'}
        </button>
        <button
          type="button"
          className="botao"
          disabled={!status?.definida || !regiao.trim() || vozes.ocupada}
          aria-busy={vozes.ocupada}
          onClick={() => vozes.agir({ fazer: atualizarVozes, falha: 'Falha ao atualizar as vozes.' })}
        >
          {vozes.ocupada ? 'Atualizando...' : '🔄 Atualizar vozes'}
        </button>
        {aviso && <p className="text-aviso text-sm">{aviso}</p>}
      </div>
      <Desfecho de={teste.desfecho} />
      <Desfecho de={vozes.desfecho} />
    </div>
  )
}
