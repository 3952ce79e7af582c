import {
  type CampoChave,
  PROVEDOR_POR_CAMPO,
  type ProvedorTestavel,
  type ResultadoTeste,
  type StatusChaves,
} from '@/comum/chaves'
import { consultaChaves } from '@/pagina/api/chaves'
import { api } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { atualizarVozesAzure, salvarConfigAzure } from '@/pagina/api/vozes'
import { useErroRoteiro } from './erro-roteiro'
import { completarVozAzure } from './narrador'

/** Another key or region of Azure may bring other voices; the next narration needs one of them. */
const renovarVozes = () => atualizarVozesAzure().then(completarVozAzure, () => {})

/** A key changes what the server can do: whatever the page knows of it is asked anew. */
function aplicar(chaves: StatusChaves): StatusChaves {
  consultas.invalidateQueries()
  consultas.setQueryData(consultaChaves.queryKey, chaves)
  useErroRoteiro.setState({ erro: null }) // what it says of a missing or refused key may be past
  return chaves
}

export async function salvarChave(campo: CampoChave, chave: string): Promise<void> {
  aplicar((await api('POST /api/config/chaves', { corpo: { [campo]: chave.trim() } })).chaves)
  if (campo === 'azureSpeechKey') renovarVozes()
}

/** Gives `feito` once the key is gone. One of the environment is still there afterwards, and the user is told so. */
export async function removerChave(campo: CampoChave, feito: string) {
  const chaves = aplicar((await api('DELETE /api/config/chaves', { corpo: { campo } })).chaves)
  if (!chaves[PROVEDOR_POR_CAMPO[campo]].definida) return feito
  return { tipo: 'info' as const, texto: 'Esta chave vem do .env.local: é lá que ela pode ser removida.' }
}

/** Whether a stored key works; nothing is generated for it. */
export const testarChave = async (provedor: ProvedorTestavel): Promise<ResultadoTeste> =>
  (await api('POST /api/config/chaves/testar', { corpo: { provedor } })).resultado

/** Keeps the region of the user's Azure resource. Its portal writes "Brazil South", its addresses "brazilsouth". */
export async function salvarRegiaoAzure(regiao: string): Promise<void> {
  await salvarConfigAzure({ regiao: regiao.replace(/\s/g, '') })
  consultas.invalidateQueries() // without a region, a key opens no service either
  renovarVozes()
}
