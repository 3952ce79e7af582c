import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { LISTA_SERVICOS, provedorChaveDoServico, type ServiceCatalogEntry } from '@/comum/service-catalog'
import { consultaChaves } from '@/pagina/api/chaves'
import { CentralServicos } from './CentralServicos'

const ehObrigatorio = ({ requirement }: ServiceCatalogEntry) => requirement === 'obrigatorio'

/** Which services have a key; null until it is known. */
export function useServicos() {
  const { data: chaves } = useQuery(consultaChaves)
  if (!chaves) return null
  const comChave = ({ id }: ServiceCatalogEntry) => chaves[provedorChaveDoServico(id)].definida
  const faltando = LISTA_SERVICOS.filter((servico) => !comChave(servico))
  return { prontos: LISTA_SERVICOS.filter(comChave), faltando, necessarios: faltando.filter(ehObrigatorio).length }
}

function Resumo({ prontos, faltando, necessarios }: NonNullable<ReturnType<typeof useServicos>>) {
  return (
    <>
      {necessarios ? (
        <p className="text-aviso text-lg">
          Falta configurar {necessarios} {necessarios === 1 ? 'serviço necessário' : 'serviços necessários'}.
        </p>
      ) : (
        <p className="text-lg text-ok">Você já possui todos os serviços necessários para criar vídeos.</p>
      )}
      <div className="grid grid-cols-1 gap-6 md:grid-cols-2">
        {prontos.length > 0 && (
          <section>
            <h3 className="mb-1 font-medium">Serviços prontos:</h3>
            <ul className="grid gap-1 text-suave">
              {prontos.map(({ id, displayName }) => (
                <li key={id}>✅ {displayName} — conectado</li>
              ))}
            </ul>
          </section>
        )}
        {faltando.length > 0 && (
          <section>
            <h3 className="mb-1 font-medium">Precisa de atenção:</h3>
            <ul className="grid gap-1 text-suave">
              {faltando.map((servico) => (
                <li key={servico.id} className={ehObrigatorio(servico) ? 'text-erro' : undefined}>
                  {ehObrigatorio(servico) ? '❌' : '○'} {servico.displayName} —{' '}
                  {servico.id === 'doreravizov' ? 'assinatura inativa (opcional)' : 'não configurado'}
                </li>
              ))}
            </ul>
          </section>
        )}
      </div>
    </>
  )
}

/** What the outside services still need, and the door to where they get it. */
export function Servicos() {
  const servicos = useServicos()
  const [naCentral, setNaCentral] = useState(false)
  return (
    <>
      {servicos ? <Resumo {...servicos} /> : <p className="text-suave">Verificando serviços...</p>}
      <button
        type="button"
        className={`botao justify-self-start ${servicos?.necessarios ? 'botao-principal' : ''}`}
        onClick={() => setNaCentral(true)}
      >
        Abrir Central de Serviços
      </button>
      {naCentral && <CentralServicos onClose={() => setNaCentral(false)} />}
    </>
  )
}
