import { useQuery } from '@tanstack/react-query'
import { type FormEvent, useState } from 'react'
import { Desfecho, useAcao } from '@/components/ui/Desfecho'
import { PaginaDoServico } from '@/components/ui/PaginaDoServico'
import { campoChaveDoProvedor } from '@/comum/chaves'
import { obterGuia } from '@/comum/guias-servicos'
import { provedorChaveDoServico, type ServiceCatalogEntry, type ServiceId } from '@/comum/service-catalog'
import { removerChave, salvarChave, salvarRegiaoAzure, testarChave } from '@/pagina/acoes/chaves'
import { consultaChaves } from '@/pagina/api/chaves'
import { consultaConfigAzure } from '@/pagina/api/vozes'

const SELOS = {
  obrigatorio: { texto: 'Obrigatório', tom: 'erro' },
  recomendado: { texto: 'Recomendado', tom: 'aviso' },
  opcional: { texto: 'Opcional', tom: undefined },
} as const

const mostrar = (guia: HTMLElement | null) => guia?.scrollIntoView({ block: 'nearest', behavior: 'smooth' })

function Guia({ servico }: { servico: ServiceId }) {
  const { titulo, passos, avisoInterfaceQuandoMuda, ultimaRevisao } = obterGuia(servico)
  return (
    <section ref={mostrar} className="rounded-md bg-fundo px-4 py-3">
      <h4 className="font-medium">{titulo}</h4>
      <ol className="my-2 grid list-decimal gap-1 pl-5 text-suave">
        {passos.map((passo) => (
          <li key={passo}>{passo}</li>
        ))}
      </ol>
      <p className="text-fraco text-xs">
        {avisoInterfaceQuandoMuda} Última revisão: {ultimaRevisao}.
      </p>
    </section>
  )
}

interface Props {
  servico: ServiceCatalogEntry
  comGuia: boolean
  aoAlternarGuia: () => void
}

/** One service, from its site to a key that works. */
export function CartaoServico({ servico, comGuia, aoAlternarGuia }: Props) {
  const { id, displayName, requirement, description, costNote, requiredFields } = servico
  const provedor = provedorChaveDoServico(id)
  const campo = campoChaveDoProvedor(provedor)
  const definida = useQuery(consultaChaves).data?.[provedor].definida ?? false
  const regiaoSalva = useQuery({ ...consultaConfigAzure, enabled: id === 'azureSpeech' }).data?.regiao ?? ''
  const [chave, setChave] = useState('')
  const [regiao, setRegiao] = useState<string | null>(null)
  const { agir, ocupada, desfecho } = useAcao()
  const selo = SELOS[requirement]

  const salvar = (evento: FormEvent) => {
    evento.preventDefault()
    if (!chave.trim()) return
    const fazer = async () => {
      await salvarChave(campo, chave)
      if (regiao?.trim()) await salvarRegiaoAzure(regiao)
      setChave('')
      setRegiao(null)
      return 'Salvo.'
    }
    agir({ fazer, falha: 'Não foi possível salvar.' })
  }
  const testar = async () => {
    const { status, mensagem } = await testarChave(provedor)
    return { tipo: status === 'ok' ? ('ok' as const) : ('erro' as const), texto: mensagem }
  }
  return (
    <li className="grid grid-cols-1 gap-3 py-5">
      <div className="flex flex-wrap items-start gap-x-6 gap-y-1">
        <div className="min-w-64 flex-1">
          <h3 className="flex flex-wrap items-center gap-2 font-semibold">
            {displayName}
            <span className="selo font-normal" data-tom={selo.tom}>
              {selo.texto}
            </span>
          </h3>
          <p className="text-suave">{description}</p>
          <p className="text-fraco text-sm">{costNote}</p>
        </div>
        <p className={`text-sm ${definida ? 'text-ok' : 'text-fraco'}`}>
          {definida ? '✅ Configurado neste computador' : '○ Não configurado'}
        </p>
      </div>
      <div className="flex flex-wrap gap-2">
        <PaginaDoServico servico={id} tipo="criar-conta" className="botao botao-pequeno" agir={agir}>
          Criar conta
        </PaginaDoServico>
        <PaginaDoServico servico={id} tipo="chave-api" className="botao botao-pequeno" agir={agir}>
          Obter chave
        </PaginaDoServico>
        <button
          type="button"
          className="botao botao-quieto botao-pequeno"
          aria-expanded={comGuia}
          onClick={aoAlternarGuia}
        >
          {comGuia ? 'Ocultar como configurar' : 'Como configurar'}
        </button>
      </div>
      {comGuia && <Guia servico={id} />}
      <form className="flex flex-wrap items-start gap-2" onSubmit={salvar}>
        <div className="flex flex-1 basis-72 flex-wrap gap-2">
          {requiredFields.map(({ id: nome, label, tipo }) =>
            tipo === 'chave' ? (
              <input
                key={nome}
                type="password"
                className="campo min-w-72 flex-1"
                autoComplete="off"
                aria-label={label}
                placeholder={`Colar ${label.toLowerCase()}`}
                value={chave}
                onChange={({ target }) => setChave(target.value)}
              />
            ) : (
              <input
                key={nome}
                className="campo min-w-72 flex-1"
                autoComplete="off"
                spellCheck={false}
                aria-label={label}
                placeholder={label}
                value={regiao ?? regiaoSalva}
                onChange={({ target }) => setRegiao(target.value)}
              />
            ),
          )}
        </div>
        <button type="submit" className="botao" disabled={ocupada || !chave.trim()}>
          Colar e salvar
        </button>
        <button
          type="button"
          className="botao botao-quieto"
          disabled={ocupada || !definida}
          onClick={() =>
            agir({
              fazer: testar,
              falha: 'Não foi possível testar.',
              semConexao: 'Sem conexão — não foi possível testar.',
            })
          }
        >
          Testar conexão
        </button>
        {definida && (
          <button
            type="button"
            className="botao botao-quieto"
            disabled={ocupada}
            onClick={() => agir({ fazer: () => removerChave(campo, 'Removido.'), falha: 'Não foi possível remover.' })}
          >
            Remover
          </button>
        )}
      </form>
      <Desfecho de={desfecho} />
    </li>
  )
}
