import { useState } from 'react'
import { CampoDeEscolha } from '@/components/ui/CampoDeEscolha'
import type { EventoTimelineSfx } from '@/comum/referencias'
import { ultimoComponente } from '@/comum/texto'
import { corrigirEventoSfxReferencia, useSfxDaReferencia } from '@/pagina/api/previa'
import { OuvirSom } from './OuvirSom'

const quando = ({ tSegAdaptado, tipoEvento }: EventoTimelineSfx) => `${tSegAdaptado.toFixed(1)}s · ${tipoEvento}`

const opcoesDe = ({ regraFixa, candidatos }: EventoTimelineSfx) => {
  const nome = regraFixa ? ultimoComponente(regraFixa) : (candidatos[0]?.nome ?? 'nenhum')
  return [
    { id: '', rotulo: `Automático (regra fixa: ${nome})` },
    ...candidatos.map((candidato) => ({
      id: candidato.caminho,
      rotulo: `${candidato.nome} (~${candidato.confianca}%)`,
    })),
  ]
}

/** Where a preview has the effects of its reference; each can be heard, and exchanged as an exception. */
export function SfxDaReferencia({ slug, referencia }: { slug: string; referencia: string }) {
  const eventos = useSfxDaReferencia(slug, referencia)
  const [tocando, setTocando] = useState<{ nome: string; caminho: string } | null>(null)
  if (!eventos.length) return null
  return (
    <section className="grid grid-cols-1 gap-3">
      <h3 className="font-semibold">SFX de tela preta/corte — automático (regra fixa)</h3>
      <ul className="grid max-h-48 grid-cols-1 gap-1 overflow-y-auto text-sm text-suave">
        {eventos.map((evento) => {
          const caminho = evento.arquivoEscolhido || evento.regraFixa || evento.candidatos[0]?.caminho
          const nome = caminho ? ultimoComponente(caminho) : '—'
          return (
            <li key={evento.id} className="flex items-center gap-3">
              <span className="shrink-0">{quando(evento)}</span>
              <span className="min-w-0 flex-1 truncate" title={nome}>
                {nome}
              </span>
              {caminho && (
                <button
                  type="button"
                  className="botao botao-quieto botao-pequeno"
                  aria-label={`Ouvir ${nome}`}
                  onClick={() => setTocando({ nome, caminho })}
                >
                  ▶
                </button>
              )}
            </li>
          )
        })}
      </ul>
      <OuvirSom som={tocando} />
      <details className="secao -my-2">
        <summary>Corrigir manualmente (exceção)</summary>
        <div className="grid grid-cols-1 gap-3 pb-3">
          {eventos.map((evento) => (
            <CampoDeEscolha
              key={evento.id}
              rotulo={quando(evento)}
              valor={evento.arquivoEscolhido ?? ''}
              opcoes={opcoesDe(evento)}
              aoMudar={(caminho) => corrigirEventoSfxReferencia(slug, evento.id, caminho || null)}
            />
          ))}
        </div>
      </details>
    </section>
  )
}
