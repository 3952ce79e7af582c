import type { MotorAnimacaoExportacao } from '@/comum/contratos/exportar'
import { obterUrlPublicaImagemAgnes } from '@/lib/agnes/imagens-origem'
import { atualizarJobCena } from '@/lib/animacao/agnes-jobs'
import { animarCenaComAgnes } from '@/lib/animacao/animar-cena'
import { guardarOriginal } from '@/lib/animacao/clipe-pago'
import { registrarMotorDaCena } from '@/lib/animacao/estado-producao'
import { type EstiloKenBurns, gerarClipe } from '@/lib/animacao/ken-burns'
import { encerrouVeo, gerarClipeVeo } from '@/lib/animacao/veo'
import { mensagemDe } from '@/lib/base/erro-app'

export interface ClipeDaCena {
  slug: string
  /** Of an episode that lies elsewhere than a project. */
  pasta?: string
  /** The name of its shot. */
  cenaId: string
  imagem: string
  saida: string
  /** Read by engines that invent the motion themselves. */
  prompt: string
  movimento: number
  segundos: number
  estilo: EstiloKenBurns
  /** Darkens the corners of a picture that is moved here. */
  vinheta?: boolean
  /** Where Agnes hosts this very picture, if she does. */
  urlPublica?: string
}

export interface OpcoesDoMotor {
  /** Moves the picture here when Agnes makes no clip of it. */
  fallbackLocal?: boolean
  /** Fetches what Agnes was asked for before, and asks for nothing. */
  soBuscar?: boolean
  /** Fails at once where Agnes takes no order just now, for whoever comes back by himself. */
  semEsperar?: boolean
  /** Agnes has taken the order and is at work. */
  aoPedir?: () => void
}

/** The opening minute moves more strongly in every third picture; after it all is gentle. */
export const escolherNivelKenBurns = (inicioSeg: number, indice: number): EstiloKenBurns =>
  inicioSeg < 60 && indice % 3 === 0 ? 'cinematografico' : 'suave'

const moverAqui = ({ imagem, saida, movimento, segundos, vinheta, estilo }: ClipeDaCena) =>
  gerarClipe(imagem, saida, movimento, segundos, vinheta, estilo)

/** An order that may be paid already is never repeated here: nobody is asked before an export sends. */
async function filmar(clipe: ClipeDaCena, { soBuscar, semEsperar, aoPedir }: OpcoesDoMotor): Promise<void> {
  const { slug, pasta, cenaId, imagem, saida, prompt, segundos } = clipe
  if (!slug || !cenaId) throw new Error('slug/sceneId ausentes — não é possível usar checkpoint')
  const { status, ultimoErro } = await animarCenaComAgnes(
    slug,
    {
      sceneId: cenaId,
      imagemPath: imagem,
      imagemUrlConhecida: clipe.urlPublica ?? (await obterUrlPublicaImagemAgnes(slug, imagem)),
      prompt,
      duracaoCenaMs: segundos * 1000,
      caminhoSaida: saida,
    },
    {
      baseDir: pasta,
      soBuscar,
      semEsperar,
      repetirEmDuvida: false,
      onEvento: ({ status }) => status === 'processing' && aoPedir?.(),
    },
  )
  if (status !== 'completed') throw new Error(ultimoErro || `job Agnes terminou em status '${status}'`)
  await registrarMotorDaCena(slug, cenaId, 'agnes', pasta)
}

async function moverEmVezDeFilmar(clipe: ClipeDaCena, motivo: unknown): Promise<void> {
  const { slug, pasta, cenaId } = clipe
  console.warn(`[animacao] Agnes Video falhou (${mensagemDe(motivo)}) — usando FFmpeg local (Ken Burns) como fallback.`)
  if (!slug || !cenaId) return moverAqui(clipe)
  const anotar = (situacao: string) => {
    const ultimoErro = `Agnes indisponível nesta cena — fallback local FFmpeg ${situacao}`
    return atualizarJobCena(slug, cenaId, { status: 'failed', ultimoErro }, pasta)
  }
  await anotar('em andamento')
  await moverAqui(clipe)
  await anotar('concluído com segurança')
  await registrarMotorDaCena(slug, cenaId, 'ffmpeg', pasta)
}

/** False where Google no longer films. */
async function filmarComVeo({ imagem, saida, prompt, segundos }: ClipeDaCena): Promise<boolean> {
  if (encerrouVeo()) return false
  try {
    await gerarClipeVeo(imagem, saida, prompt, segundos)
    await guardarOriginal(saida, 'veo')
    return true
  } catch (erro) {
    if (encerrouVeo()) return false
    throw erro
  }
}

/** Makes the clip of one shot. False when Agnes was to film it and did not. */
export async function animarClipeCena(
  motor: MotorAnimacaoExportacao,
  clipe: ClipeDaCena,
  { fallbackLocal = true, ...opcoes }: OpcoesDoMotor = {},
): Promise<boolean> {
  if (motor === 'agnes') {
    try {
      await filmar(clipe, opcoes)
    } catch (erro) {
      if (!fallbackLocal) throw erro
      await moverEmVezDeFilmar(clipe, erro)
      return false
    }
  } else if (motor !== 'veo' || !(await filmarComVeo(clipe))) {
    await moverAqui(clipe)
  }
  return true
}
