import type { AlinhamentoCenaLN } from '@/comum/contratos/historia-longa'
import type { Episodio } from '@/comum/episodio'
import { impressao } from '@/comum/hash'
import { mensagemDe } from '@/lib/base/erro-app'
import { emFila, registroGlobal } from '@/lib/base/processo-global'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { cortarNarracaoDoProjeto } from './ln-alinhamento'
import { acharNarracaoCompleta, cenasACortar } from './ln-sons'

interface Falha {
  /** The narration and the scenes with which it was tried. */
  tentativa: string
  motivo: string
}

/** What could not be cut is not tried again for each scene that is exported, by the project's folder. */
const falhas = () => registroGlobal('__lumoraAlinhamentosFalhos', () => new Map<string, Falha>())

/** Why the scenes of a long story still lack the sounds that its narration holds. */
export const falhaDosSons = (slug: string): string | undefined => falhas().get(pastaProjeto(slug))?.motivo

/** Whoever looks at the project anew, or begins to export it, has a failed cut tried again. */
export const tentarSonsDeNovo = (slug: string): boolean => falhas().delete(pastaProjeto(slug))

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
    if (narracao && aCortar.length && falhas().get(pasta)?.tentativa === tentativa) return []
    falhas().delete(pasta)
    if (!narracao || !aCortar.length) return []
    console.log('[exportar] Áudio completo encontrado. Executando alinhamento automático...')
    try {
      const { alinhadas } = await cortarNarracaoDoProjeto(slug, narracao, faladas, { aCortar })
      console.log('[exportar] Alinhamento automático concluído.')
      return alinhadas
    } catch (erro) {
      const motivo = mensagemDe(erro)
      falhas().set(pasta, { tentativa, motivo })
      console.warn('[exportar] Alinhamento automático falhou:', motivo)
      return []
    }
  })
}
