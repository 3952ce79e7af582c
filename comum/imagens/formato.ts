type FormatoImagem = 'image/png' | 'image/jpeg' | 'image/webp'

const ASSINATURA_PNG = [0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]
const RIFF = [0x52, 0x49, 0x46, 0x46]
const WEBP = [0x57, 0x45, 0x42, 0x50]

/** What bytes are by their beginning, whatever their sender calls them; null for anything but a picture of ours. */
export function formatoDaImagem(bytes: Uint8Array): FormatoImagem | null {
  const tem = (assinatura: number[], inicio = 0) => assinatura.every((byte, i) => bytes[inicio + i] === byte)
  if (tem(ASSINATURA_PNG)) return 'image/png'
  if (tem([0xff, 0xd8, 0xff])) return 'image/jpeg'
  return tem(RIFF) && tem(WEBP, 8) ? 'image/webp' : null
}
