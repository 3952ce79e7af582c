import { type ReactNode, useState } from 'react'
import { conferirImagem } from '@/pagina/acoes/imagens/conferir-imagem'
import type { SituacaoImagem } from '@/pagina/estado/imagens'

interface Props {
  chave: string
  situacao: SituacaoImagem
  /** What a reader hears in the place of the picture. */
  titulo: string
  /** What stands there without a picture; by itself only a sign. */
  children?: ReactNode
}

/** The place of a shot's picture, whatever has become of it. */
export function FotoTomada({ chave, situacao, titulo, children }: Props) {
  const { estado, endereco, texto, antiga } = situacao
  const [ilegivel, setIlegivel] = useState<string>()
  const visivel = endereco !== ilegivel && endereco
  return (
    <div className="foto" data-estado={estado} title={texto ?? titulo}>
      {visivel && (
        // biome-ignore lint/performance/noImgElement: the local server's pictures need no optimiser
        <img
          src={`${visivel}&previa=1`}
          alt={titulo}
          loading="lazy"
          decoding="async"
          className={estado === 'gerando' ? 'opacity-40' : ''}
          onError={() => {
            setIlegivel(endereco)
            conferirImagem(chave)
          }}
        />
      )}
      {visivel && antiga && (
        <span className="selo absolute bottom-1 left-1 bg-fundo" data-tom="aviso">
          antiga
        </span>
      )}
      {estado === 'gerando' && <span className="giro relative" />}
      {!visivel && estado !== 'gerando' && (children ?? (estado === 'falhou' ? '⚠' : estado === 'duvida' ? '?' : '…'))}
    </div>
  )
}
