import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { BarraDeAcao } from '@/components/documentario/BarraDeAcao'
import { Falha } from '@/components/ui/Falha'
import { Marcador } from '@/components/ui/Marcador'
import type { ValidacaoPastaAnimacoes } from '@/comum/contratos/animacao'
import type { ResultadoEdicaoVideoPronto } from '@/comum/contratos/render'
import {
  compilarAnimacoes,
  JA_EM_MONTAGEM,
  type PedidoCompilacao,
  validarAssociacao,
} from '@/pagina/acoes/finalizar-video'
import { consultaProjetos } from '@/pagina/api/projetos'
import { lumora } from '@/pagina/desktop'
import { estaMontando, useTarefasDe } from '@/pagina/estado/tarefas'
import { AssociacaoDosClipes } from './AssociacaoDosClipes'
import { CampoDeCaminho } from './CampoDeCaminho'
import { EmCurso } from './EmCurso'
import { VideoCompilado } from './VideoCompilado'

type Etapa =
  | { nome: 'selecionar'; erro?: string }
  | { nome: 'validando' }
  | { nome: 'revisar'; validacao: ValidacaoPastaAnimacoes }
  | { nome: 'compilando' }
  | { nome: 'concluido'; resultado: ResultadoEdicaoVideoPronto }

const CLIPES_CURTOS: [PedidoCompilacao['comportamentoCurto'], string][] = [
  ['congelar', 'Congelar o último frame até completar a duração'],
  ['imagem-original', 'Completar com a imagem original da cena'],
]

interface PropsSelecao {
  pedido: PedidoCompilacao
  mudar: (mudanca: Partial<PedidoCompilacao>) => void
  erro?: string
  aoFalhar: (erro: string) => void
  aoValidar: () => void
}

function Selecao({ pedido, mudar, erro, aoFalhar, aoValidar }: PropsSelecao) {
  const { slug, pastaAnimacoes, comportamentoCurto, silenciarAudioExterno } = pedido
  const { data: projetos = [] } = useQuery(consultaProjetos)
  return (
    <section className="cartao grid grid-cols-1 gap-5">
      <label className="grid grid-cols-1 gap-1 text-sm text-suave">
        1. Selecione um projeto
        <select
          className="campo text-base text-texto"
          value={slug}
          onChange={({ target }) => mudar({ slug: target.value })}
        >
          <option value="">Escolha um projeto...</option>
          {projetos.map((projeto) => (
            <option key={projeto.slug} value={projeto.slug}>
              {projeto.nome} ({projeto.totalCenas} cenas)
            </option>
          ))}
        </select>
      </label>
      <CampoDeCaminho
        rotulo="2. Pasta com os vídeos animados"
        placeholder="Cole ou selecione a pasta com cena_001.mp4, cena_002.mp4..."
        valor={pastaAnimacoes}
        aoMudar={(pasta) => mudar({ pastaAnimacoes: pasta })}
        selecionar={lumora()?.finalizarVideo.escolherPasta}
        aoFalhar={aoFalhar}
      />
      <fieldset className="grid grid-cols-1 gap-2">
        <legend className="pb-2 text-sm text-suave">3. Comportamento para clipes mais curtos que a cena</legend>
        {CLIPES_CURTOS.map(([comportamento, rotulo]) => (
          <label key={comportamento} className="flex items-center gap-3">
            <input
              type="radio"
              name="clipes-curtos"
              checked={comportamento === comportamentoCurto}
              onChange={() => mudar({ comportamentoCurto: comportamento })}
            />
            {rotulo}
          </label>
        ))}
      </fieldset>
      <Marcador marcado={silenciarAudioExterno} aoMudar={(silenciar) => mudar({ silenciarAudioExterno: silenciar })}>
        Silenciar o áudio dos clipes externos (recomendado — usa a narração/música/SFX do projeto)
      </Marcador>
      <BarraDeAcao>
        <Falha>{erro}</Falha>
        <button
          type="button"
          className="botao botao-principal justify-self-start"
          disabled={!slug || !pastaAnimacoes.trim()}
          onClick={aoValidar}
        >
          Validar associação
        </button>
      </BarraDeAcao>
    </section>
  )
}

/** Makes a project's film of a folder of clips, after showing which of them fit. */
export function CompilarAnimacoes() {
  const [etapa, irPara] = useState<Etapa>({ nome: 'selecionar' })
  const [pedido, setPedido] = useState<PedidoCompilacao>({
    ...{ slug: '', pastaAnimacoes: '' },
    ...{ comportamentoCurto: 'congelar', silenciarAudioExterno: true },
  })
  const montando = estaMontando(useTarefasDe(pedido.slug))
  const selecionar = (erro?: string) => irPara({ nome: 'selecionar', erro })

  const validar = async () => {
    irPara({ nome: 'validando' })
    const validacao = await validarAssociacao(pedido)
    if (typeof validacao === 'string') selecionar(validacao)
    else irPara({ nome: 'revisar', validacao })
  }
  const compilar = async () => {
    irPara({ nome: 'compilando' })
    irPara({ nome: 'concluido', resultado: await compilarAnimacoes(pedido) })
  }

  switch (etapa.nome) {
    case 'selecionar':
      return (
        <Selecao
          pedido={pedido}
          mudar={(mudanca) => setPedido((antes) => ({ ...antes, ...mudanca }))}
          erro={etapa.erro}
          aoFalhar={selecionar}
          aoValidar={validar}
        />
      )
    case 'validando':
      return <EmCurso key="validando">Validando mídia...</EmCurso>
    case 'revisar':
      return (
        <section className="cartao grid grid-cols-1 gap-4">
          <AssociacaoDosClipes validacao={etapa.validacao} />
          <div className="flex flex-wrap items-center gap-2">
            <button type="button" className="botao min-h-11" onClick={() => selecionar()}>
              Voltar e ajustar
            </button>
            <button
              type="button"
              className="botao botao-principal"
              disabled={montando}
              title={montando ? JA_EM_MONTAGEM : undefined}
              onClick={compilar}
            >
              Compilar com o padrão profissional
            </button>
          </div>
        </section>
      )
    case 'compilando':
      return <EmCurso key="compilando">Preparando arquivos...</EmCurso>
    case 'concluido':
      return (
        <VideoCompilado resultado={etapa.resultado} outro="Compilar outro projeto" aoRecomecar={() => selecionar()} />
      )
  }
}
