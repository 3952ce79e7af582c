import { useState } from 'react'
import { RevisaoStoryboard } from '@/components/documentario/RevisaoStoryboard'
import { BotaoGerarImagens } from '@/components/images/BotaoGerarImagens'
import { EscolhaDoMotor } from '@/components/images/EscolhaDoMotor'
import { ImageGenerationControls } from '@/components/images/ImageGenerationControls'
import { ImagensPorConferir } from '@/components/images/ImagensPorConferir'
import { BannerVideoNoForno } from '@/components/ui/BannerVideoNoForno'
import { iniciarGeracaoImagens } from '@/pagina/acoes/imagens/iniciar-imagens'
import { useEstadoImagens } from '@/pagina/estado/documentario'
import { useAcompanharImagens, useFaltam, useMotorDoProjeto, useMotorEfetivo } from '@/pagina/estado/imagens-do-projeto'
import { modeloConfirmado, mudarMotorImagens, temChaves, useMotorImagens } from '@/pagina/estado/motor-imagens'
import { useProjeto } from '@/pagina/estado/projeto'
import { estaGerando, useTarefa, useTarefas } from '@/pagina/estado/tarefas'
import { abrirSobreposicao } from '@/pagina/estado/tela'
import { AvisoRoteiroEditado } from './AvisoRoteiroEditado'
import { Fotos } from './Fotos'
import { BotaoContinuar, type Navegacao, PainelEtapa } from './PainelEtapa'
import { SceneReviewModal } from './SceneReviewModal'

/** Which engine is at work, and the way to another one. */
function Motor({ emRevisao, escolhaPendente }: { emRevisao: boolean; escolhaPendente: boolean }) {
  const motor = useMotorEfetivo()
  const { escolhido, confirmado } = useMotorDoProjeto()
  const trocando = useMotorImagens((motores) => motores.trocando)
  const { totalCenasEsperadas, estadoImagens } = useEstadoImagens()
  const tarefa = useTarefa('imagens')
  const porRefazer = useFaltam()
  const todasProntas = estadoImagens === 'completa'
  const completa = todasProntas && porRefazer === 0
  return (
    <div className="grid grid-cols-1 gap-1 border-linha border-t pt-4 text-sm text-suave">
      <p>
        Motor de geração: <span className="text-texto">{motor?.rotulo ?? 'Automático'}</span>
      </p>
      <p className="mb-2">{totalCenasEsperadas} cenas no roteiro</p>
      {tarefa ? (
        <button type="button" className="botao botao-pequeno" disabled aria-busy>
          ⏳ {tarefa.mensagem || 'Gerando…'}
        </button>
      ) : escolhaPendente && !trocando ? null : trocando || !confirmado || completa ? (
        <button
          type="button"
          className="botao botao-pequeno"
          disabled={completa}
          aria-expanded={trocando}
          onClick={() => mudarMotorImagens({ trocando: !trocando })}
        >
          Configurar acima
        </button>
      ) : (
        <>
          {todasProntas && <p className="text-aviso">⚠ {porRefazer} ainda são as antigas.</p>}
          {/* Nothing but Together's pictures, and none yet: that is what the controls above begin. */}
          {(escolhido.modo !== 'together' || estadoImagens !== 'nenhuma') && (
            <BotaoGerarImagens className={`px-2 ${emRevisao || todasProntas ? '' : 'botao-principal'}`} />
          )}
          <button
            type="button"
            className="botao botao-quieto botao-pequeno"
            onClick={() => mudarMotorImagens({ trocando: true })}
          >
            Trocar motor
          </button>
        </>
      )}
    </div>
  )
}

