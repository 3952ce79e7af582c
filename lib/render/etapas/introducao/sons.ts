import { escolherFaixaTipo } from '@/lib/bibliotecas/sfx'
import { escolherFaixaClassificadaSemPasta } from '@/lib/bibliotecas/sfx-indice'
import { obterSfxTelaPretaOficial } from '@/lib/bibliotecas/sfx-tela-preta'
import { medirDuracaoAudioMs } from '@/lib/ffmpeg/duracao'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { SEM_LISTAS, validarArquivoAudio } from '@/lib/ffmpeg/sondas'
import { sfxOficialDoTipo } from '@/lib/render/etapas/sfx/oficiais'

type Procura = () => Promise<{ caminho: string } | null>

/** The first sound that can be played. Where a library can't be read, or names a file that is gone, the next is asked. */
async function primeiro(procuras: Procura[]): Promise<string | null> {
  for (const procurar of procuras) {
    const achado = await procurar().catch(() => null)
    if (achado && (await validarArquivoAudio(achado.caminho)).valido) return achado.caminho
  }
  return null
}

/** A recording of typing: the channel's own, else one of the library. */
export const acharTeclado = (doCanal: string | null = null): Promise<string | null> =>
  primeiro([
    async () => (doCanal === null ? null : { caminho: doCanal }),
    () => escolherFaixaTipo('teclado'),
    () => escolherFaixaClassificadaSemPasta('teclado'),
  ])

/** The deep sound under a cut to black. */
export const acharBoom = (): Promise<string | null> => primeiro([obterSfxTelaPretaOficial])

/** What the channel's logo appears with. */
export const acharSomDaLogo = (): Promise<string | null> =>
  primeiro([
    () => escolherFaixaTipo('whoosh'),
    () => escolherFaixaClassificadaSemPasta('whoosh'),
    () => escolherFaixaTipo('impacto'),
    () => escolherFaixaClassificadaSemPasta('impacto'),
    () => sfxOficialDoTipo('whoosh'),
    () => sfxOficialDoTipo('impacto'),
  ])

/** Cuts what can't be heard from the beginning of a sound; `audivelSeg` says how long it must be heard to begin. */
export const semSilencioInicial = (audivelSeg = 0, limiteDb = -45): string =>
  `silenceremove=start_periods=1:start_duration=${audivelSeg}:start_threshold=${limiteDb}dB:detection=peak`

export interface SomMedido {
  arquivo: string
  duracaoSeg: number
}

export const medirSom = async (arquivo: string): Promise<SomMedido> => ({
  arquivo,
  duracaoSeg: (await medirDuracaoAudioMs(arquivo)) / 1000,
})

/** A sound from its first audible moment on, else as it is; null when there is none that can be read. */
export async function aparar(som: string | null, saida: string, audivelSeg?: number): Promise<SomMedido | null> {
  if (!som) return null
  const args = ['-y', ...SEM_LISTAS, '-i', som, '-af', semSilencioInicial(audivelSeg), saida]
  return executarFfmpeg(args, { limiteMs: 60_000 })
    .then(() => medirSom(saida))
    .catch(() => medirSom(som))
    .catch(() => null)
}
