import { ErroAmigavel } from '@/components/ui/ErroAmigavel'
import { ProgressoGeracao } from '@/components/ui/ProgressoGeracao'
import { atualizarAnimacaoBRV } from '@/pagina/acoes/monologo/filme'
import { gerarRoteiroBRV } from '@/pagina/acoes/monologo/historia'
import { type FaseDaAba, mudarMonologo, useMonologo, useTrabalhoBRV } from '@/pagina/estado/monologo'
import type { NomeTarefa } from '@/pagina/estado/tarefas'
import { abrirSobreposicao } from '@/pagina/estado/tela'
import { Animacao } from './Animacao'
import { useAVista } from './a-vista'
import { BotaoDoPasso } from './BotaoDoPasso'
import { Concluido } from './Concluido'
import { ImagensACriar } from './ImagensACriar'
import { ImagensCriadas } from './ImagensCriadas'
import { Cenas, Narracao } from './Narracao'
import { Personagem } from './Personagem'
import { PreviaEconomica } from './PreviaEconomica'
import { Roteiro } from './Roteiro'

const PASSOS = ['Roteiro', 'Personagem', 'Áudio', 'Cenas', 'Imagens', 'Animação']

/** The last of them that each phase has reached. */
const PASSO_DA_FASE: Record<FaseDaAba, number> = {
  ...{ input: -1, roteiro: 0, personagem: 1, personagem_aprovado: 1 },
  ...{ audio: 2, cenas: 3, imagens: 4, animado: 5 },
}

function Passos() {
  const passo = useMonologo(({ fase }) => PASSO_DA_FASE[fase])
  return (
    <ol
      className="grid grid-cols-3 gap-2 text-center text-xs sm:grid-cols-6 xl:text-sm"
      aria-label="Passos do episódio"
    >
      {PASSOS.map((nome, i) => (
        <li
          key={nome}
          className={`truncate border-t-2 pt-2 ${i <= passo ? 'border-acento font-medium text-texto' : 'border-linha text-fraco'}`}
          aria-current={i === passo ? 'step' : undefined}
        >
          {i + 1}. {nome}
        </li>
      ))}
    </ol>
  )
}

function Erro() {
  const erro = useMonologo((monologo) => monologo.erro)
  const lugar = useAVista(erro)
  if (!erro) return null
  return (
    <div ref={lugar}>
      <ErroAmigavel
        erro={erro}
        onAcao={(acao) =>
          acao === 'abrir-configuracoes' ? abrirSobreposicao('configuracoes') : mudarMonologo({ erro: null })
        }
      />
    </div>
  )
}

/** What is made by the work of each kind. */
const TRABALHOS: Partial<Record<NomeTarefa, string>> = {
  roteiro: 'Preparando o roteiro',
  narracao: 'Criando a narração',
  cenas: 'Dividindo a história em cenas',
  imagens: 'Criando as imagens',
  animacao: 'Montando o vídeo final',
}

/** What runs for the episode; between two steps, how the last one went. */
function Andamento() {
  const { slug, mensagem, progressoFechado } = useMonologo()
  const { tarefa, ocupado } = useTrabalhoBRV()
  const lugar = useAVista(ocupado)
  if (!ocupado) {
    return mensagem ? (
      <p className="nota" data-tom="ok" role="status">
        {mensagem}
      </p>
    ) : null
  }
  if (progressoFechado) return null
  return (
    <div ref={lugar} className="grid grid-cols-1 justify-items-start gap-3 rounded-md bg-elevado p-4 *:w-full">
      <ProgressoGeracao
        etapaAtual={(tarefa && TRABALHOS[tarefa.tipo]) ?? 'Carregando episódio...'}
        mensagem={tarefa?.mensagem}
        percentual={tarefa?.percentual ?? null}
        tempoEstimadoSeg={null}
        podeCancelar={false}
        onFechar={() => mudarMonologo({ progressoFechado: true })}
      />
      {slug && tarefa?.tipo === 'animacao' && (
        <button type="button" className="botao botao-pequeno w-auto!" onClick={() => atualizarAnimacaoBRV(slug)}>
          🔄 Atualizar
        </button>
      )}
    </div>
  )
}

function EscreverRoteiro() {
  const { fase, titulo, minutos } = useMonologo()
  const { ocupado } = useTrabalhoBRV()
  if (fase !== 'input') return null
  return (
    <BotaoDoPasso fazer={gerarRoteiroBRV} fazendo={ocupado && 'Gerando roteiro...'} disabled={!titulo.trim()}>
      📝 1. Gerar Roteiro — {minutos}min
    </BotaoDoPasso>
  )
}

/** The steps of the episode. Each shows what it has made, and the last one leads on. */
export function CartaoEtapas() {
  return (
    <section className="cartao grid grid-cols-1 gap-5">
      <header className="flex items-center gap-3">
        <span className="text-xl">🎬</span>
        <div>
          <h2 className="font-semibold text-lg">Animar Cenas (3-5s cada)</h2>
          <p className="text-sm text-suave">Passo a passo: roteiro → áudio → cenas → imagens → animação</p>
        </div>
      </header>
      <Passos />
      <Erro />
      <Andamento />
      <EscreverRoteiro />
      <Roteiro />
      <Personagem />
      <Narracao />
      <Cenas />
      <ImagensACriar />
      <ImagensCriadas />
      <PreviaEconomica />
      <Animacao />
      <Concluido />
    </section>
  )
}
