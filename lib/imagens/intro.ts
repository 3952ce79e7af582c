import { existsSync } from 'node:fs'
import { readdir, readFile, rm, writeFile } from 'node:fs/promises'
import path from 'node:path'
import type { ImagemDaIntro, IntroEpisodio } from '@/comum/contratos/intro'
import { impressao } from '@/comum/hash'
import { resolucaoDe } from '@/comum/imagens/modelos'
import { condicoesDe } from '@/comum/imagens/oferta'
import { comoRegistro, comoTexto } from '@/comum/registro'
import type { ImagemGerada } from '@/lib/agnes/imagem'
import { ErroApp } from '@/lib/base/erro-app'
import { escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { descartar, trocarArquivo } from '@/lib/base/pastas'
import { umaSoVez } from '@/lib/base/uma-so-vez'
import { geminiJSON } from '@/lib/ia-texto/gemini'
import { readModelPreferences } from '@/lib/ia-texto/preferencias'
import { exigirPastaDaIntro, lerIntro } from '@/lib/roteiro/intro-registro'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { comprarImagem } from './comprar'
import { arquivoDasEncomendas } from './encomendas'
import { gerarImagemBuffer } from './gerar'
import { promptDeImpacto } from './intro-prompt'

const pastaDasImagens = (slug: string): string => path.join(pastaProjeto(slug), 'intro-imagens')

const comoDados = (bytes: Buffer): string => `data:image/jpeg;base64,${bytes.toString('base64')}`

const nomeDe = (index: number): string => `img-${String(index).padStart(2, '0')}.jpg`

export async function listarImagensDaIntro(slug: string): Promise<{ imagens: ImagemDaIntro[] }> {
  try {
    const pasta = pastaDasImagens(slug)
    const nomes = (await readdir(pasta)).filter((nome) => /^[^.].*\.(jpe?g|png|webp)$/i.test(nome)).sort()
    const bytes = await Promise.all(nomes.map((nome) => readFile(path.join(pasta, nome))))
    return { imagens: bytes.map((imagem, index) => ({ index, src: comoDados(imagem) })) }
  } catch {
    return { imagens: [] }
  }
}

export async function excluirImagensDaIntro(slug: string): Promise<{ ok: true }> {
  const pasta = pastaDasImagens(slug)
  for (const nome of await readdir(pasta).catch(() => [])) {
    await rm(path.join(pasta, nome), { force: true }).catch(() => {})
  }
  return { ok: true }
}

const ACABAMENTO =
  'ultra-realistic documentary photography, 16:9 cinematic, dramatic lighting, sharp focus, no text, no watermark'

/** The intro's prompts with more force; each that comes back as no text keeps its own words. */
async function reforcarPrompts(intro: IntroEpisodio): Promise<string[]> {
  const originais = intro.imagePrompts.map((prompt) => `${prompt}, ${ACABAMENTO}`)
  try {
    const novos = await geminiJSON(promptDeImpacto(intro), 0.7, 2_048, 30_000)
    if (!Array.isArray(novos) || !novos.length) return originais
    return novos.slice(0, originais.length).map((novo, i) => comoTexto(novo).trim() || (originais[i] ?? ''))
  } catch (erro) {
    console.warn('[intro/imagens] Gemini enhance falhou, usando prompts originais:', erro)
    return originais
  }
}

type MotorPago = 'together' | 'openrouter'
const ehPago = (motor: string): motor is MotorPago => motor === 'together' || motor === 'openrouter'

/**
 * How far a paid run has come. The next one goes on with the same prompts, by which its orders are known again, and makes
 * only what is missing.
 */
interface Andamento {
  feitoDe: string
  prompts: string[]
  feitas: number[]
}

async function comprar(slug: string, motor: MotorPago, intro: IntroEpisodio) {
  const { apiModel = '', tamanho } = condicoesDe(motor, undefined, await readModelPreferences())
  const resolucao = resolucaoDe(tamanho)
  const compra = {
    encomendas: arquivoDasEncomendas(slug),
    motor,
    apiModel,
    tamanho: resolucao && { largura: resolucao.width, altura: resolucao.height },
    servePaga: true,
  }
  return (prompt: string, index: number, guardar: (imagem: ImagemGerada) => Promise<void>) => {
    const feitoDe = impressao(intro.geradoEm, intro.imagePrompts[index])
    return comprarImagem({ ...compra, chave: `intro-${index}`, prompt, seed: index + 1, feitoDe }, guardar)
  }
}

async function gerar(slug: string, motor: string, intro: IntroEpisodio) {
  const pasta = pastaDasImagens(slug)
  const arquivo = path.join(pasta, 'andamento.json')
  const feitoDe = impressao(motor, intro.geradoEm, intro.imagePrompts)
  const anterior = ehPago(motor) ? await lerJsonSeguro<Andamento | null>(arquivo, null) : null
  const andamento =
    anterior?.feitoDe === feitoDe ? anterior : { feitoDe, prompts: await reforcarPrompts(intro), feitas: [] }
  const anotar = () => escreverJsonAtomico(arquivo, andamento)
  if (ehPago(motor)) await anotar()
  const desenhar = ehPago(motor)
    ? await comprar(slug, motor, intro)
    : async (prompt: string, index: number, guardar: (imagem: ImagemGerada) => Promise<void>) =>
        guardar(await gerarImagemBuffer(prompt, index + 1, motor))

  const imagens: ImagemDaIntro[] = []
  for (const [index, prompt] of andamento.prompts.entries()) {
    const destino = path.join(pasta, nomeDe(index))
    try {
      if (!andamento.feitas.includes(index) || !existsSync(destino)) {
        await desenhar(prompt, index, async ({ buffer }) => {
          await trocarArquivo(destino, (temporario) => writeFile(temporario, buffer, { flush: true }))
          andamento.feitas.push(index)
          if (ehPago(motor)) await anotar() // before its order is forgotten: nothing else tells that it is there
        })
      }
      imagens.push({ index, src: comoDados(await readFile(destino)) })
    } catch (erro) {
      console.error(`[intro/imagens] Erro na imagem ${index}:`, erro)
    }
  }
  if (imagens.length === andamento.prompts.length) await descartar(arquivo)
  return { imagens, promptsUsados: andamento.prompts }
}

/** Draws the pictures of an approved intro, one for each prompt. */
export async function gerarImagensDaIntro(slug: string, corpo: unknown) {
  const { motor: pedido, custoConfirmado } = comoRegistro(corpo)
  const motor = comoTexto(pedido) || 'pollinations'
  const intro = await lerIntro(slug)
  if (intro?.status !== 'APPROVED') throw new ErroApp(400, 'Intro não está aprovada. Gere a intro primeiro.')
  if (!intro.imagePrompts?.length) throw new ErroApp(400, 'Intro sem prompts de imagem.')
  exigirPastaDaIntro(slug)
  const nenhuma = () => new ErroApp(500, 'Nenhuma imagem foi gerada. Verifique o motor selecionado.')
  if (ehPago(motor) && custoConfirmado !== true) throw nenhuma()
  const resposta = await umaSoVez(['intro-imagens', pastaProjeto(slug), motor], () => gerar(slug, motor, intro))
  if (!resposta.imagens.length) throw nenhuma()
  return resposta
}
