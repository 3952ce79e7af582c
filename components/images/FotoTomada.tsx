import type { ReactNode } from 'react'
import { anotarImagem, type SituacaoImagem } from '@/pagina/estado/imagens'

const ILEGIVEL = 'O arquivo desta imagem não pôde ser aberto. Tente novamente para gerar outra.'

interface Props {
  chave: string
  situacao: SituacaoImagem
  /** What a reader hears in the place of the picture. */
  titulo: string
  /** What stands there without a picture. */
  children?: ReactNode
}

/** The place of a shot's picture, whatever has become of it. */
export function FotoTomada({ chave, situacao: { estado, endereco, texto }, titulo, children }: Props) {
  return (
    <div className="foto" data-estado={estado} title={texto ?? titulo}>
      {endereco && (
        // biome-ignore lint/performance/noImgElement: the local server's pictures need no optimiser
        <img
          src={`${endereco}&previa=1`}
          alt={titulo}
          loading="lazy"
          decoding="async"
          className={estado === 'gerando' ? 'opacity-40' : ''}
          onError={() => anotarImagem('falhas', chave, ILEGIVEL)}
        />
      )}
      {estado === 'gerando' && <span className="giro relative" />}
      {!endereco && estado !== 'gerando' && children}
    </div>
  )
}
