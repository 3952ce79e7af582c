import type { CenaBRV, CenaComImagemBRV, TelemetriaQCCena } from '@/comum/bravelo'
import type { ColetorCusto } from '@/comum/custo'
import type { TamanhoImagem } from '@/lib/agnes/imagem'
import { cobrancaDe } from '@/lib/base/encomenda'
import { registrarCusto } from '@/lib/storage/custo'
import { desenharCena, type ImagemDaCena, type PedidoDeImagem } from './desenhar-cena'
import type { Orcamento } from './orcamento-imagens'
import type { PromptCenaBRV } from './prompt-imagem/construtor'
import type { PersonagemQC } from './verificar-imagem'

/** Larger than the film, so that the camera has room to move. */
export const TAMANHO_NORMAL: TamanhoImagem = { largura: 1632, altura: 928 }
/** The dearer model, which takes over what was rejected, is paid by the pixel. */
const TAMANHO_PRO: TamanhoImagem = { largura: 1408, altura: 800 }
const MODELO_PRO = 'black-forest-labs/FLUX.1.1-pro'
const MODELO_PADRAO = 'black-forest-labs/FLUX.1-schnell'

export const sortearSeed = (): number => Math.floor(Math.random() * 1_000_000)

/** How a picture is asked for. */
export interface Tentativa {
  promptFinal: string
  negativo: string
  seed: number
  simplificada?: boolean
  /** By the dearer model. */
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
  try {
    await desenharCena({ ...pedido, aoPedir }, guardar)
  } catch (erro) {
    custou &&= cobrancaDe(erro) !== undefined
    throw erro
  } finally {
    if (custou && coletor) await registrarCusto(coletor, 'imagens', modelo, 'imagem', 1)
    liberar()
  }
}

/** Makes one picture of a scene and puts it into its place; null when the budget has no room for it. */
export async function fazerImagem(
  pedida: CenaPedida,
  tentativa: Tentativa,
  telemetriaQC: TelemetriaQCCena,
  estudio: Estudio,
): Promise<ImagemFeita | null> {
  const { indice, motor, feitoDe } = pedida
  const { promptFinal: prompt, negativo, seed, simplificada = false, pro } = tentativa
  const { pasta, modeloTogether } = estudio
  const pedido = {
    pasta,
    indice,
    motor,
    prompt,
    negativo,
    seed,
    feitoDe,
    tamanho: pro ? TAMANHO_PRO : TAMANHO_NORMAL,
    modelo: pro ? MODELO_PRO : motor === 'together' ? modeloTogether : undefined,
    servePaga: tentativa === pedida,
  }
  const comPreco = pro ? MODELO_PRO : motor === 'together' ? (modeloTogether ?? MODELO_PADRAO) : motor
  let feita: ImagemFeita | null = null
  await pagar(pedido, comPreco, estudio, async (imagem) => {
    if (pro) telemetriaQC.usouFallbackPro = true
    const registro = registroDaCena(pedida, tentativa, imagem.imagemPath, telemetriaQC)
    feita = { ...imagem, registro: { ...registro, simplificada, pausadoPorOrcamento: false } }
    await estudio.guardar(indice, feita.registro) // it is paid: from now on nothing may have it made again
  })
  return feita
}
