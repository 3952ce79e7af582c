import { copyFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import type { CapacidadesVoz } from '@/comum/config-narracao'
import type { PerfilNarracao } from '@/comum/vozes'
import { mensagemDe } from '@/lib/base/erro-app'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { linhaConcat } from '@/lib/ffmpeg/filtros'
import { MAX_CARACTERES_POR_BLOCO } from './azure-blocos'
import { retomarBlocos } from './blocos-narracao'
import { trocarSom } from './guardar-narracao'
import type { BlocoEmocional, PlanoEmocional } from './plano-emocional'
import type { NarrationProvider } from './provedor'

/** The blocks that one request speaks. */
export interface GrupoSintese {
  plano: PlanoEmocional
  caracteres: number
}

export interface AvisoQualidadeAudio {
  tipo: 'silencio-inesperado' | 'possivel-clipping'
  detalhe: string
}

export interface ResultadoLongoFormato {
  ok: boolean
  audioPath?: string
  caracteresEnviados: number
  mensagemErro?: string
  recursosIgnorados: string[]
  grupos: number
  avisosQualidade: AvisoQualidadeAudio[]
}

/** Packs a plan's blocks, in order, into requests of at most `maximo` characters. A longer block stands alone. */
export function agruparBlocosParaSintese(plano: PlanoEmocional, maximo: number): GrupoSintese[] {
  const grupos: { blocos: BlocoEmocional[]; caracteres: number }[] = []
  for (const bloco of plano.blocos) {
    const atual = grupos.at(-1)
    if (atual && atual.caracteres + bloco.texto.length <= maximo) {
      atual.blocos.push(bloco)
      atual.caracteres += bloco.texto.length
    } else {
      grupos.push({ blocos: [bloco], caracteres: bloco.texto.length })
    }
  }
  return grupos.map(({ blocos, caracteres }) => ({
    plano: { ...plano, blocos, textoOriginal: blocos.map(({ texto }) => texto).join(' ') },
    caracteres,
  }))
}

const NORMALIZAR = 'loudnorm=I=-18:TP=-1.5:LRA=11'
const EXAMINAR = 'silencedetect=noise=-40dB:d=2,volumedetect'
const VOLUME_DE_CLIPPING = -0.5

/** What FFmpeg's filters said of long silences and of the loudest sample. */
function lerAvisos(relato: string): AvisoQualidadeAudio[] {
  const silencios = [...relato.matchAll(/silence_duration: ([\d.]+)/g)].map(
    ([, duracao]): AvisoQualidadeAudio => ({
      tipo: 'silencio-inesperado',
      detalhe: `Silêncio de ${Number(duracao).toFixed(1)}s detectado — revisar emenda entre grupos.`,
    }),
  )
  const volume = /max_volume: (-?[\d.]+) dB/.exec(relato)?.[1]
  if (!volume || Number(volume) < VOLUME_DE_CLIPPING) return silencios
  const detalhe = `max_volume=${volume}dB — perto de 0dB, revisar normalização.`
  return [...silencios, { tipo: 'possivel-clipping', detalhe }]
}

/** Joins sounds into one of even loudness, and listens to the result in the same pass. */
async function unirNormalizado(
  arquivos: string[],
  pasta: string,
  trocar: (criar: (temporario: string) => Promise<void>) => Promise<unknown>,
): Promise<AvisoQualidadeAudio[]> {
  const lista = path.join(pasta, '_concat_lista.txt')
  await writeFile(lista, arquivos.map(linhaConcat).join('\n'))
  const entrada = ['-y', '-f', 'concat', '-safe', '0', '-i', lista]
  const filtros = ['-af', `${NORMALIZAR},aresample=48000,${EXAMINAR}`]
  const formato = ['-ar', '48000', '-ac', '1', '-c:a', 'pcm_s16le', '-f', 'wav'] // whatever the file is called
  const limiteMs = Math.max(300_000, arquivos.length * 20_000) // a group lasts some two minutes
  let relato = ''
  await trocar(async (temporario) => {
    relato = (await executarFfmpeg([...entrada, ...filtros, ...formato, temporario], { limiteMs })).stderr
  })
  return lerAvisos(relato)
}

/** Two minutes of speech take longer than a sample. */
const LIMITE_DO_GRUPO_MS = 90_000

interface PedidoLongoFormato {
  provider: NarrationProvider
  capacidades: CapacidadesVoz
  plano: PlanoEmocional
  voiceId: string
  locale: string
  destino: string
  perfil?: PerfilNarracao
  /** Keeps the spoken groups until all are joined: after a failure only what is missing or has changed is spoken. */
  dirTemp: string
  /** Has the sound made and gives it its place; for whoever keeps a record of his narrations that includes it. */
  trocar?: (
    criar: (temporario: string) => Promise<void>,
    fala: Pick<ResultadoLongoFormato, 'grupos' | 'recursosIgnorados'> & { blocos: string },
  ) => Promise<unknown>
  timeoutMs?: number
}

/** Speaks a plan of any length, request by request, into one WAV file. Every failure is told in the result. */
export async function sintetizarPlanoEmLongoFormato(pedido: PedidoLongoFormato): Promise<ResultadoLongoFormato> {
  const { provider, capacidades, plano, voiceId, locale, destino, dirTemp, timeoutMs = LIMITE_DO_GRUPO_MS } = pedido
  const { perfil = 'documental-natural', trocar = (criar) => trocarSom(destino, criar) } = pedido
  const grupos = agruparBlocosParaSintese(plano, capacidades.maxCharactersPerRequest || MAX_CARACTERES_POR_BLOCO)
  const recursosIgnorados = new Set<string>()
  let caracteresEnviados = 0
  const sintetizar = async (parte: PlanoEmocional, arquivo: string, seFalhar: string) => {
    const texto = parte.textoOriginal
    const fala = await provider.synthesize({ texto, voiceId, locale, destino: arquivo, plano: parte, timeoutMs })
    caracteresEnviados += fala.caracteresEnviados
    for (const recurso of fala.recursosIgnorados ?? []) recursosIgnorados.add(recurso)
    if (!fala.ok || !fala.audioPath) throw new Error(fala.mensagemErro || seFalhar)
    return fala.caracteresEnviados
  }

  const narrar = async (): Promise<AvisoQualidadeAudio[]> => {
    if (!grupos.length) throw new Error('Plano emocional vazio — nada para sintetizar.')
    const blocos = await retomarBlocos(dirTemp, voiceId, perfil, grupos)
    // A run that did not come to its end has sent and paid these already.
    for (const { caracteres } of blocos.prontos) caracteresEnviados += caracteres
    for (const i of blocos.faltam()) {
      const parte = grupos[i]?.plano as PlanoEmocional
      const seFalhar = `Falha ao sintetizar o grupo ${i + 1}/${grupos.length}.`
      await blocos.concluir(i, await sintetizar(parte, blocos.caminho(i), seFalhar))
    }
    const arquivos = grupos.map((_, i) => blocos.caminho(i))
    const [unico, ...outros] = arquivos as [string, ...string[]]
    const fala = { grupos: grupos.length, recursosIgnorados: [...recursosIgnorados], blocos: blocos.id }
    const unir = outros.length
      ? unirNormalizado(arquivos, blocos.pasta, (criar) => trocar(criar, fala))
      : trocar((temporario) => copyFile(unico, temporario), fala).then(() => [])
    const avisos = await unir.catch((erro) => {
      throw new Error(`Falha ao juntar os grupos de áudio: ${mensagemDe(erro)}`, { cause: erro })
    })
    await blocos.apagar()
    return avisos
  }

  const fim = await narrar().then(
    (avisosQualidade) => ({ ok: true, audioPath: destino, avisosQualidade }),
    (erro) => ({ ok: false, mensagemErro: mensagemDe(erro), avisosQualidade: [] }),
  )
  return { ...fim, caracteresEnviados, recursosIgnorados: [...recursosIgnorados], grupos: grupos.length }
}
