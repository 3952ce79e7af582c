import { TEXTO_DA_ESPERA } from '@/comum/animacao-agnes'
import type { EsperaDoLote } from '@/comum/contratos/hibrido'
import { formatarDuracao } from '@/comum/formatos'

const segundosAte = (iso = ''): number => Math.max(0, Math.round((Date.parse(iso) - Date.now()) / 1000)) || 0

/** Scenes that wait for the same thing stand together, with the time of the one that was ordered first. */
function descrever(motivo: EsperaDoLote['motivo'], esperas: EsperaDoLote[]): string {
  const numeros = esperas.map(({ numeroCena }) => numeroCena).join(', ')
  const cenas = `${esperas.length > 1 ? 'Cenas' : 'Cena'} ${numeros}`
  const primeira = Math.min(...esperas.map(({ desde = '' }) => Date.parse(desde) || Date.now()))
  const ha = `há ${formatarDuracao(Math.max(0, Math.round((Date.now() - primeira) / 1000)))}`
  switch (motivo) {
    case 'filmando':
      return `${cenas}: a Agnes está filmando ${ha}.`
    case 'sem-noticia':
      return `${cenas}: pedido feito ${ha}, mas o filme ainda não aparece na Agnes. Pode levar mais de 10 minutos; nada é pedido de novo.`
    default: {
      const falta = segundosAte(esperas[0]?.ate)
      return `${TEXTO_DA_ESPERA[motivo]} O próximo pedido, o da cena ${numeros}, sai ${falta ? `em ${formatarDuracao(falta)}` : 'agora'}.`
    }
  }
}

/** What the batch waits for, and for how long. */
export function EsperasDaAgnes({ esperas }: { esperas: EsperaDoLote[] }) {
  const motivos = [...new Set(esperas.map(({ motivo }) => motivo))]
  if (!motivos.length) return null
  return (
    <ul className="grid grid-cols-1 gap-1 text-sm text-suave tabular-nums" aria-label="À espera da Agnes">
      {motivos.map((motivo) => {
        const iguais = esperas.filter((espera) => espera.motivo === motivo)
        return <li key={motivo}>⏳ {descrever(motivo, iguais)}</li>
      })}
    </ul>
  )
}
