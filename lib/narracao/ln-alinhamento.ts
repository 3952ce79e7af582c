import { existsSync } from 'node:fs'
import { readdir, writeFile } from 'node:fs/promises'
import path from 'node:path'
import type { AlinhamentoCenaLN } from '@/comum/contratos/historia-longa'
import { comoRegistro, comoTexto } from '@/comum/registro'
import { ErroApp, ehErroApp, mensagemDe } from '@/lib/base/erro-app'
import { mapearComLimite } from '@/lib/base/mapear-com-limite'
import { descartar, trocarArquivo } from '@/lib/base/pastas'
import { criarPasta } from '@/lib/base/pastas-do-pedido'
import { emFila } from '@/lib/base/processo-global'
import { executarScript } from '@/lib/base/script-python'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { nomeCenaLN } from '@/lib/storage/arquivos-do-projeto'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { duracaoDoSomMs } from './duracao-do-som'
import { trocarSom } from './guardar-narracao'
import { gerarRelatorioAlinhamento, validarAlinhamento } from './ln-relatorio'
import { acharNarracaoCompleta, anotarSons, numeroDaCena, pastaDosSons } from './ln-sons'

interface CenaAAlinhar {
  numero: number
  narracao: string
}

type Relatar = (linha: string) => void

type CenaOuvida = Omit<AlinhamentoCenaLN, 'audioPath'>

interface Saida {
  totalPalavrasTranscritas: number
  cenas: CenaOuvida[]
}

const LIMITE_MS = 600_000

function lerSaida(stdout: string): Saida {
  let saida: Saida & { erro?: string }
  try {
    saida = JSON.parse(stdout)
  } catch (erro) {
    throw new Error(
      `Saída do alinhador não é JSON válido.\nstdout: ${stdout.slice(-500)}\n${(erro as SyntaxError).message}`,
    )
  }
  if (saida.erro) throw new Error(saida.erro)
  return saida
}

/** Has the alignment script find each scene in the sound. */
async function ouvirCenas(som: string, cenas: CenaAAlinhar[], modelo: string, log?: Relatar): Promise<Saida> {
  if (!existsSync(path.join(process.cwd(), 'scripts', 'ln_align.py'))) {
    throw new Error(
      'Script de alinhamento não encontrado em scripts/ln_align.py. Verifique se o repositório está completo.',
    )
  }
  const lista = path.join(process.env.TEMP || process.env.TMP || '/tmp', `ln_cenas_${Date.now()}.json`)
  await writeFile(lista, JSON.stringify(cenas))
  const args = ['--audio', som, '--scenes-file', lista, '--model', modelo, '--device', 'cpu']
  const aoAvisar = (aviso: string) => log?.(aviso.trim())
  const { codigo, interrupcao, erro, stdout, stderr } = await executarScript(
    'ln_align.py',
    'alinhador/index.mjs',
    args,
    { limiteMs: LIMITE_MS, aoAvisar },
  ).finally(() => descartar(lista))
  if (erro?.code === 'ENOENT') {
    const falta = 'Python não encontrado. Defina PYTHON_PATH no .env.local ou instale Python.'
    throw new Error(`${falta}\n${erro.message}`, { cause: erro })
  }
  if (erro) throw erro
  if (codigo !== 0 || interrupcao) {
    throw new Error(`ln_align.py encerrou com código ${codigo}.\nstderr: ${stderr.slice(-1000)}`)
  }
  return lerSaida(stdout.toString().trim())
}

/** Cuts a scene out of the narration; its ends are softened so that they don't click. */
function cortarCena(som: string, { audioStartMs, audioEndMs }: CenaOuvida, destino: string): Promise<void> {
  const duracaoMs = audioEndMs - audioStartMs
  const suave = Math.min(0.01, duracaoMs / 4000).toFixed(3)
  const fim = Math.max(0, duracaoMs / 1000 - Number(suave)).toFixed(3)
  const filtros = `afade=t=in:st=0:d=${suave},afade=t=out:st=${fim}:d=${suave}`
  const trecho = ['-ss', (audioStartMs / 1000).toFixed(3), '-t', (duracaoMs / 1000).toFixed(3), '-i', som]
  return trocarSom(destino, (temporario) =>
    executarFfmpeg(['-y', ...trecho, '-c:a', 'libmp3lame', '-q:a', '2', '-af', filtros, temporario]),
  )
}

interface Opcoes {
  /** Called before the first sound is replaced. */
  antesDeCortar?: () => Promise<unknown>
  /** Scenes whose sound stays as it is. */
  ficam?: ReadonlySet<number>
}

