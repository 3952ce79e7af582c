import { useQuery } from '@tanstack/react-query'
import { animarCenasLocais } from '@/pagina/acoes/animacao-local'
import { useModoAnimacao } from '@/pagina/acoes/modo-animacao'
import { consultaAnimacoesLocais } from '@/pagina/api/animacao'
import { totalTomadas } from '@/pagina/estado/derivados'
import { useProjeto } from '@/pagina/estado/projeto'
import { useTarefa } from '@/pagina/estado/tarefas'

/** In the way of the final video: scenes that have no clip yet, and the button that makes them. */
export function AvisoAnimacaoPendente() {
  const slug = useProjeto((projeto) => projeto.slugSalvo)
  const pendente = useProjeto((projeto) => projeto.avisoAnimacaoPendente)
  const tomadas = useProjeto((projeto) => totalTomadas(projeto.episodio))
  const local = useModoAnimacao() === 'ffmpeg'
  const { data } = useQuery({ ...consultaAnimacoesLocais(slug), enabled: pendente && local })
  const animando = useTarefa('animacao')
  if (!pendente || !local) return null
  const { concluidas, total, pendentes } = data ?? { concluidas: 0, total: tomadas, pendentes: tomadas }
  return (
    <div className="nota grid grid-cols-1 gap-3" data-tom="aviso" role="alert">
      <p>As imagens estão prontas, mas ainda precisam ser animadas.</p>
      <p className="text-sm text-suave">
        {concluidas} de {total} animações locais prontas. A Lumora preserva as concluídas e gera somente o que falta.
      </p>
      <button type="button" className="botao" disabled={!!animando} onClick={animarCenasLocais}>
        {animando ? `⏳ ${animando.mensagem || 'Animando...'}` : `Gerar ${pendentes} animações locais agora`}
      </button>
    </div>
  )
}
