/*
 * Gives a narrated video background music and up to two sound effects while the picture is kept.
 * escolherFaixaMood and encontrarSFX look for files below assets and answer null, with a warning,
 * when there are none; misturarAudioBRV takes such paths and leaves out whatever is null. Music
 * goes under the voice first, effects are laid over that result, and with neither the video is
 * just copied.
 */
import { copyFile, readdir } from 'node:fs/promises'
import path from 'node:path'
import type { MoodBRV } from '@/comum/bravelo'
import { descartar, trocarArquivo } from '@/lib/base/pastas'
import { FORMATO_DA_MIXAGEM, mixar, trocarSom } from '@/lib/render/etapas/mixagem'
import { mixarMusica } from '@/lib/render/etapas/musica'

export interface OpcoesMixagemBRV {
  faixaMusica: string | null
  /** Seconds of the video; without one the effect stays away. */
  whooshEmSeg?: number
  impactEmSeg?: number
  caminhoWhoosh: string | null
  caminhoImpact: string | null
}

/**
 * Tells which layers went in. It is filled before the mixing starts, but a failed mix throws, so a
 * caller sees it only for a finished file.
 */
export interface ResultadoMixagemBRV {
  aplicouTrilha: boolean
  aplicouSfxWhoosh: boolean
  aplicouSfxImpact: boolean
}

const EH_SOM = /\.(mp3|wav|m4a|ogg)$/i

/** The sounds that Lumora brings along, in a folder of `assets/`. */
async function listarSons(...pasta: string[]): Promise<string[]> {
  const caminho = path.join(process.cwd(), 'assets', ...pasta)
  // A folder that can't be read counts as an empty one, so missing sounds lead to a quieter film
  // and not to an error.
  const entradas = await readdir(caminho, { withFileTypes: true }).catch(() => [])
  return entradas
    .filter((entrada) => !entrada.isDirectory() && EH_SOM.test(entrada.name))
    .map(({ name }) => path.join(caminho, name))
}

/** Any track for this mood. */
export async function escolherFaixaMood(mood: MoodBRV): Promise<string | null> {
  const faixas = await listarSons('music', mood)
  // With no tracks the index is 0 and the entry undefined, which the next check catches.
  const faixa = faixas[Math.floor(Math.random() * faixas.length)]
  if (!faixa) {
    console.warn(`[BRV][trilha] AVISO: assets/music/${mood}/ vazia ou ausente — renderizando sem trilha de fundo.`)
    return null
  }
  console.log(`[BRV][trilha] mood="${mood}" → faixa escolhida: "${path.basename(faixa)}"`)
  return faixa
}

export async function encontrarSFX(nome: string): Promise<string | null> {
  // The file's name is lowered but nome is not, so it has to be passed in lower case. If several
  // formats share the name, the first one listed wins.
  const efeito = (await listarSons('sfx')).find((arquivo) => path.parse(arquivo).name.toLowerCase() === nome)
  if (!efeito) {
    console.warn(`[BRV][sfx] AVISO: assets/sfx/${nome}.(mp3|wav|m4a|ogg) não encontrado — pulando esse SFX.`)
  }
  return efeito ?? null
}

/** At -22 dB, and much lower as soon as the voice is heard. */
const SOB_A_VOZ = {
  ...{ volumePercent: 7.943, modoMixagem: 'ducking', duckingIntensidade: 50 },
  ...{ duckingAttackMs: 5, duckingReleaseMs: 300, fadeIn: true, fadeOut: true },
}

interface Efeito {
  arquivo: string
  emSeg: number
}

/** Lays effects beside a sound, each at its own level. */
function mixarEfeitos(som: string, efeitos: Efeito[], mixagem: string): Promise<void> {
  // Effect i is read from input i + 1, as input 0 is left to the sound itself. At 2.5 s the filter
  // says adelay=2500|2500, since adelay wants a value for each channel and leaves the others
  // undelayed.
  const atrasados = efeitos.map(({ emSeg }, i) => {
    const atrasoMs = Math.round(1000 * emSeg)
    return `[${i + 1}:a]${FORMATO_DA_MIXAGEM},adelay=${atrasoMs}|${atrasoMs}[efeito${i}]`
  })
  const rotulos = efeitos.map((_, i) => `[efeito${i}]`).join('')
  // Without normalize=0 amix would turn the effects down according to how many inputs it has.
  const juntos = `${rotulos}amix=inputs=${efeitos.length}:dropout_transition=0:normalize=0[camada]`
  const entradas = efeitos.flatMap(({ arquivo }) => ['-i', arquivo])
  return mixar(som, { entradas, filtros: [...atrasados, juntos], limiterAtivado: true }, mixagem)
}

/** Gives a narrated video the music of its mood and two effects. Its picture stays as it is. */
export async function misturarAudioBRV(
  video: string,
  saida: string,
  opcoes: OpcoesMixagemBRV,
): Promise<ResultadoMixagemBRV> {
  const { faixaMusica, caminhoWhoosh, whooshEmSeg, caminhoImpact, impactEmSeg } = opcoes
  // An effect needs both its file and its moment. The moment is compared with undefined because 0,
  // the very start, is a valid one.
  const efeito = (arquivo: string | null, emSeg?: number): Efeito[] =>
    arquivo && emSeg !== undefined ? [{ arquivo, emSeg }] : []
  const [whoosh, impact] = [efeito(caminhoWhoosh, whooshEmSeg), efeito(caminhoImpact, impactEmSeg)]
  const efeitos = [...whoosh, ...impact]
  const resultado = {
    aplicouTrilha: Boolean(faixaMusica),
    aplicouSfxWhoosh: whoosh.length > 0,
    aplicouSfxImpact: impact.length > 0,
  }
  if (!faixaMusica && !efeitos.length) {
    await trocarArquivo(saida, (temporario) => copyFile(video, temporario))
    console.log(
      '[BRV][mixagem] nenhuma camada de áudio disponível (trilha/SFX ausentes) — vídeo copiado sem alteração.',
    )
    return resultado
  }
  await trocarSom(video, saida, async (som, mixagem) => {
    if (!faixaMusica) return mixarEfeitos(som, efeitos, mixagem)
    // Effects need a second pass, so the music then goes to a file in between; without them it is
    // written straight to the target.
    const comMusica = efeitos.length ? `${mixagem}-musica.wav` : mixagem
    try {
      // The limiter belongs to the last pass: it is off here when effects follow, because
      // mixarEfeitos turns it on.
      await mixarMusica(som, { ...SOB_A_VOZ, faixaPath: faixaMusica, limiterAtivado: !efeitos.length }, comMusica)
      if (efeitos.length) await mixarEfeitos(comMusica, efeitos, mixagem)
    } finally {
      // Without effects comMusica is the finished mix itself, and discarding it would throw away
      // the result.
      if (efeitos.length) await descartar(comMusica)
    }
  })
  const { aplicouTrilha, aplicouSfxWhoosh, aplicouSfxImpact } = resultado
  console.log(`[BRV][mixagem] concluída: trilha=${aplicouTrilha} whoosh=${aplicouSfxWhoosh} impact=${aplicouSfxImpact}`)
  return resultado
}
