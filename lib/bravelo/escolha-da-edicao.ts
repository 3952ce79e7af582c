import { existsSync } from 'node:fs'
import path from 'node:path'
import type { EstadoEdicaoBRV, FlagEdicaoProfissional } from '@/comum/contratos/bravelo'
import { ErroApp } from '@/lib/base/erro-app'
import { escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { episodioDoEndereco } from '@/lib/storage/pasta-episodio'
import { diretorioDadosApp } from '@/lib/storage/paths'

const arquivoDe = (slug: string) =>
  path.join(diretorioDadosApp(), `brv-professional-editing-flag-${slug.replace(/[^\w-]/g, '')}.json`)

/** Which edit finishes an episode; the classic one until somebody chooses. */
export const carregarProfessionalEditingFlag = (slug: string): Promise<FlagEdicaoProfissional> =>
  lerJsonSeguro(arquivoDe(slug), { professionalEditingEnabled: false, updatedAt: null })

export const professionalEditingFlagFoiDefinidaExplicitamente = async (slug: string): Promise<boolean> =>
  existsSync(arquivoDe(slug))

export async function salvarProfessionalEditingFlag(
  slug: string,
  professionalEditingEnabled: boolean,
): Promise<FlagEdicaoProfissional> {
  const flag = { professionalEditingEnabled, updatedAt: new Date().toISOString() }
  await escreverJsonAtomico(arquivoDe(slug), flag)
  return flag
}

export async function lerEdicaoDoEpisodio(pedido: string): Promise<EstadoEdicaoBRV> {
  const slug = episodioDoEndereco(pedido)
  const [flag, definidaExplicitamente] = await Promise.all([
    carregarProfessionalEditingFlag(slug),
    professionalEditingFlagFoiDefinidaExplicitamente(slug),
  ])
  return { ok: true, ...flag, definidaExplicitamente }
}

export async function escolherEdicaoDoEpisodio(pedido: string, escolha: unknown): Promise<EstadoEdicaoBRV> {
  const slug = episodioDoEndereco(pedido)
  if (typeof escolha !== 'boolean') {
    throw new ErroApp(400, 'corpo inválido — envie { professionalEditingEnabled: boolean }')
  }
  return { ok: true, ...(await salvarProfessionalEditingFlag(slug, escolha)), definidaExplicitamente: true }
}
