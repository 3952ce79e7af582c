import { existsSync } from 'node:fs'
import path from 'node:path'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { ultimoComponente } from '@/lib/base/pastas'
import { chaveBemFormada, chaveNoNome } from '@/lib/storage/arquivos-do-projeto'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'

/** Where Agnes hosts the images that it made for a project, by image key. */
interface OrigensImagemAgnes {
  versao: 1
  imagens: Record<string, { urlPublica: string; geradaEm: string }>
}

const VAZIO: OrigensImagemAgnes = { versao: 1, imagens: {} }
const CHAVE = /^[A-Za-z0-9-]{1,80}$/

const arquivoDe = (slug: string) => path.join(pastaProjeto(slug), 'agnes', 'imagens-origem.json')

/** An https address in its normal form, or null. */
export function enderecoHospedado(url: string): string | null {
  if (!URL.canParse(url)) return null
  const { protocol, href } = new URL(url)
  return protocol === 'https:' ? href : null
}

const mudar = (slug: string, fn: (imagens: OrigensImagemAgnes['imagens']) => void) =>
  atualizarJson<OrigensImagemAgnes>(arquivoDe(slug), VAZIO, (registro) => {
    const imagens = { ...registro?.imagens }
    fn(imagens)
    return { versao: 1, imagens }
  })

export async function registrarOrigemImagemAgnes(slug: string, chave: string, url: string): Promise<void> {
  const urlPublica = enderecoHospedado(url)
  if (!CHAVE.test(chave) || !urlPublica) throw new Error('Origem pública da imagem Agnes inválida.')
  await mudar(slug, (imagens) => {
    imagens[chave] = { urlPublica, geradaEm: new Date().toISOString() }
  })
}

/** For an image that comes from elsewhere: its old address would show another picture. */
export async function esquecerOrigemImagemAgnes(slug: string, chave: string): Promise<void> {
  if (!(await origemDaChave(slug, chave))) return
  await mudar(slug, (imagens) => {
    delete imagens[chave]
  })
}

/** For scenes that are made anew: their images are no longer those that Agnes hosts. */
export async function esquecerOrigensDasCenas(slug: string): Promise<void> {
  if (!existsSync(arquivoDe(slug))) return
  await mudar(slug, (imagens) => {
    for (const chave of Object.keys(imagens)) if (chaveBemFormada(chave)) delete imagens[chave]
  })
}

export async function origemDaChave(slug: string, chave: string) {
  if (!CHAVE.test(chave)) return undefined
  const registro = await lerJsonSeguro<Partial<OrigensImagemAgnes> | null>(arquivoDe(slug), null)
  return registro?.imagens?.[chave]
}

/** The address under which Agnes hosts this image file, where one is known. */
export async function obterUrlPublicaImagemAgnes(slug: string, arquivo: string): Promise<string | undefined> {
  const chave = chaveNoNome(ultimoComponente(arquivo))
  return chave ? (await origemDaChave(slug, chave))?.urlPublica : undefined
}
