import { executarFfprobe } from '@/lib/ffmpeg/executar'
import { lerMetadados, lerPretos, lerSilencios, lerVolumes, medir, PRETO_ATE_O_FIM } from '@/lib/ffmpeg/medicoes'
import { SEM_LISTAS } from '@/lib/ffmpeg/sondas'

interface Resposta {
  streams?: { codec_type?: string; width?: number }[]
  format?: { duration?: string }
}

/** The length of a film, and whether it can be heard. */
export async function sondarReferencia(caminho: string): Promise<{ duracaoSeg: number; temSom: boolean }> {
  const pergunta = ['-v', 'error', '-show_entries', 'stream=codec_type,width:format=duration', '-of', 'json']
  try {
    const resposta = await executarFfprobe([...SEM_LISTAS, ...pergunta, caminho], { limiteMs: 20_000 })
    const { streams = [], format }: Resposta = JSON.parse(resposta)
    const duracaoSeg = Number.parseFloat(format?.duration ?? '')
    if (!(duracaoSeg > 0) || !streams.some(({ width }) => width)) throw new Error('It has no picture.')
    return { duracaoSeg, temSom: streams.some(({ codec_type }) => codec_type === 'audio') }
  } catch (cause) {
    const mensagem =
      'Não foi possível ler o vídeo (FFprobe falhou) — verifique se o arquivo existe e é um MP4/MOV válido.'
    throw new Error(mensagem, { cause })
  }
}

/** From this change of the picture on, in FFmpeg's scene score, a cut is hard. */
const CORTE_FORTE = 0.35
const CORTE_SUAVE = 0.12

export interface Pico {
  t: number
  db: number
}

const TAXA = 48_000
const AMOSTRAS_DO_QUADRO = 8192

/** The moments that stand out of the sound around them. */
function acharPicos(quadros: Pico[]): Pico[] {
  const picos: Pico[] = []
  if (quadros.length < 5) return picos
  quadros.forEach((quadro, i) => {
    const vizinhos = quadros.slice(Math.max(0, i - 4), i + 5).map(({ db }) => db)
    const mediana = vizinhos.sort((a, b) => a - b)[Math.floor(vizinhos.length / 2)] ?? 0
    if (quadro.db < mediana + 8 || quadro.db <= -35) return
    const ultimo = picos.at(-1)
    if (!ultimo || quadro.t - ultimo.t >= 0.3) picos.push(quadro)
    else if (quadro.db > ultimo.db) picos[picos.length - 1] = quadro
  })
  return picos
}

const JANELA_DE_MUSICA_SEG = 3
/** What FFmpeg's own meter says of silence. */
const SILENCIO_DB = -91
const aoMenosSilencio = (db: number) => Math.max(db, SILENCIO_DB)

/** Measures a film pass by pass, each over its first seconds. A pass that runs out of time gives what it had found. */
export function medidorDe(caminho: string, temSom: boolean) {
  let completo = true

  async function passar(segundos: number, filtros: string[]): Promise<string> {
    const { log, terminou } = await medir([...SEM_LISTAS, '-t', segundos.toFixed(2), '-i', caminho, ...filtros], 60_000)
    completo &&= terminou
    return log
  }
  const ver = (segundos: number, filtro: string) => passar(segundos, ['-an', '-vf', filtro])
  const ouvir = async (segundos: number, filtro: string) => (temSom ? passar(segundos, ['-vn', '-af', filtro]) : '')

  return {
    /** Whether every pass so far has come to its end. */
    completo: () => completo,

    async cortes(segundos: number): Promise<{ fortes: number[]; suaves: number[] }> {
      const filtro = `select='gt(scene,${CORTE_SUAVE})',metadata=print:key=lavfi.scene_score`
      const cortes = lerMetadados(await ver(segundos, filtro))
      const fortes = cortes.filter(({ valor }) => valor > CORTE_FORTE)
      return { fortes: fortes.map(({ t }) => t), suaves: cortes.map(({ t }) => t) }
    },

    /** Black for at least `minimoSeg`; of a black picture, the share `limiar` is. */
    pretos: async (segundos: number, minimoSeg: number, limiar: number) =>
      lerPretos(await ver(segundos, `${PRETO_ATE_O_FIM},blackdetect=d=${minimoSeg}:pic_th=${limiar}`)),

    silencios: async (segundos: number, minimoSeg: number) =>
      lerSilencios(await ouvir(segundos, `silencedetect=noise=-35dB:d=${minimoSeg}`)),

    volumeMedio: async (segundos: number) => lerVolumes(await ouvir(segundos, 'volumedetect')).medioDb,

    async picos(segundos: number): Promise<Pico[]> {
      const nivel = 'astats=metadata=1:reset=1,ametadata=print:key=lavfi.astats.Overall.Peak_level'
      const log = await ouvir(segundos, `aresample=${TAXA},asetnsamples=n=${AMOSTRAS_DO_QUADRO},${nivel}`)
      // Silence counts as a level too: an effect is heard best after it.
      const quadros = lerMetadados(log).map(({ t, valor }) => ({ t, db: aoMenosSilencio(valor) }))
      return acharPicos(quadros)
    },

    /** Where the sound rises and stays, as it does when music sets in. */
    async inicioDaMusica(segundos: number): Promise<number | null> {
      const nivel = 'astats=metadata=1:reset=1,ametadata=print:key=lavfi.astats.Overall.RMS_level'
      const amostras = JANELA_DE_MUSICA_SEG * TAXA
      const log = await ouvir(segundos, `aresample=${TAXA},asetnsamples=n=${amostras}:p=0,${nivel}`)
      const janelas = lerMetadados(log)
        .filter(({ t }) => t + JANELA_DE_MUSICA_SEG <= segundos)
        .map(({ t, valor }) => ({ t: Math.round(t), db: aoMenosSilencio(valor) }))
      const volumes = janelas.map(({ db }) => db).sort((a, b) => a - b)
      const mediana = volumes[Math.floor(volumes.length / 2)]
      if (mediana === undefined || janelas.length < 4) return null
      const inicio = janelas.findIndex(({ t }, i) => {
        const seguidas = janelas.slice(i, i + 3)
        return t >= 1 && seguidas.length === 3 && seguidas.every(({ db }) => db >= mediana - 2)
      })
      return janelas[inicio]?.t ?? null
    },
  }
}
