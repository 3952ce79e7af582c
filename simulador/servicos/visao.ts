import sharp from 'sharp'
import { corpoJson, type Pedido } from '../servico'

interface Parte {
  inline_data?: { data?: string }
}

/** Whether every picture that a request shows to a model can be read to its end; others are refused, as by the real ones. */
export async function podeVer(pedido: Pedido): Promise<boolean> {
  const { contents = [] } = corpoJson(pedido) as { contents?: { parts?: Parte[] }[] }
  const imagens = contents.flatMap(({ parts = [] }) => parts).flatMap(({ inline_data }) => inline_data ?? [])
  const ler = ({ data = '' }) => sharp(Buffer.from(data, 'base64'), { failOn: 'truncated' }).stats()
  return Promise.all(imagens.map(ler)).then(
    () => true,
    () => false,
  )
}
