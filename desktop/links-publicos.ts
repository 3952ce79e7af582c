import type { TipoPaginaProvedor } from '@/comum/objeto-lumora'
import { CAMPO_DA_PAGINA, SERVICE_IDS, type ServiceId } from '@/comum/service-catalog'

// What the page names is never trusted: only these two closed lists lead to an address.

export const ehProvedorPublicoValido = (valor: unknown): valor is ServiceId => SERVICE_IDS.includes(valor as ServiceId)

export const ehTipoPaginaValido = (valor: unknown): valor is TipoPaginaProvedor =>
  typeof valor === 'string' && Object.hasOwn(CAMPO_DA_PAGINA, valor)
