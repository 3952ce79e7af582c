import { createHash } from 'node:crypto'
import { createWriteStream } from 'node:fs'
import { chmod, copyFile, mkdir, mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { pipeline } from 'node:stream/promises'
import { z } from 'zod'
import type { RespostaDe } from '@/comum/contratos/rotas'
import { mensagemDe } from '@/lib/base/erro-app'
import { darNome, descartar } from '@/lib/base/pastas'
import { emFila } from '@/lib/base/processo-global'
import { diretorioDadosApp } from '@/lib/storage/paths'
import { nomeExecutavel, pastaDeRecursos } from './candidatos'
import { descreverFonte, lerVersaoExecutavel, localizarFfmpeg, salvarFfmpegManual } from './localizar'

const LIMITE_MS = 60_000
const TAMANHO_MAXIMO = 400 * 2 ** 20
const PROGRAMAS = ['ffmpeg', 'ffprobe'] as const

const Executavel = z.object({
  url: z.string().regex(/^(https:\/\/|http:\/\/(127\.0\.0\.1|localhost)(:\d+)?\/)/),
  sha256: z.string().regex(/^[0-9a-f]{64}$/i),
  tamanhoBytes: z.number().positive().max(TAMANHO_MAXIMO),
})

/** Names the pair that the repair installs. */
const Manifesto = z.object({ versao: z.string(), ffmpeg: Executavel, ffprobe: Executavel })

async function baixar(url: string): Promise<Response> {
  try {
    return await fetch(url, { cache: 'no-store', signal: AbortSignal.timeout(LIMITE_MS) })
  } catch (erro) {
    throw explicarQueda(erro)
  }
}

/** `fetch` names the reason of a broken connection only in the cause. */
function explicarQueda(erro: unknown): Error {
  if (erro instanceof Error && erro.name === 'TimeoutError') {
    return new Error('O download passou de 60 segundos e foi interrompido.', { cause: erro })
  }
  const causa = erro instanceof Error && erro.cause ? `: ${mensagemDe(erro.cause)}` : ''
  return new Error(`${mensagemDe(erro)}${causa}`, { cause: erro })
}

async function lerManifesto(endereco: string): Promise<z.infer<typeof Manifesto>> {
  const resposta = await baixar(endereco)
  if (!resposta.ok) throw new Error(`Manifesto de reparo indisponível (HTTP ${resposta.status}).`)
  const manifesto = Manifesto.safeParse(await resposta.json())
  if (!manifesto.success) throw new Error('Manifesto de reparo com formato inesperado.')
  return manifesto.data
}

/** Downloads a program and keeps it only when it is the announced one to the last byte, and runs. */
async function baixarExecutavel({ url, sha256, tamanhoBytes }: z.infer<typeof Executavel>, destino: string) {
  const resposta = await baixar(url)
  if (!resposta.ok || !resposta.body) throw new Error(`Download falhou (HTTP ${resposta.status}).`)
  const hash = createHash('sha256')
  let recebidos = 0
  async function* conferir(partes: AsyncIterable<Uint8Array>) {
    for await (const parte of partes) {
      recebidos += parte.length
      if (recebidos > TAMANHO_MAXIMO) {
        throw new Error('Download excedeu o tamanho máximo esperado — interrompido por segurança.')
      }
      hash.update(parte)
      yield parte
    }
  }
  await pipeline(resposta.body, conferir, createWriteStream(destino, { mode: 0o755 })).catch((erro) => {
    throw explicarQueda(erro)
  })
  if (recebidos !== tamanhoBytes) {
    throw new Error(`Download incompleto ou corrompido — esperado ${tamanhoBytes} bytes, recebido ${recebidos}.`)
  }
  if (hash.digest('hex') !== sha256.toLowerCase()) {
    throw new Error(
      'SHA-256 do arquivo baixado não confere com o manifesto — descartado por segurança, nunca instalado.',
    )
  }
}

const funciona = (programa: string) => lerVersaoExecutavel(programa).then(Boolean, () => false)

/** Puts a pair into a folder. Whatever fails, the pair that stood there stands there again, and both belong together. */
async function instalarPar(baixados: string, pasta: string): Promise<void> {
  await mkdir(pasta, { recursive: true })
  const desfazer: (() => Promise<unknown>)[] = []
  try {
    for (const programa of PROGRAMAS) {
      const alvo = path.join(pasta, nomeExecutavel(programa))
      const anterior = `${alvo}.bak`
      await rm(anterior, { force: true })
      const havia = await darNome(alvo, anterior).then(
        () => true,
        (erro) => {
          if (erro.code === 'ENOENT') return false
          throw erro
        },
      )
      desfazer.push(async () => {
        await rm(alvo, { force: true })
        if (havia) await darNome(anterior, alvo)
      })
      await copyFile(path.join(baixados, nomeExecutavel(programa)), alvo)
      await chmod(alvo, 0o755)
      if (!(await funciona(alvo))) throw new Error('Binário novo não respondeu -version no destino final.')
    }
  } catch (erro) {
    for (const passo of desfazer) await passo().catch(() => {})
    throw erro
  }
  for (const programa of PROGRAMAS) {
    await descartar(path.join(pasta, `${nomeExecutavel(programa)}.bak`))
  }
}

/** Beside the application when that folder can be written, else in the user's own data. */
async function instalar(baixados: string): Promise<'empacotado' | 'configurado-usuario'> {
  const recursos = pastaDeRecursos()
  if (recursos) {
    try {
      await instalarPar(baixados, path.join(recursos, 'bin'))
      return 'empacotado'
    } catch (erro) {
      console.warn('[ffmpeg] reparo fora da pasta do aplicativo:', erro)
    }
  }
  const pasta = path.join(diretorioDadosApp(), 'ffmpeg-reparado')
  await instalarPar(baixados, pasta)
  await salvarFfmpegManual(pasta)
  return 'configurado-usuario'
}

/** Downloads the pair that the repair address names, checks it and installs it. Until it runs, nothing is replaced. */
export const repararFfmpeg = (): Promise<RespostaDe<'POST /api/config/ffmpeg/reparar'>> =>
  emFila('reparar-ffmpeg', async () => {
    const endereco = process.env.LUMORA_FFMPEG_REPAIR_MANIFEST_URL?.trim()
    if (!endereco) throw new Error('Não foi possível reparar automaticamente.')
    const manifesto = await lerManifesto(endereco)
    const baixados = await mkdtemp(path.join(tmpdir(), 'lumora-ffmpeg-reparo-'))
    try {
      for (const programa of PROGRAMAS) {
        await baixarExecutavel(manifesto[programa], path.join(baixados, nomeExecutavel(programa)))
      }
      const testes = PROGRAMAS.map((programa) => funciona(path.join(baixados, nomeExecutavel(programa))))
      if (!(await Promise.all(testes)).every(Boolean)) {
        throw new Error('Binário baixado não passou na validação (-version) — descartado, nada foi substituído.')
      }
      const destino = await instalar(baixados)
      const atual = await localizarFfmpeg({ forcarNovaChecagem: true })
      return {
        ok: true,
        destino,
        versaoInstalada: manifesto.versao,
        ...(atual.ok && { fonteAtual: descreverFonte(atual.fonte) }),
      }
    } finally {
      await descartar(baixados)
    }
  })
