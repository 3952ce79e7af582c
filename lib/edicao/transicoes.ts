import type { RespostaDe } from '@/comum/contratos/rotas'
import { TRANSICAO_DESCRICOES, TRANSICAO_MODOS, type TransicaoModo, type TransicoesConfig } from '@/comum/transicoes'
import { salvarTransicoesConfig, TRANSICOES_CONFIG_PADRAO } from '@/lib/ajustes/transicoes'
import { slugDoPedido } from '@/lib/storage/pasta-projeto'
import { resolvedEditingConfig } from './resolver'

/** The transitions that the project's video is made with, and what each choice means. */
export async function lerTransicoes(slug: unknown): Promise<RespostaDe<'GET /api/transicoes/config'>> {
  const projeto = slugDoPedido(slug)
  const { transicoes } = await resolvedEditingConfig(projeto)
  return { slug: projeto, config: transicoes, descricoes: TRANSICAO_DESCRICOES }
}

/** Stores the project's choice; an unknown one means clean cuts. */
export async function escolherTransicoes(
  corpo: Record<string, unknown>,
): Promise<RespostaDe<'POST /api/transicoes/config'>> {
  const slug = slugDoPedido(corpo.slug)
  const modo = (corpo.config as Partial<TransicoesConfig> | null)?.modo as TransicaoModo
  const config = TRANSICAO_MODOS.includes(modo) ? { modo } : TRANSICOES_CONFIG_PADRAO
  await salvarTransicoesConfig(slug, config)
  return { ok: true, slug, config }
}
