import type { MotorDoPlano } from '@/comum/imagens/plano-motor'
import { api, textoDoErro } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { consultaMotorAnimacaoBRV, consultaMotorImagensBRV } from '@/pagina/api/monologo'
import { mudarEscolha, useMonologo } from '@/pagina/estado/monologo'
import { animacaoSegue, imagensCombinadas } from '@/pagina/estado/monologo-motores'
import { motorEscolhido } from '@/pagina/estado/motor-imagens'
import { naPagina } from './passo'

const planoDasImagens = (slug: string) => consultas.getQueryData(consultaMotorImagensBRV(slug).queryKey)?.plano ?? null

const planoDaAnimacao = (slug: string) => consultas.getQueryData(consultaMotorAnimacaoBRV(slug).queryKey)?.plano?.config

export function imagensConfirmadas(slug: string): boolean {
  const plano = planoDasImagens(slug)
  const { motorImagens, totalCenas } = useMonologo.getState()
  return imagensCombinadas(plano, motorEscolhido(plano, motorImagens.escolhido), totalCenas)
}

export function animacaoConfirmada(slug: string): boolean {
  return animacaoSegue(planoDaAnimacao(slug), useMonologo.getState().motorAnimacao.escolhido)
}

type Pedido = [fazer: () => Promise<unknown>, recusa: string]

/** Changes a plan by one request after the other. The first that fails is told in the chooser. Tells whether all went well. */
async function mudarPlano(
  slug: string,
  qual: 'motorImagens' | 'motorAnimacao',
  semRede: string,
  pedidos: Pedido[],
): Promise<boolean> {
  mudarEscolha(qual, { erro: null })
  const consulta = { motorImagens: consultaMotorImagensBRV, motorAnimacao: consultaMotorAnimacaoBRV }[qual](slug)
  for (const [fazer, recusa] of pedidos) {
    try {
      await fazer()
    } catch (erro) {
      if (naPagina(slug)) mudarEscolha(qual, { erro: textoDoErro(erro, recusa, semRede) })
      return false
    }
  }
  await consultas.invalidateQueries({ queryKey: consulta.queryKey })
  return true
}

export async function confirmarMotorImagensBRV(): Promise<void> {
  const { slug, motorImagens } = useMonologo.getState()
  if (!slug) return
  const escolhido = motorEscolhido(planoDasImagens(slug), motorImagens.escolhido)
  const enviar = (corpo: { action: 'confirmar' } | ({ action: 'planejar' } & typeof escolhido)) =>
    api('POST /api/bravelo/imagens-motor', { corpo: { slug, ...corpo } })
  const semRede = 'Falha de comunicação local ao confirmar o motor de imagens.'
  const confirmou = await mudarPlano(slug, 'motorImagens', semRede, [
    [() => enviar({ action: 'planejar', ...escolhido }), 'Não foi possível planejar o motor de imagens.'],
    [() => enviar({ action: 'confirmar' }), 'Não foi possível confirmar o motor de imagens.'],
  ])
  if (confirmou) mudarEscolha('motorImagens', { trocando: false })
}

/** Gives one picture an engine of its own; null returns it to the planned one. */
export async function definirMotorImagemBRV(indice: number, provider: MotorDoPlano | null): Promise<void> {
  const { slug } = useMonologo.getState()
  if (!slug) return
  const corpo = { slug, action: 'override' as const, chave: `${indice}`, provider }
  await mudarPlano(slug, 'motorImagens', 'Falha de comunicação local ao aplicar o override.', [
    [() => api('POST /api/bravelo/imagens-motor', { corpo }), 'Não foi possível aplicar o override.'],
  ])
}

export async function confirmarMotorAnimacaoBRV(): Promise<void> {
  const { slug, motorAnimacao } = useMonologo.getState()
  if (!slug) return
  const modo = motorAnimacao.escolhido ?? planoDaAnimacao(slug)?.modo
  if (!modo) return
  const enviar = (corpo: { action: 'confirmar' } | { action: 'planejar'; modo: typeof modo }) =>
    api('POST /api/bravelo/animacao-motor', { corpo: { slug, ...corpo } })
  const semRede = 'Falha de comunicação local ao confirmar o motor de animação.'
  const confirmou = await mudarPlano(slug, 'motorAnimacao', semRede, [
    [() => enviar({ action: 'planejar', modo }), 'Não foi possível planejar o motor de animação.'],
    [() => enviar({ action: 'confirmar' }), 'Não foi possível confirmar o motor de animação.'],
  ])
  if (confirmou) mudarEscolha('motorAnimacao', { trocando: false })
}
