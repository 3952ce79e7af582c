import { copyFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { baixarImagemAgnesPorUrl, gerarImagemAgnes, type ImagemGerada } from '@/lib/agnes/imagem'
import {
  enderecoHospedado,
  esquecerOrigemImagemAgnes,
  origemDaChave,
  registrarOrigemImagemAgnes,
} from '@/lib/agnes/imagens-origem'
import { trocarArquivo } from '@/lib/base/pastas'
import { emFila } from '@/lib/base/processo-global'
import { umaSoVez } from '@/lib/base/uma-so-vez'
import { caminhoDaChave, chaveBemFormada, nomeDaAnterior, nomeDaOriginal } from '@/lib/storage/arquivos-do-projeto'
import { comNumerosFixos } from '@/lib/storage/numeros-das-cenas'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { type Desfecho, desfechoDaBusca, desfechoDoEnvio } from './agnes-desfecho'
import {
  atualizarOperacao,
  exigirAtual,
  MENSAGENS,
  nomeDaExecucao,
  type OperacaoImagemAgnes,
  obterOperacaoImagemAgnes,
} from './agnes-operacoes'
import { situacaoDaTomada } from './arquivos'
import { anotarFalha } from './checkpoint-lote'
import { emJpeg, gravarImagemDaTomada, ImagemRecusada } from './gravar'
import { imagemValida, medirImagem } from './validar'

interface Opcoes {
  gerar?: typeof gerarImagemAgnes
  baixar?: typeof baixarImagemAgnesPorUrl
}

const EXTENSOES: Record<string, string> = { 'image/jpeg': 'jpg', 'image/webp': 'webp' }

/** Keeps what Agnes delivered and makes the shot's image of it. A good image gives way only to a replacement. */
async function guardarImagem(operacao: OperacaoImagemAgnes, { buffer, mime, urlPublica }: ImagemGerada) {
  const { slug, chave, tentativaLogica, substituirImagemValida } = operacao
  if (!chaveBemFormada(chave)) throw new Error('Chave de cena/tomada inválida.')
  const pasta = path.join(pastaProjeto(slug), 'agnes', 'imagens')
  const caminhoOriginal = path.join(pasta, nomeDaOriginal(chave, tentativaLogica, EXTENSOES[mime] ?? 'png'))
  await trocarArquivo(caminhoOriginal, async (temporario) => {
    await writeFile(temporario, buffer, { flush: true })
    if (!(await medirImagem(buffer))) throw new ImagemRecusada('Imagem Agnes sem dimensões válidas.')
  })

  await exigirAtual(operacao)
  const caminhoImagem = caminhoDaChave(slug, chave)
  const temImagem = await imagemValida(caminhoImagem)
  const fica = !substituirImagemValida && (await situacaoDaTomada(slug, chave)).estado === 'atual'
  if (temImagem && fica) {
    await esquecerOrigemImagemAgnes(slug, chave) // it stands for the picture that is not used
    return { caminhoOriginal, caminhoImagem }
  }
  const jpeg = await emJpeg(buffer)
  if (temImagem) await copyFile(caminhoImagem, path.join(pasta, nomeDaAnterior(chave)))
  await gravarImagemDaTomada(slug, chave, jpeg, { urlPublica, feitoDe: operacao.feitoDe })
  return { caminhoOriginal, caminhoImagem }
}

/** Writes how an operation ended. An address that leads nowhere must serve neither a recovery nor the animation. */
async function encerrarComErro(operacao: OperacaoImagemAgnes, desfecho: Desfecho): Promise<void> {
  const { slug, chave, id, urlPublica, feitoDe, tentativaLogica: tentativas } = operacao
  const perdida = desfecho.resultadoRecuperavel === false
  if (perdida && (await origemDaChave(slug, chave))?.urlPublica === urlPublica) {
    await esquecerOrigemImagemAgnes(slug, chave)
  }
  await atualizarOperacao(slug, id, desfecho)
  await anotarFalha(slug, { chave, feitoDe, motivo: desfecho.mensagem, tentativas }, 'agnes').catch(() => {})
}

function relatar(operacao: OperacaoImagemAgnes, evento: string, dados: Record<string, unknown>) {
  const pares = Object.entries({ operationId: operacao.id, ...dados }).map(([nome, valor]) => `${nome}=${valor}`)
  console.log(`[agnes-imagem] ${evento} slug=${operacao.slug} chave=${operacao.chave} ${pares.join(' ')}`)
}

async function executar(slug: string, id: string, { gerar = gerarImagemAgnes }: Opcoes): Promise<void> {
  const mudar = (mudanca: Partial<OperacaoImagemAgnes>) => atualizarOperacao(slug, id, mudanca)
  const preparada = await obterOperacaoImagemAgnes(slug, id)
  if (preparada?.status !== 'aguardando' || preparada.iniciadaEm) return

  const inicio = new Date()
  const duracaoMs = () => Date.now() - inicio.getTime()
  let operacao = await mudar({
    status: 'enviando',
    iniciadaEm: inicio.toISOString(),
    submissoesExternas: preparada.submissoesExternas + 1,
    mensagem: MENSAGENS.gerando,
  })
  relatar(operacao, 'submissao_iniciada', { tentativa: operacao.tentativaLogica })

  const aoUrlPublica = async (url: string) => {
    const urlPublica = enderecoHospedado(url)
    await exigirAtual(operacao)
    if (!urlPublica) return // it can be fetched now, but not asked for later
    await registrarOrigemImagemAgnes(slug, operacao.chave, urlPublica)
    operacao = await mudar({
      status: 'processando',
      urlPublica,
      resultadoRecuperavel: true,
      mensagem: MENSAGENS.salvando,
    })
    relatar(operacao, 'transicao_estado', { estado: 'processando', duracaoMs: duracaoMs() })
    relatar(operacao, 'download_iniciado', {})
  }

  try {
    await exigirAtual(operacao)
    const { prompt, seed, largura, altura } = operacao
    const imagem = await gerar(prompt, seed, undefined, { largura, altura }, { retries: 0, aoUrlPublica })
    const urlPublica = (imagem.urlPublica && enderecoHospedado(imagem.urlPublica)) || operacao.urlPublica
    const caminhos = await guardarImagem(operacao, { ...imagem, urlPublica })
    relatar(operacao, 'checkpoint_validado', {})
    await mudar({
      ...caminhos,
      status: 'concluida',
      urlPublica,
      resultadoRecuperavel: Boolean(urlPublica),
      concluidaEm: new Date().toISOString(),
      mensagem: MENSAGENS.concluida,
      codigoErro: undefined,
    })
    relatar(operacao, 'concluida', { duracaoMs: duracaoMs() })
  } catch (erro) {
    const desfecho = operacao.urlPublica ? desfechoDaBusca(erro, operacao.copiasRuins) : desfechoDoEnvio(erro)
    await encerrarComErro(operacao, desfecho)
    const { status: estado, codigoErro = 'n/a' } = desfecho
    relatar(operacao, 'finalizada_com_erro', { estado, codigoErro, duracaoMs: duracaoMs() })
  }
}

/** Runs a prepared operation; those of one project run one after another. It never fails: the outcome is its state. */
export const enfileirarExecucaoImagemAgnes = (slug: string, id: string, opcoes: Opcoes = {}): Promise<void> =>
  comNumerosFixos(slug, () =>
    umaSoVez(nomeDaExecucao(slug, id), () =>
      emFila(`agnes-imagens:${pastaProjeto(slug)}`, () => executar(slug, id, opcoes)),
    ),
  )

async function verificar(slug: string, id: string, { baixar = baixarImagemAgnesPorUrl }: Opcoes): Promise<void> {
  const mudar = (mudanca: Partial<OperacaoImagemAgnes>) => atualizarOperacao(slug, id, mudanca)
  const achada = await obterOperacaoImagemAgnes(slug, id)
  if (!achada?.urlPublica || achada.status === 'concluida') return

  const operacao = await mudar({
    status: 'processando',
    mensagem: 'Verificando e recuperando o resultado já gerado pela Agnes. Nenhuma nova solicitação será feita.',
  })
  try {
    const caminhos = await guardarImagem(operacao, await baixar(achada.urlPublica))
    await mudar({
      ...caminhos,
      status: 'concluida',
      concluidaEm: new Date().toISOString(),
      recuperada: true,
      mensagem: 'Imagem Agnes recuperada com segurança após a interrupção.',
    })
  } catch (erro) {
    await encerrarComErro(operacao, desfechoDaBusca(erro, operacao.copiasRuins))
  }
}

/** Fetches the result that Agnes keeps for an operation. It never asks for a new image. */
export const verificarResultadoOperacaoImagemAgnes = (slug: string, id: string, opcoes: Opcoes = {}): Promise<void> =>
  comNumerosFixos(slug, () => umaSoVez(['verificar', slug, id], () => verificar(slug, id, opcoes)))
