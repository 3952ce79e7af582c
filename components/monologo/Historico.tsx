import { useQuery } from '@tanstack/react-query'
import type { EntradaHistoricoBRV } from '@/comum/contratos/bravelo'
import { formatarDataHora } from '@/comum/formatos'
import { abrirPastaLocal } from '@/pagina/acoes/abrir-pasta'
import { excluirEpisodioBRV, retomarEpisodioBRV } from '@/pagina/acoes/monologo/episodio'
import { enderecoDe } from '@/pagina/api/cliente'
import { consultaHistoricoBRV } from '@/pagina/api/monologo'

const TONS: Record<string, string> = { Finalizado: 'ok', 'Erro recuperável': 'erro' }

/** How far an episode is, or how long it has become. */
function descrever(linha: EntradaHistoricoBRV): string {
  const { papel_identificado, total_cenas } = linha
  if (linha.status === 'finalizado') {
    return `${papel_identificado} · ${total_cenas} cenas · ${Math.floor(linha.duracao_real_segundos / 60)}min`
  }
  const { totalImagensConcluidas: imagens, totalAnimacoesConcluidas: animacoes, ultimoSalvamentoEm } = linha
  return [
    papel_identificado || '—',
    imagens !== null && `${imagens}/${total_cenas} imagens`,
    animacoes !== null && `${animacoes} animações`,
    `salvo ${formatarDataHora(ultimoSalvamentoEm)}`,
  ]
    .filter(Boolean)
    .join(' · ')
}

const ICONE = 'botao botao-quieto botao-pequeno px-2'

function Acoes({ linha }: { linha: EntradaHistoricoBRV }) {
  const { slug, status } = linha
  const pasta = linha.status === 'finalizado' ? linha.pastaClipes : undefined
  return (
    <div className="flex items-center">
      {status === 'em_andamento' ? (
        <button
          type="button"
          className="botao botao-pequeno"
          title="Continuar de onde parou"
          onClick={() => retomarEpisodioBRV(slug)}
        >
          ▶️ Continuar
        </button>
      ) : pasta ? (
        <button
          type="button"
          className={ICONE}
          title="Abrir pasta dos clipes"
          aria-label="Abrir pasta dos clipes"
          onClick={() => abrirPastaLocal(pasta)}
        >
          📁
        </button>
      ) : (
        <a
          className={ICONE}
          title="Baixar ZIP"
          aria-label="Baixar ZIP"
          href={enderecoDe('GET /api/bravelo/download/<slug>', { slug })}
          download
        >
          ⬇️
        </a>
      )}
      <button
        type="button"
        className={ICONE}
        title="Excluir"
        aria-label={`Excluir ${linha.titulo}`}
        onClick={() => excluirEpisodioBRV(slug)}
      >
        🗑️
      </button>
    </div>
  )
}

function Linha({ linha }: { linha: EntradaHistoricoBRV }) {
  const { slug, titulo, badge, tipo } = linha
  const texto = (
    <>
      <b className="block truncate font-medium" title={titulo}>
        {titulo}
      </b>
      <span className="block text-fraco text-xs">{descrever(linha)}</span>
    </>
  )
  return (
    <li className="grid grid-cols-1 gap-1 border-linha border-b py-2 last:border-0">
      {tipo === 'video' ? (
        <button
          type="button"
          className="rounded-md p-2 text-left hover:bg-elevado"
          title="Clique pra voltar pro último passo salvo deste episódio"
          onClick={() => retomarEpisodioBRV(slug)}
        >
          {texto}
        </button>
      ) : (
        <div className="p-2">{texto}</div>
      )}
      <div className="flex flex-wrap items-center gap-2 px-2">
        <span className="selo mr-auto" data-tom={TONS[badge] ?? (badge.startsWith('Gerando') ? undefined : 'aviso')}>
          {badge}
        </span>
        <Acoes linha={linha} />
      </div>
    </li>
  )
}

// A script that an earlier page has asked for comes without this one.
const INTERVALO_MS = 15_000

/** The way back into an episode. */
export function Historico() {
  const { data: historico = [] } = useQuery({ ...consultaHistoricoBRV, refetchInterval: INTERVALO_MS })
  return (
    <section className="cartao grid grid-cols-1 gap-2">
      <h2 className="font-semibold text-lg">📂 Episódios anteriores</h2>
      {historico.length ? (
        <ul className="-mx-2 max-h-96 overflow-y-auto px-2">
          {historico.map((linha) => (
            <Linha key={linha.slug} linha={linha} />
          ))}
        </ul>
      ) : (
        <p className="text-sm text-suave">Nenhum episódio gerado ainda.</p>
      )}
    </section>
  )
}
