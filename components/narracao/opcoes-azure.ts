import { ROTULOS_PERFIS_NARRACAO } from '@/comum/rotulos-voz'
import { PERFIS_NARRACAO } from '@/comum/vozes'

// How the page names what an Azure voice offers.

export const ROTULO_GENERO: Record<string, string> = { Male: 'masculino', Female: 'feminino' }
export const PERFIS = PERFIS_NARRACAO.map((valor) => ({ valor, rotulo: ROTULOS_PERFIS_NARRACAO[valor] }))
