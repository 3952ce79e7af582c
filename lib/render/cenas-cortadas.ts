import path from 'node:path'
import { darNome, descartar } from '@/lib/base/pastas'
import type { Etapa } from './etapa'
import { escreverCenas } from './visual-master'

/** Every shot that has a clip as a file of its own, beside the film. The earlier ones stay until these are whole. */
export const cenasCortadas: Etapa = {
  avisar: (motivo) => `falha ao exportar cenas cortadas: ${motivo}`,
  async aplicar(_, { timeline, clipes, pastaExport, pastaDeTrabalho, registrar }) {
    const [emPreparo, cenasCortadasDir] = [
      path.join(pastaDeTrabalho, 'cenas_cortadas'),
      path.join(pastaExport, 'cenas_cortadas'),
    ]
    await escreverCenas(timeline, clipes, emPreparo)
    await descartar(cenasCortadasDir)
    await darNome(emPreparo, cenasCortadasDir)
    const total = timeline.shots.length
    registrar(`${clipes.size} cenas cortadas exportadas em cenas_cortadas/ (de ${total} shots no storyboard).`)
    return { relato: { cenasCortadasDir } }
  },
}
