import { formatoDaImagem } from '@/comum/imagens/formato'

/** The server tells a failure as a drawing, because image elements show nothing of an error status. */
async function textoDoDesenho(svg: Blob): Promise<string> {
  const desenho = new DOMParser().parseFromString(await svg.text(), 'image/svg+xml')
  return desenho.documentElement.textContent?.trim() ?? ''
}

/** Draws on a canvas of this size and gives what stands on it as a JPEG. */
export async function desenharJpeg(
  [largura, altura]: [number, number],
  qualidade: number,
  desenhar: (pincel: OffscreenCanvasRenderingContext2D) => void,
): Promise<Blob> {
  const tela = new OffscreenCanvas(largura, altura)
  const pincel = tela.getContext('2d')
  if (!pincel) throw new Error('Este navegador não consegue desenhar imagens.')
  desenhar(pincel)
  return tela.convertToBlob({ type: 'image/jpeg', quality: qualidade })
}

/** A picture as a JPEG; one that is one stays as it came. Anything that can't be seen as a picture is refused. */
export async function emJpeg(blob: Blob): Promise<Blob> {
  if (blob.type.includes('svg')) throw new Error((await textoDoDesenho(blob)) || 'A imagem não pôde ser gerada.')
  const formato = formatoDaImagem(new Uint8Array(await blob.slice(0, 16).arrayBuffer()))
  const imagem = formato && (await createImageBitmap(blob).catch(() => null))
  if (!imagem) throw new Error('A resposta do serviço não era uma imagem válida.')
  if (formato === 'image/jpeg') return blob
  return desenharJpeg([imagem.width, imagem.height], 0.92, (pincel) => pincel.drawImage(imagem, 0, 0))
}

/** A finance picture carries its scene's caption. */
export async function comLegenda(blob: Blob, legenda: string): Promise<Blob> {
  const imagem = await createImageBitmap(blob)
  const { width: largura, height: altura } = imagem
  return desenharJpeg([largura, altura], 0.85, (pincel) => {
    const letra = Math.round(0.038 * largura)
    const margem = 0.7 * letra
    const y = 0.88 * altura
    pincel.drawImage(imagem, 0, 0)
    pincel.font = `bold ${letra}px Inter, Arial, sans-serif`
    pincel.textAlign = 'center'
    pincel.textBaseline = 'middle'
    const texto = pincel.measureText(legenda).width
    pincel.fillStyle = 'rgba(11,61,46,0.85)'
    pincel.fillRect(largura / 2 - texto / 2 - margem, y - 0.85 * letra, texto + 2 * margem, 1.9 * letra)
    pincel.fillStyle = '#D4A017'
    pincel.fillText(legenda, largura / 2, y)
  })
}

/** The picture as text, for a request's body. */
export const emDataUrl = (blob: Blob): Promise<string> =>
  new Promise((resolver, recusar) => {
    const leitor = new FileReader()
    leitor.onload = () => resolver(String(leitor.result))
    leitor.onerror = () => recusar(leitor.error)
    leitor.readAsDataURL(blob)
  })
