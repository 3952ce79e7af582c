import { useQuery } from '@tanstack/react-query'
import { Carregando } from '@/components/ui/Carregando'
import { Dialogo } from '@/components/ui/Dialogo'
import { NotaComBotao } from '@/components/ui/NotaComBotao'
import { textoDoErro } from '@/pagina/api/cliente'
import { consultaMeusPadroes } from '@/pagina/api/meus-padroes'
import { MarcaDaguaPadrao, PadraoDeEscolha, VozPadrao } from './MeusPadroesCartoes'

const ESCOLHAS = {
  legenda: {
    titulo: '💬 Legenda padrão',
    nome: 'Estilo',
    campo: 'estilo',
    opcoes: ['documentario', 'cinema', 'minimalista'],
  },
  musica: {
    titulo: '🎵 Música padrão',
    nome: 'Modo',
    campo: 'modo',
    opcoes: ['desligada', 'automatica', 'manual'],
  },
  sfx: {
    titulo: '🎬 Intensidade de edição padrão',
    nome: 'SFX',
    campo: 'intensidade',
    opcoes: ['leve', 'media', 'forte'],
  },
} as const

/** What new projects begin with where neither they nor their channel say anything else. */
export function MeusPadroes({ onClose }: { onClose: () => void }) {
  const { data: padroes, isPending, error, refetch } = useQuery(consultaMeusPadroes)
  const falha = 'Não foi possível carregar os padrões.'
  return (
    <Dialogo
      titulo="⚙️ Meus padrões"
      descricao="O que se aplica automaticamente a projetos NOVOS. Cada projeto pode sempre sobrescrever — mudar aqui nunca altera projetos já existentes nem regenera nada."
      largura="44rem"
      fechar="✕ Fechar"
      fundoFecha
      aoFechar={onClose}
    >
      {isPending && (
        <div className="h-153">
          <Carregando>Carregando...</Carregando>
        </div>
      )}
      {error && (
        <NotaComBotao tom="erro" role="alert" rotulo="Tentar novamente" onClick={refetch}>
          {textoDoErro(error, falha, 'Sem conexão — não foi possível carregar os padrões.')}
        </NotaComBotao>
      )}
      {padroes && (
        <div className="grid grid-cols-1 divide-y divide-linha *:py-5 *:first:pt-0 *:last:pb-0">
          <MarcaDaguaPadrao padrao={padroes.marcaDagua} />
          <VozPadrao padrao={padroes.voz} />
          <PadraoDeEscolha {...ESCOLHAS.legenda} categoria="legenda" padrao={padroes.legenda} />
          <PadraoDeEscolha {...ESCOLHAS.musica} categoria="musica" padrao={padroes.musica} />
          <PadraoDeEscolha {...ESCOLHAS.sfx} categoria="sfx" padrao={padroes.sfx} />
        </div>
      )}
    </Dialogo>
  )
}
