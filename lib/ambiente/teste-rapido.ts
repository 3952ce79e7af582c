import { mkdir } from 'node:fs/promises'
import path from 'node:path'
import type { EtapaTesteRapido, ResultadoTesteRapido } from '@/comum/ambiente'
import { mensagemDe } from '@/lib/base/erro-app'
import { executar, motivoDaFalha } from '@/lib/base/executar'
import { descartar, tamanhoDoArquivo } from '@/lib/base/pastas'
import { emFila } from '@/lib/base/processo-global'
import { descreverRejeitados, localizarFfmpeg } from '@/lib/ffmpeg/localizar'
import { diretorioDadosApp } from '@/lib/storage/paths'

const LIMITES = { limiteMs: 20_000, limiteBytes: 16 * 2 ** 20 }

type Etapa = Omit<EtapaTesteRapido, 'ok'>

const CLIPE = 'clipe_teste.mp4'

/** What FFmpeg does in the test's folder, in this order; the clip is checked before it is decoded. */
const ETAPAS = {
  imagem: {
    titulo: 'Criar imagem local',
    args: '-y -f lavfi -i color=c=0x7C3AED:s=640x360 -frames:v 1 -update 1 imagem_teste.jpg',
  },
  audio: {
    titulo: 'Criar áudio local',
    args: '-y -f lavfi -i sine=frequency=440:duration=2 -c:a aac -b:a 96k audio_teste.m4a',
  },
  clipe: {
    titulo: 'Montar clipe de vídeo',
    args: `-y -loop 1 -i imagem_teste.jpg -i audio_teste.m4a -c:v libx264 -tune stillimage -preset fast -crf 20 -pix_fmt yuv420p -c:a aac -b:a 96k -t 2 -movflags +faststart -r 24 ${CLIPE}`,
  },
  validacao: { titulo: 'Validar arquivo gerado', args: null },
  decode: { titulo: 'Decodificar o vídeo por completo', args: `-v error -i ${CLIPE} -f null -` },
}

async function rodarFfmpeg(ffmpeg: string, args: string, cwd: string): Promise<void> {
  const execucao = await executar(ffmpeg, args.split(' '), { ...LIMITES, cwd })
  if (execucao.ok) return
  throw new Error(`Comando: ${ffmpeg} ${args}\n\n${execucao.stderr || motivoDaFalha('FFmpeg', execucao)}`)
}

/** The clip's length in seconds; fails when the clip is not what was asked for. */
async function validarClipe(ffprobe: string, cwd: string): Promise<number> {
  const args = `-v error -show_entries stream=codec_type,codec_name:format=duration -of default=noprint_wrappers=1 ${CLIPE}`
  const execucao = await executar(ffprobe, args.split(' '), { ...LIMITES, cwd })
  if (!execucao.ok) throw new Error(motivoDaFalha('ffprobe', execucao))
  const saida = execucao.stdout.toString()
  const video = saida.includes('codec_type=video') && saida.includes('codec_name=h264')
  const audio = saida.includes('codec_type=audio') && saida.includes('codec_name=aac')
  const duracao = /duration=([\d.]+)/.exec(saida)?.[1] ?? 'desconhecida'
  const segundos = Number.parseFloat(duracao)
  if (video && audio && segundos > 0.5 && segundos < 10) return segundos
  throw new Error(`ffprobe stdout:\n${saida}\nvideo h264: ${video}, audio aac: ${audio}, duração: ${duracao}`)
}

async function testarEm(pasta: string): Promise<ResultadoTesteRapido> {
  const etapas: EtapaTesteRapido[] = []
  const falhou = (etapa: Etapa): ResultadoTesteRapido => ({
    ok: false,
    mensagem: 'Não foi possível concluir o teste de vídeo.',
    etapas: [...etapas, { ...etapa, ok: false }],
  })

  const achado = await localizarFfmpeg()
  if (!achado.ok) {
    const detalheTecnico = descreverRejeitados(achado) || 'FFmpeg/ffprobe não encontrados.'
    return falhou({ id: 'ffmpeg-ausente', titulo: 'Componentes de vídeo', detalheTecnico })
  }

  let duracaoSegundosClipe = 0
  for (const [id, { titulo, args }] of Object.entries(ETAPAS)) {
    try {
      if (args) await rodarFfmpeg(achado.ffmpeg.caminho, args, pasta)
      else duracaoSegundosClipe = await validarClipe(achado.ffprobe.caminho, pasta)
    } catch (erro) {
      return falhou({ id, titulo, detalheTecnico: mensagemDe(erro) })
    }
    etapas.push({ id, titulo, ok: true })
  }
  return {
    ok: true,
    mensagem: 'FFmpeg e a montagem de vídeo estão funcionando nesta máquina.',
    etapas,
    tamanhoBytesClipe: await tamanhoDoArquivo(path.join(pasta, CLIPE)),
    duracaoSegundosClipe,
  }
}

/** Makes and reads a short video, to know that this computer can. It costs nothing and leaves nothing behind. */
export const executarTesteRapido = (): Promise<ResultadoTesteRapido> =>
  emFila('teste-rapido', async () => {
    const pasta = path.join(diretorioDadosApp(), '_onboarding_teste')
    await mkdir(pasta, { recursive: true })
    try {
      return await testarEm(pasta)
    } finally {
      await descartar(pasta)
    }
  })
