import { existsSync } from 'node:fs'
import path from 'node:path'
import { formatoDaImagem } from '@/comum/imagens/formato'
import { condicoesDe } from '@/comum/imagens/oferta'
import { exigeConfirmacao } from '@/comum/imagens/plano-motor'
import type { ImagemGerada, TamanhoImagem } from '@/lib/agnes/imagem'
import { gerarImagemPlaceholder } from '@/lib/animacao/ken-burns'
import { remover, trocarArquivo } from '@/lib/base/pastas'
import { readModelPreferences } from '@/lib/ia-texto/preferencias'
import { comprarImagem } from '@/lib/imagens/comprar'
import { gerarImagemBuffer } from '@/lib/imagens/gerar'
import { datarDepoisDe, emJpeg, gravarImagem, guardarCopia } from '@/lib/imagens/gravar'

/** Where the picture of a scene lies, by the kind of its file. */
const arquivosDaCena = (pasta: string, indice: number) => {
  const semTipo = path.join(pasta, 'imagens', `cena_${`${indice + 1}`.padStart(3, '0')}`)
  return { jpg: `${semTipo}.jpg`, png: `${semTipo}.png` }
}

/** Where the pictures of an episode are on record until they are stored. */
export const arquivoDasImagens = (pasta: string): string => path.join(pasta, 'imagens', 'encomendas.json')

/** Has a picture take a scene's place. Whatever stood there goes to the episode's history: it may have been paid for. */
async function trocarImagemDaCena(
  pasta: string,
  indice: number,
  tipo: 'jpg' | 'png',
  criar: (destino: string, antesDeTrocar: (temporario: string) => Promise<void>) => Promise<void>,
): Promise<string> {
  const arquivos = arquivosDaCena(pasta, indice)
  const anteriores = Object.values(arquivos).filter((arquivo) => existsSync(arquivo))
  await criar(arquivos[tipo], async (temporario) => {
    await datarDepoisDe(temporario, anteriores)
    for (const arquivo of anteriores) await guardarCopia(pasta, arquivo)
  })
  await remover(arquivos[tipo === 'jpg' ? 'png' : 'jpg'])
  return arquivos[tipo]
}

/** A gray card in the place of a picture that could not be made. */
export const porCartaoCinza = (pasta: string, indice: number, { largura, altura }: TamanhoImagem): Promise<string> =>
  trocarImagemDaCena(pasta, indice, 'jpg', (destino, antesDeTrocar) =>
    trocarArquivo(destino, async (temporario) => {
      await gerarImagemPlaceholder(temporario, largura, altura)
      await antesDeTrocar(temporario)
    }),
  ).catch((erro) => {
    console.error(`[audio-first] cartão cinza da cena ${indice + 1} não foi gravado:`, erro)
    return arquivosDaCena(pasta, indice).jpg
  })

export interface PedidoDeImagem {
  /** The episode's. */
  pasta: string
  indice: number
  motor: string
  prompt: string
  negativo: string
  seed: number
  tamanho: TamanhoImagem
  /** Of a paid engine; by default the one that the user prefers. */
  modelo?: string
  feitoDe: string
  /** Whatever this engine has been paid for this very scene will do. */
  servePaga?: boolean
  aoPedir?: () => void
}

export interface ImagemDaCena {
  imagemPath: string
  bytes: Buffer
  mime: string
}

/** Has the picture of a scene made and puts it into its place; `guardar` then writes down what it is. */
export async function desenharCena(
  pedido: PedidoDeImagem,
  guardar: (imagem: ImagemDaCena) => Promise<void>,
): Promise<void> {
  const { pasta, indice, motor, prompt, negativo, seed, tamanho, modelo, feitoDe, servePaga, aoPedir } = pedido
  const receber = async ({ buffer }: ImagemGerada) => {
    const emPng = formatoDaImagem(buffer) === 'image/png'
    const bytes = emPng ? buffer : await emJpeg(buffer)
    const imagemPath = await trocarImagemDaCena(pasta, indice, emPng ? 'png' : 'jpg', (destino, antesDeTrocar) =>
      gravarImagem(destino, bytes, { qualquerFormato: true, antesDeTrocar }),
    )
    await guardar({ imagemPath, bytes, mime: emPng ? 'image/png' : 'image/jpeg' })
  }
  if (!exigeConfirmacao(motor)) {
    aoPedir?.()
    return receber(await gerarImagemBuffer(prompt, seed, motor, negativo, tamanho))
  }
  const compra = {
    encomendas: arquivoDasImagens(pasta),
    chave: `${indice}`,
    motor,
    prompt,
    seed,
    negative: negativo,
    tamanho,
    apiModel: modelo ?? condicoesDe(motor, undefined, await readModelPreferences()).apiModel ?? '',
    feitoDe,
    servePaga,
    aoPedir,
  }
  await comprarImagem(compra, receber)
}
