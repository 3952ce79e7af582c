import { EstadoSalvo } from '@/components/projetos/EstadoSalvo'
import { ItemDeMenu, Menu } from '@/components/ui/Menu'
import { limparProjeto } from '@/pagina/acoes/abrir-projeto'
import { baixarLegenda, baixarTextoNarracao } from '@/pagina/acoes/baixar-textos'
import { alternarExibicaoImagens, iniciarGeracaoImagens } from '@/pagina/acoes/imagens/iniciar-imagens'
import { salvarProjetoAtual } from '@/pagina/acoes/projeto'
import { restaurarDoCheckpoint } from '@/pagina/acoes/reparar-cenas'
import { useSalvamento } from '@/pagina/acoes/salvar'
import { temPromptsDanificados } from '@/pagina/estado/derivados'
import { useEstadoImagens } from '@/pagina/estado/documentario'
import { useProjeto } from '@/pagina/estado/projeto'
import { useTarefa } from '@/pagina/estado/tarefas'
import { perguntar } from '@/pagina/estado/tela'
import { mostrarLugar } from './lugares'

const confirmarLimpeza = async () => {
  const pergunta = {
    titulo: 'Limpar projeto atual?',
    mensagem: 'O roteiro, cenas e imagens serão apagados.',
    confirmar: 'Limpar projeto',
    perigo: true,
  }
  if (await perguntar(pergunta)) await limparProjeto()
}

/** From the head of the page to the pictures that are missing. */
function AtalhoImagens() {
  const aprovado = useProjeto(({ episodio }) => !!episodio && episodio.aprovadoParaImagens !== false)
  const { podeGerarImagens } = useEstadoImagens()
  const correndo = useTarefa('imagens') !== undefined
  if (!aprovado || !podeGerarImagens) return null
  const gerar = () => {
    mostrarLugar('producao')
    iniciarGeracaoImagens()
  }
  return (
    <button
      type="button"
      className="botao botao-pequeno my-1 w-full"
      onClick={correndo ? alternarExibicaoImagens : gerar}
    >
      {correndo ? '🙈 Ocultar imagens' : '🎨 Gerar imagens'}
    </button>
  )
}

/** Whether the project is saved, and what can be done with the whole of it. */
export function CartaoSalvar() {
  const temEpisodio = useProjeto((projeto) => projeto.episodio !== null)
  const danificados = useProjeto((projeto) => temPromptsDanificados(projeto.episodio))
  const restaurando = useTarefa('restauracao') !== undefined
  const salvando = useSalvamento((salvamento) => salvamento.emAndamento > 0)
  return (
    <section className="cartao flex flex-wrap items-center justify-between gap-x-2 py-3">
      <span className="text-sm text-suave">
        <EstadoSalvo />
      </span>
      <Menu rotulo="Mais ações">
        <ItemDeMenu disabled={salvando} onClick={() => salvarProjetoAtual()}>
          💾 Salvar agora
        </ItemDeMenu>
        {temEpisodio && <ItemDeMenu onClick={baixarLegenda}>📄 Legenda SRT</ItemDeMenu>}
        {temEpisodio && <ItemDeMenu onClick={baixarTextoNarracao}>🎙️ Roteiro .txt</ItemDeMenu>}
        {danificados && (
          <ItemDeMenu disabled={restaurando} onClick={restaurarDoCheckpoint}>
            {restaurando ? '⏳ Restaurando...' : '🔧 Restaurar prompts visuais'}
          </ItemDeMenu>
        )}
        {temEpisodio && <ItemDeMenu onClick={confirmarLimpeza}>🗑️ Limpar projeto</ItemDeMenu>}
        <ItemDeMenu onClick={limparProjeto}>🔄 Novo projeto</ItemDeMenu>
      </Menu>
      <AtalhoImagens />
    </section>
  )
}
