import type { AlinhamentoCenaLN } from '@/comum/contratos/historia-longa'
import type { Episodio } from '@/comum/episodio'
import { impressao } from '@/comum/hash'
import { mensagemDe } from '@/lib/base/erro-app'
import { emFila, registroGlobal } from '@/lib/base/processo-global'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { cortarNarracaoDoProjeto } from './ln-alinhamento'
import { acharNarracaoCompleta, cenasACortar } from './ln-sons'

/** What could not be aligned is not tried again for each scene that is exported. */
const falhas = () => registroGlobal('__lumoraAlinhamentosFalhos', () => new Map<string, string>())

/**
 * Gives the scenes of a long story their sounds where the full narration holds newer ones than they have, or they have
 * none. Tells what was found of each scene when that was done now. An export goes on without them.
 */
export function garantirSonsDasCenas(slug: string, { cenas }: Episodio): Promise<AlinhamentoCenaLN[]> {
  const pasta = pastaProjeto(slug)
  return emFila(`sons-das-cenas:${pasta}`, async () => {
    const narracao = await acharNarracaoCompleta(slug)
    const faladas = cenas.map(({ numero, narracao }) => ({ numero, narracao }))
    const aCortar = narracao ? await cenasACortar(pasta, faladas, narracao.marca) : []
    const tentativa = impressao(narracao?.marca, faladas)
    if (!narracao || !aCortar.length || falhas().get(pasta) === tentativa) return []
    console.log('[exportar] Áudio completo encontrado. Executando alinhamento automático...')
    try {
      const { alinhadas } = await cortarNarracaoDoProjeto(slug, narracao, faladas, { aCortar })
      console.log('[exportar] Alinhamento automático concluído.')
      return alinhadas
    } catch (erro) {
      falhas().set(pasta, tentativa)
      console.warn('[exportar] Alinhamento automático falhou:', mensagemDe(erro))
      return []
    }
  })
}
