import type { PedidoImagemAgnes } from '@/comum/contratos/imagens'
import { origemDaChave } from '@/lib/agnes/imagens-origem'
import { sha256 } from '@/lib/base/sha'
import { caminhoDaChave, chaveBemFormada } from '@/lib/storage/arquivos-do-projeto'
import {
  emExecucao,
  enderecoPerdido,
  esperaSubstituta,
  MENSAGENS,
  mudarOperacoes,
  nadaConsumiu,
  type OperacaoImagemAgnes,
  type OperacoesImagemAgnes,
  resultadoAchado,
} from './agnes-operacoes'
import { situacaoDaTomada } from './arquivos'
import { imagemValida } from './validar'

export interface PedidoOperacao extends PedidoImagemAgnes {
  slug: string
}

export interface Preparada {
  operacao: OperacaoImagemAgnes
  /** Whether it still has to be run. */
  deveExecutar: boolean
}

const LADO_MINIMO = 64
const lado = (valor: number | undefined, padrao: number) => Math.max(LADO_MINIMO, Math.round(valor ?? padrao))

function novaOperacao(pedido: PedidoOperacao, tentativaLogica: number, agora: string): OperacaoImagemAgnes {
  const { slug, chave, seed = 1 } = pedido
  const prompt = pedido.prompt.trim()
  const largura = lado(pedido.largura, 1792)
  const altura = lado(pedido.altura, 1024)
  return {
    id: sha256([slug, chave, prompt, largura, altura, tentativaLogica].join('\0')).slice(0, 32),
    slug,
    chave,
    prompt,
    promptHash: sha256(prompt),
    feitoDe: pedido.feitoDe,
    seed,
    largura,
    altura,
    tentativaLogica,
    status: 'aguardando',
    criadaEm: agora,
    atualizadaEm: agora,
    mensagem: MENSAGENS.gerando,
    substituirImagemValida: false,
    submissoesExternas: 0,
  }
}

/** Makes it the key's current operation; those of earlier attempts stay. */
function registrar(registro: OperacoesImagemAgnes, operacao: OperacaoImagemAgnes): OperacaoImagemAgnes {
  registro.operacoes[operacao.id] = operacao
  registro.atualPorChave[operacao.chave] = operacao.id
  return operacao
}

/**
 * What the key's current operation means for a request; null when a new one is due. An outdated picture is none: the
 * request is for its successor.
 */
async function seguirAtual(
  atual: OperacaoImagemAgnes,
  pedido: PedidoOperacao,
  antiga: boolean,
  agora: string,
): Promise<Preparada | null> {
  const { novaTentativa = false, substituirImagemValida = false, mesmoEmDuvida } = pedido
  const substituir = antiga || (novaTentativa && substituirImagemValida)
  const mudar = (mudanca: Partial<OperacaoImagemAgnes>) => Object.assign(atual, mudanca, { atualizadaEm: agora })

  const achado = await enderecoPerdido(atual)
  if (achado) mudar(resultadoAchado(achado))

  const caminhoImagem = caminhoDaChave(atual.slug, atual.chave)
  const temImagem = !antiga && !esperaSubstituta(atual) && (await imagemValida(caminhoImagem))
  if (temImagem && !substituirImagemValida) {
    const mensagem = atual.recuperada ? MENSAGENS.recuperada : MENSAGENS.concluida
    mudar({ status: 'concluida', caminhoImagem, mensagem, concluidaEm: atual.concluidaEm ?? agora })
    return { operacao: atual, deveExecutar: false }
  }

  const recuperavel = Boolean(atual.urlPublica) && atual.resultadoRecuperavel !== false
  if (atual.status === 'concluida') {
    if (substituir) return null
    if (temImagem) return { operacao: atual, deveExecutar: false }
    // Its file is gone. Agnes may still have the picture; else this request is for a new one.
    if (!recuperavel) return null
    mudar({ status: 'verificar', mensagem: MENSAGENS.achada })
    return { operacao: atual, deveExecutar: false }
  }
  if (!atual.urlPublica && nadaConsumiu(atual)) {
    const mesma = atual.status === 'aguardando' && atual.feitoDe === pedido.feitoDe
    return mesma ? { operacao: atual, deveExecutar: true } : null
  }
  const aberta = atual.status !== 'falhou'
  if (aberta && atual.status !== 'verificar' && !atual.urlPublica && !emExecucao(atual.slug, atual.id)) {
    mudar({ status: 'verificar', mensagem: MENSAGENS.interrompida }) // left under way by a server that ended
  }
  if (mesmoEmDuvida && atual.status === 'verificar' && !atual.urlPublica) return null
  return aberta || recuperavel || !novaTentativa ? { operacao: atual, deveExecutar: false } : null
}

/** Creates, reuses or recovers the operation of an image. A new request to Agnes follows only where none can be out. */
export async function prepararOperacaoImagemAgnes(pedido: PedidoOperacao): Promise<Preparada> {
  const { slug, chave, novaTentativa = false, substituirImagemValida = false } = pedido
  if (!chaveBemFormada(chave) || !pedido.prompt.trim()) throw new Error('Cena, tomada ou prompt inválido.')
  return mudarOperacoes(slug, async (registro) => {
    const { hoje, estado } = await situacaoDaTomada(slug, chave)
    const antiga = estado === 'antiga'
    const substituir = antiga || (novaTentativa && substituirImagemValida)
    const comOrigem = { ...pedido, feitoDe: pedido.feitoDe ?? hoje }
    const momento = new Date().toISOString()
    const atual = registro.operacoes[registro.atualPorChave[chave] ?? '']
    const seguida = atual && (await seguirAtual(atual, comOrigem, antiga, momento))
    if (seguida) return seguida

    const nova = novaOperacao(comOrigem, (atual?.tentativaLogica ?? 0) + 1, momento)
    const caminhoImagem = caminhoDaChave(slug, chave)
    if (!atual && !substituir) {
      const origem = await origemDaChave(slug, chave)
      if (await imagemValida(caminhoImagem)) {
        // Another engine made it; a new picture would be thrown away.
        Object.assign(nova, { status: 'concluida', caminhoImagem, concluidaEm: momento, mensagem: MENSAGENS.concluida })
        return { operacao: registrar(registro, nova), deveExecutar: false }
      }
      if (origem) {
        Object.assign(nova, resultadoAchado(origem.urlPublica))
        return { operacao: registrar(registro, nova), deveExecutar: false }
      }
    }
    nova.substituirImagemValida = substituir
    return { operacao: registrar(registro, nova), deveExecutar: true }
  })
}
