import { useQuery } from '@tanstack/react-query'
import { escolherModoAnimacao, useModoAnimacao } from '@/pagina/acoes/modo-animacao'
import { consultaMotoresRoteiro } from '@/pagina/api/chaves'
import { mudarPreferencias, usePreferencias } from '@/pagina/estado/preferencias'
import { abrirSobreposicao } from '@/pagina/estado/tela'

const DICA =
  'Usa Agnes AI para texto, imagem e vídeo/animação. Usa a cota disponível da sua conta Agnes e processamento local quando possível. Se a Agnes Video falhar, a animação cai automaticamente para FFmpeg local — você também pode trocar manualmente a animação para FFmpeg a qualquer momento.'
const SEM_CHAVE = 'Configure a chave Agnes AI em Configurações > APIs para ativar o modo gratuito'

/** One click has Agnes do everything that she can. */
export function ModoGratuito() {
  const { data: configurados } = useQuery(consultaMotoresRoteiro)
  const animacao = useModoAnimacao()
  const ativo = usePreferencias(({ motorRoteiro, motor }) => motorRoteiro === 'agnes' && motor === 'agnes')
  if (!configurados) return null
  const ativar = () => {
    if (!configurados.agnes) return abrirSobreposicao('configuracoes')
    mudarPreferencias({ motorRoteiro: 'agnes', motor: 'agnes' })
    escolherModoAnimacao('agnes')
  }
  return (
    <div>
      <button
        type="button"
        className="opcao px-3 py-1.5 text-sm"
        aria-pressed={ativo && animacao === 'agnes'}
        title={configurados.agnes ? DICA : SEM_CHAVE}
        onClick={ativar}
      >
        🆓 Modo gratuito (Agnes)
      </button>
    </div>
  )
}