/** Model, size and pace with their price. They belong to Together, which needs its key. */
function Controles({ podeSerPrincipal }: { podeSerPrincipal: boolean }) {
  const slug = useProjeto((projeto) => projeto.slugSalvo)
  const segundos = useProjeto((projeto) => projeto.episodio?.duracaoRealSeg ?? 0)
  const {
    totalCenasEsperadas: total,
    totalImagensValidas: prontas,
    estadoImagens,
    podeGerarImagens,
  } = useEstadoImagens()
  const { credenciais, escolhido } = useMotorDoProjeto()
  const semEscolha = !temChaves(escolhido.modo, credenciais)
  const criando = useTarefa('imagens') !== undefined
  const gerando = useTarefas(estaGerando)
  const semChave = credenciais?.togetherConfigurada === false
  return (
    <>
      <ImageGenerationControls
        durationSeconds={segundos}
        plannedScenes={total}
        missing={total - prontas || total}
        inicial={modeloConfirmado(slug)}
        principal={podeSerPrincipal && (semEscolha || escolhido.modo === 'together') && estadoImagens === 'nenhuma'}
        disabled={criando || gerando || !podeGerarImagens || semChave}
        onConfirmed={iniciarGeracaoImagens}
      />
      {semChave && (
        <p className="text-sm text-suave">
          Together não configurado.{' '}
          <button type="button" className="elo" onClick={() => abrirSobreposicao('configuracoes')}>
            Abrir configurações
          </button>{' '}
          ou escolha outro motor.
        </p>
      )}
    </>
  )
}

interface Props extends Navegacao {
  onEditarRoteiro: () => void
}

export function ImagesStep({ onContinuar, onVoltar, onEditarRoteiro }: Props) {
  useAcompanharImagens()
  const emRevisao = useProjeto(({ episodio }) => !!episodio?.audioFirstPipeline && !episodio.aprovadoParaImagens)
  const { totalImagensValidas, totalCenasEsperadas, estadoImagens, aguardandoManifesto } = useEstadoImagens()
  const completa = estadoImagens === 'completa'
  const { credenciais, escolhido, confirmado } = useMotorDoProjeto()
  const trocando = useMotorImagens((motores) => motores.trocando)
  // With the scenes approved, the engine is the next step.
  const escolhaPendente = !confirmado && !emRevisao && !completa
  const escolhendo = trocando || escolhaPendente
  // Null while the review is closed; open, it may begin at one picture.
  const [revisando, setRevisando] = useState<{ chave?: string } | null>(null)
  // The scenes were approved in order to have their pictures: once there is an engine, it begins.
  const [gerarDepois, setGerarDepois] = useState(false)
  const aprovado = () => {
    if (confirmado && !trocando) return iniciarGeracaoImagens()
    setGerarDepois(true)
    mudarMotorImagens({ trocando: true })
  }
  const gerar = () => {
    setGerarDepois(false)
    iniciarGeracaoImagens()
  }
  const falta = `Gere todas as imagens antes de continuar (${totalImagensValidas} de ${totalCenasEsperadas} prontas).`
  return (
    <PainelEtapa
      largo
      onVoltar={onVoltar}
      acoes={
        <>
          <button type="button" className="botao min-h-11" onClick={() => setRevisando({})}>
            Revisar imagens
          </button>
          <BotaoContinuar falta={completa ? undefined : falta} onClick={onContinuar}>
            Continuar para animação →
          </BotaoContinuar>
        </>
      }
    >
      <div className="grid grid-cols-1 items-start gap-6 md:grid-cols-[300px_minmax(0,1fr)] xl:grid-cols-[320px_minmax(0,1fr)]">
        <section className="cartao grid grid-cols-1 gap-4">
          <Controles podeSerPrincipal={!emRevisao && (!escolhendo || !temChaves(escolhido.modo, credenciais))} />
          <Motor emRevisao={emRevisao} escolhaPendente={escolhaPendente} />
        </section>
        <div className="grid grid-cols-1 gap-4">
          <BannerVideoNoForno />
          <AvisoRoteiroEditado />
          {escolhendo && (
            <div className="cartao">
              <EscolhaDoMotor aoConfirmar={gerarDepois ? gerar : undefined} />
            </div>
          )}
          {emRevisao ? (
            <RevisaoStoryboard onEditarRoteiro={onEditarRoteiro} onAprovado={aprovado} />
          ) : aguardandoManifesto ? (
            <ImagensPorConferir />
          ) : (
            <Fotos aoAbrir={(chave) => setRevisando({ chave })} />
          )}
        </div>
      </div>
      {revisando && <SceneReviewModal inicial={revisando.chave} onFechar={() => setRevisando(null)} />}
    </PainelEtapa>
  )
}