/** Finds each scene in the full narration and cuts one sound for each into a folder. */
export const processarAlinhamentoLN = (
  som: string,
  cenas: CenaAAlinhar[],
  pasta: string,
  modelo = 'base',
  log?: Relatar,
  { antesDeCortar, ficam }: Opcoes = {},
): Promise<AlinhamentoCenaLN[]> =>
  emFila(`alinhamento-ln:${pasta}`, async () => {
    await criarPasta(pasta)
    log?.('Iniciando transcrição com faster-whisper...')
    const { totalPalavrasTranscritas, cenas: ouvidas } = await ouvirCenas(som, cenas, modelo, log)
    log?.(`Transcrição concluída: ${totalPalavrasTranscritas} palavras.`)
    await antesDeCortar?.()
    const prontas = await mapearComLimite(ouvidas, 4, async (cena): Promise<AlinhamentoCenaLN> => {
      const { sceneNumber: numero, audioStartMs, audioEndMs, alignmentConfidence } = cena
      const audioPath = path.join(pasta, `${nomeCenaLN(numero)}.mp3`)
      if (cena.syncStatus === 'error' || !(cena.actualNarrationDurationMs > 0)) {
        log?.(`Cena ${numero}: erro no alinhamento — ${cena.erro}`)
        return { ...cena, audioPath }
      }
      if (!ficam?.has(numero)) {
        const [de, ate] = [audioStartMs, audioEndMs].map((ms) => (ms / 1000).toFixed(2))
        log?.(`Cena ${numero}: cortando ${de}s → ${ate}s (confiança ${(alignmentConfidence * 100).toFixed(0)}%)`)
        await cortarCena(som, cena, audioPath)
      }
      const duracaoMs = (await duracaoDoSomMs(audioPath)) ?? cena.actualNarrationDurationMs
      return { ...cena, audioPath, actualNarrationDurationMs: duracaoMs, targetAnimationDurationMs: duracaoMs }
    })
    log?.(`Pipeline concluído: ${prontas.length} cenas processadas.`)
    return prontas
  })

/** The same for a project: its report is written, and each scene's sound is on record with the narration it came from. */
export async function cortarNarracaoDoProjeto(
  slug: string,
  narracao: { arquivo: string; marca: string },
  cenas: CenaAAlinhar[],
  { aCortar = cenas, modelo, log }: { aCortar?: CenaAAlinhar[]; modelo?: string; log?: Relatar } = {},
): Promise<{ alinhadas: AlinhamentoCenaLN[]; relatorio: string }> {
  const pasta = pastaProjeto(slug)
  const numeros = new Set(aCortar.map(({ numero }) => numero))
  const alinhadas = await processarAlinhamentoLN(narracao.arquivo, cenas, pastaDosSons(pasta), modelo, log, {
    // A server that is killed meanwhile leaves sounds of two narrations.
    antesDeCortar: () => anotarSons(pasta, aCortar, { narracao: null }),
    ficam: new Set(cenas.map(({ numero }) => numero).filter((numero) => !numeros.has(numero))),
  })
  const relatorio = gerarRelatorioAlinhamento(alinhadas)
  await trocarArquivo(path.join(pasta, 'alignment_report.txt'), (temporario) => writeFile(temporario, relatorio))
  await anotarSons(pasta, aCortar, { narracao: narracao.marca })
  return { alinhadas, relatorio }
}

function lerCenas(cenas: unknown): CenaAAlinhar[] {
  if (!Array.isArray(cenas) || !cenas.length) {
    throw new ErroApp(400, 'Campo obrigatório: cenas (array não vazio).')
  }
  return cenas.map(comoRegistro).map(({ numero: pedido, narracao }) => {
    const numero = numeroDaCena(pedido)
    if (!numero) throw new ErroApp(400, 'Cada cena precisa de um número inteiro positivo.')
    return { numero, narracao: String(narracao ?? '') }
  })
}

/** The sound that a request names, else the project's own; by the latter's mark it is known when there is a newer one. */
async function exigirNarracao(slug: string, pedida: string) {
  const narracao = await acharNarracaoCompleta(slug, pedida)
  if (narracao) return { ...narracao, ...(await acharNarracaoCompleta(slug)), arquivo: narracao.arquivo }
  const nomes = await readdir(pastaProjeto(slug)).catch(() => [])
  const dados = {
    mp3sEncontrados: nomes.filter((nome) => /\.mp3$/i.test(nome)),
    dica: 'Gere a narração completa antes de executar o alinhamento. O arquivo deve se chamar narracao-{narrador}.mp3 (ex: narracao-ilsa-doran.mp3).',
  }
  throw new ErroApp(404, 'Nenhum áudio de narração encontrado na pasta do projeto.', { dados })
}

export async function responderAlinhar(corpo: unknown) {
  const { slug: pedido, audioArquivo, cenas: enviadas, modeloWhisper } = comoRegistro(corpo)
  const slug = comoTexto(pedido).trim()
  if (!slug) throw new ErroApp(400, 'Campo obrigatório: slug.')
  const cenas = lerCenas(enviadas)
  try {
    const narracao = await exigirNarracao(slug, comoTexto(audioArquivo))
    const audioUsado = path.basename(narracao.arquivo)
    const modelo = comoTexto(modeloWhisper) || 'base'
    console.log(`[/api/ln/alinhar] Usando áudio: ${audioUsado} | modelo: ${modelo} | ${cenas.length} cenas`)
    const logs: string[] = []
    const log = (linha: string) => {
      console.log(`[ln_align] ${linha}`)
      logs.push(linha)
    }
    const { alinhadas, relatorio } = await cortarNarracaoDoProjeto(slug, narracao, cenas, { modelo, log })
    return { ok: true as const, audioUsado, cenas: alinhadas, relatorio, ...validarAlinhamento(alinhadas), logs }
  } catch (erro) {
    if (ehErroApp(erro)) throw erro
    const dados = { dica: 'Verifique se o faster-whisper está instalado: pip install faster-whisper' }
    throw new ErroApp(500, mensagemDe(erro) || 'Erro ao processar alinhamento.', { cause: erro, dados })
  }
}
