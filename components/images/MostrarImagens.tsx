import { alternarExibicaoImagens } from '@/pagina/acoes/imagens/iniciar-imagens'
import { useImagens } from '@/pagina/estado/imagens'

/** Shows or hides the pictures of the scenes. */
export function MostrarImagens({ className }: { className: string }) {
  const exibindo = useImagens((imagens) => imagens.exibindo)
  return (
    <button type="button" className={`botao ${className}`} onClick={alternarExibicaoImagens}>
      {exibindo ? '🙈 Ocultar imagens' : '🖼️ Mostrar imagens'}
    </button>
  )
}
