import { readFile } from 'node:fs/promises'
import type { CenaBRV, CenaComImagemBRV, TelemetriaQCCena } from '@/comum/bravelo'
import type { ColetorCusto } from '@/comum/custo'
import { formatoDaImagem } from '@/comum/imagens/formato'
import type { TamanhoImagem } from '@/lib/agnes/imagem'
import { cobrancaDe } from '@/lib/base/encomenda'
import { pedirAoQueResta } from '@/lib/base/sucessores'
import { registrarCusto } from '@/lib/storage/custo'
import { desenharCena, type ImagemDaCena, type PedidoDeImagem } from './desenhar-cena'
import type { Orcamento } from './orcamento-imagens'
import type { PromptCenaBRV } from './prompt/construtor'
import type { PersonagemQC } from './verificar-imagem'

/** Larger than the film, so that the camera has room to move. */
export const TAMANHO_NORMAL: TamanhoImagem = { largura: 1632, altura: 928 }
/** The dearer model, which takes over what was rejected, is paid by the pixel. */
const TAMANHO_PRO: TamanhoImagem = { largura: 1408, altura: 800 }
const MODELOS_PRO = ['black-forest-labs/FLUX.1.1-pro', 'black-forest-labs/FLUX.2-pro']
const MODELO_PADRAO = 'black-forest-labs/FLUX.1-schnell'

export const sortearSeed = (): number => Math.floor(Math.random() * 1_000_000)

/** How a picture is asked for. */
export interface Tentativa {
  promptFinal: string
  negativo: string
  seed: number
  simplificada?: boolean
  /** By a dearer model, where the account has one. */
  pro?: boolean
}

/** A scene that is to get its picture, and the first try. */
export interface CenaPedida extends Tentativa {
  indice: number
  cena: CenaBRV
  feitoDe: string
  motor: string
  /** As the scene's prompt shows him or her. */
  personagem?: PersonagemQC
  /** The picture that it has already. */
  feita?: CenaComImagemBRV
}

/** What the pictures of an episode share while they are made. */
export interface Estudio {
  pasta: string
  total: number
  modeloTogether?: string
  coletor?: ColetorCusto
  orcamento: Orcamento
  /** Another prompt for the same scene. */
  variar: (pedida: CenaPedida) => PromptCenaBRV
  guardar: (indice: number, registro: CenaComImagemBRV) => Promise<void>
  relatar: (mensagem: string) => void
}

export interface ImagemFeita extends ImagemDaCena {
  registro: CenaComImagemBRV
}

/** What is written down of a scene's picture, or of the card in its place, before anybody has looked at it. */
export const registroDaCena = (
  { cena, feitoDe }: CenaPedida,
  { promptFinal, negativo, seed }: Tentativa,
  imagemPath: string,
  telemetriaQC: TelemetriaQCCena,
): CenaComImagemBRV => ({
  ...cena,
  feitoDe,
  imagemPath,
  promptFinal,
  negativo,
  seed,
  qcStatus: 'unverified',
  telemetriaQC,
})

/** Takes up a picture that an earlier run has made, with what that run knew of its scene. */
export async function retomarImagem(feita: CenaComImagemBRV, telemetriaQC: TelemetriaQCCena): Promise<ImagemFeita> {
  const bytes = await readFile(feita.imagemPath)
  const mime = formatoDaImagem(bytes) ?? 'image/jpeg'
  return { registro: { ...feita, telemetriaQC }, imagemPath: feita.imagemPath, bytes, mime }
}

/** Has a picture made within the budget, which else says no. What it may have cost is on record, whatever came of it. */
async function pagar(
  pedido: PedidoDeImagem,
  modelo: string,
  { orcamento, coletor }: Estudio,
  guardar: (imagem: ImagemDaCena) => Promise<void>,
): Promise<void> {
  const liberar = await orcamento.reservar(modelo)
  if (!liberar) return
  let custou = false
  const aoPedir = () => {
    custou = true
  }
  const anotar = async () => {
    if (custou && coletor) await registrarCusto(coletor, 'imagens', modelo, 'imagem', 1)
    custou = false
  }
  try {
    await desenharCena({ ...pedido, aoPedir }, async (imagem) => {
      await guardar(imagem)
      await anotar() // at once: a server that is killed now takes the picture for settled
    })
  } catch (erro) {
    custou &&= cobrancaDe(erro) !== undefined
    throw erro
  } finally {
    await anotar()
    liberar()
  }
}

/** Refusals that another model may not meet; they cost nothing. */
const recusaOModelo = (resposta: unknown) =>
  resposta instanceof Error && [400, 403, 404].includes((resposta as { statusHttp?: number }).statusHttp ?? 0)

/** Makes one picture of a scene and puts it into its place; null when the budget has no room for it. */
export async function fazerImagem(
  pedida: CenaPedida,
  tentativa: Tentativa,
  telemetriaQC: TelemetriaQCCena,
  estudio: Estudio,
): Promise<ImagemFeita | null> {
  const { indice, motor, feitoDe } = pedida
  const { promptFinal: prompt, negativo, seed, simplificada = false } = tentativa
  const { pasta, modeloTogether } = estudio
  const servePaga = tentativa === pedida

  async function fazerCom(modelo: string | undefined): Promise<ImagemFeita | null> {
    const pro = MODELOS_PRO.includes(modelo ?? '') && tentativa.pro
    const tamanho = pro ? TAMANHO_PRO : TAMANHO_NORMAL
    const pedido = { pasta, indice, motor, prompt, negativo, seed, tamanho, modelo, feitoDe, servePaga }
    let feita: ImagemFeita | null = null
    await pagar(pedido, modelo ?? (motor === 'together' ? MODELO_PADRAO : motor), estudio, async (imagem) => {
      if (pro) telemetriaQC.usouFallbackPro = true
      const registro = registroDaCena(pedida, tentativa, imagem.imagemPath, telemetriaQC)
      feita = { ...imagem, registro: { ...registro, simplificada, pausadoPorOrcamento: false } }
      await estudio.guardar(indice, feita.registro) // it is paid: from now on nothing may have it made again
    })
    return feita
  }

  if (motor !== 'together') return fazerCom(undefined)
  if (!tentativa.pro) return fazerCom(modeloTogether)
  const feita = await pedirAoQueResta(
    'TOGETHER',
    [...MODELOS_PRO, modeloTogether ?? MODELO_PADRAO],
    (modelo) => fazerCom(modelo).catch((erro: Error) => erro),
    recusaOModelo,
  )
  if (feita instanceof Error) throw feita
  return feita
}
