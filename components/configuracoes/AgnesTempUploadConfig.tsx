import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { CampoDeEscolha } from '@/components/ui/CampoDeEscolha'
import { Desfecho, useAcao } from '@/components/ui/Desfecho'
import { NotaComBotao } from '@/components/ui/NotaComBotao'
import type { ProvedorDeUpload, TempUploadPublico } from '@/comum/upload-temporario'
import { api } from '@/pagina/api/cliente'
import { consultaUpload, guardarUpload } from '@/pagina/api/upload'

const PROVEDORES: { id: ProvedorDeUpload; rotulo: string }[] = [
  { id: 'cloudflare-r2', rotulo: 'Cloudflare R2 — recomendado' },
  { id: 'generic-http-endpoint', rotulo: 'Endpoint HTTP personalizado' },
  { id: 'none', rotulo: 'Não configurado' },
]

const VALIDADES = [
  { id: '3600', rotulo: 'URL por 1 hora' },
  { id: '5400', rotulo: 'URL por 1h30' },
  { id: '7200', rotulo: 'URL por 2 horas' },
]

type Textos = Record<'accountId' | 'bucket' | 'genericEndpoint' | 'prefix' | 'accessKeyId' | 'secretAccessKey', string>

/** The stored settings with what was typed over them. */
function useFormulario(config: TempUploadPublico) {
  const { accountId = '', bucket = '', genericEndpoint = '', prefix, provider, urlLifetimeSeconds } = config
  const [dados, setDados] = useState({
    ...{ provider, urlLifetimeSeconds, accountId, bucket, genericEndpoint, prefix },
    ...{ accessKeyId: '', secretAccessKey: '' },
  })
  const mudar = (campos: Partial<typeof dados>) => setDados({ ...dados, ...campos })
  const campo = (nome: keyof Textos, rotulo: string) => ({
    className: 'campo min-w-0',
    'aria-label': rotulo,
    value: dados[nome],
    onChange: ({ target }: { target: HTMLInputElement }) => mudar({ [nome]: target.value }),
  })
  return { dados, mudar, campo }
}

function CamposR2({ config, dados, campo }: { config: TempUploadPublico } & ReturnType<typeof useFormulario>) {
  const { accessKeyConfigured, accessKeyPreview, secretConfigured } = config.credentials
  const conta = dados.accountId.trim()
  return (
    <>
      <input {...campo('accountId', 'Account ID')} placeholder="Account ID" />
      <input {...campo('bucket', 'Bucket privado')} placeholder="Bucket privado" />
      <p className="text-fraco text-xs [overflow-wrap:anywhere]">
        Endpoint S3: {conta ? `https://${conta}.r2.cloudflarestorage.com` : 'preencha o Account ID'}
      </p>
      <input
        {...campo('accessKeyId', 'Access Key ID')}
        autoComplete="off"
        placeholder={
          accessKeyConfigured ? `Access Key salva (${accessKeyPreview}) — deixe vazio para manter` : 'Access Key ID'
        }
      />
      <input
        {...campo('secretAccessKey', 'Secret Access Key')}
        type="password"
        autoComplete="off"
        placeholder={secretConfigured ? 'Secret Access Key salva — deixe vazio para manter' : 'Secret Access Key'}
      />
    </>
  )
}

function Formulario({ config }: { config: TempUploadPublico }) {
  const formulario = useFormulario(config)
  const { dados, mudar, campo } = formulario
  const { agir, ocupada, desfecho } = useAcao()
  const rota = 'POST /api/config/agnes-upload'

  const salvar = async () => {
    // What the form does not show goes back as it was loaded.
    const { credentials: _, endpoint: __, ...guardada } = config
    const salva = await api(rota, { corpo: { ...guardada, ...dados } })
    mudar({ accessKeyId: '', secretAccessKey: '' })
    if (salva.config) guardarUpload(salva.config)
    return 'Configuração salva com os segredos protegidos.'
  }
  const testar = async () => (await api(rota, { corpo: { action: 'test' } })).mensagem
  const remover = async () => {
    await api('DELETE /api/config/agnes-upload')
    const { config: padrao } = await api('GET /api/config/agnes-upload')
    guardarUpload(padrao)
    const { provider, prefix, urlLifetimeSeconds } = padrao
    const vazio = { accountId: '', bucket: '', genericEndpoint: '', accessKeyId: '', secretAccessKey: '' }
    mudar({ ...vazio, provider, prefix, urlLifetimeSeconds })
    return 'Configuração removida.'
  }
  return (
    <>
      <CampoDeEscolha
        rotulo="Armazenamento"
        valor={dados.provider}
        opcoes={PROVEDORES}
        aoMudar={(provider) => mudar({ provider })}
      />
      {dados.provider === 'cloudflare-r2' && <CamposR2 config={config} {...formulario} />}
      {dados.provider === 'generic-http-endpoint' && (
        <input {...campo('genericEndpoint', 'Endereço de upload')} placeholder="https://exemplo.com/upload" />
      )}
      <div className="grid grid-cols-1 gap-2 sm:grid-cols-2">
        <input {...campo('prefix', 'Prefixo dos objetos')} />
        <select
          className="campo"
          aria-label="Validade da URL"
          value={VALIDADES.some(({ id }) => id === `${dados.urlLifetimeSeconds}`) ? dados.urlLifetimeSeconds : ''}
          onChange={({ target }) => mudar({ urlLifetimeSeconds: Number(target.value) })}
        >
          <option value="" hidden />
          {VALIDADES.map(({ id, rotulo }) => (
            <option key={id} value={id}>
              {rotulo}
            </option>
          ))}
        </select>
      </div>
      <div className="flex flex-wrap gap-2">
        <button
          type="button"
          className="botao botao-pequeno"
          disabled={ocupada}
          onClick={() => agir({ fazer: salvar, falha: 'Não foi possível salvar a configuração.' })}
        >
          Salvar
        </button>
        <button
          type="button"
          className="botao botao-quieto botao-pequeno"
          disabled={ocupada || dados.provider === 'none'}
          onClick={() => agir({ fazer: testar, falha: 'Não foi possível testar o armazenamento.' })}
        >
          Testar armazenamento
        </button>
        <button
          type="button"
          className="botao botao-quieto botao-pequeno"
          disabled={ocupada}
          onClick={() => agir({ fazer: remover, falha: 'Não foi possível remover a configuração.' })}
        >
          Remover configuração
        </button>
      </div>
      <Desfecho de={desfecho} />
    </>
  )
}

/** Where pictures are put so that Agnes can read them while she films. */
export function AgnesTempUploadConfig() {
  const { data: config, error, refetch } = useQuery(consultaUpload)
  return (
    <details className="secao">
      <summary>Upload temporário para animações</summary>
      <div className="grid grid-cols-1 gap-2 pb-3">
        <p className="text-sm text-suave">A Agnes precisa de uma URL temporária. O bucket permanece privado.</p>
        {config && <Formulario config={config} />}
        {!config && error && (
          <NotaComBotao tom="erro" role="alert" rotulo="Tentar novamente" onClick={() => refetch()}>
            Não foi possível ler a configuração salva.
          </NotaComBotao>
        )}
      </div>
    </details>
  )
}
