import { TEXTO_DA_ESPERA } from '@/comum/animacao-agnes'
import type { EsperaDoLote } from '@/comum/contratos/hibrido'
import { formatarDuracao } from '@/comum/formatos'

const desdeOuAte = (iso: string | undefined): string =>
  formatarDuracao(Math.round(Math.abs(Date.now() - Date.parse(iso ?? '')) / 1000) || 0)

function descrever({ motivo, numeroCena, desde, ate }: EsperaDoLote): string {
  switch (motivo) {
    case 'filmando':
      return `Cena ${numeroCena}: a Agnes está filmando há ${desdeOuAte(desde)}.`
    case 'sem-noticia':
      return `Cena ${numeroCena}: pedida há ${desdeOuAte(desde)}, mas o filme ainda não aparece na Agnes. Isso pode levar mais de 10 minutos; nada é pedido de novo.`
    default: {
      const falta = Date.parse(ate ?? '') > Date.now() ? `em ${desdeOuAte(ate)}` : 'agora'
      return `${TEXTO_DA_ESPERA[motivo]} O próximo pedido, o da cena ${numeroCena}, sai ${falta}.`
    }
  }
}

/** What the batch waits for, and for how long. */
export function EsperasDaAgnes({ esperas }: { esperas: EsperaDoLote[] }) {
  if (!esperas.length) return null
  return (
    <ul className="grid grid-cols-1 gap-1 text-sm text-suave tabular-nums" aria-label="À espera da Agnes">
      {esperas.map((espera) => (
        <li key={`${espera.motivo} ${espera.numeroCena}`}>⏳ {descrever(espera)}</li>
      ))}
    </ul>
  )
}
