import { useState } from 'react'
import { RevisaoStoryboard } from '@/components/documentario/RevisaoStoryboard'
import { EscolhaDoMotor } from '@/components/images/EscolhaDoMotor'
import { ImagensAntigas } from '@/components/images/ImagensAntigas'
import { ImagensPorConferir } from '@/components/images/ImagensPorConferir'
import { ModelComparisonGallery } from '@/components/model-comparison/ModelComparisonGallery'
import { BannerVideoNoForno } from '@/components/ui/BannerVideoNoForno'
import { iniciarGeracaoImagens } from '@/pagina/acoes/imagens/iniciar-imagens'
import { manterAntigas } from '@/pagina/acoes/imagens/manter-imagens'
import { temMotorConfirmado } from '@/pagina/acoes/imagens/motor-imagens'
import { esperaAprovacao } from '@/pagina/estado/derivados'
import { useEstadoImagens } from '@/pagina/estado/documentario'
import { useAcompanharImagens, useFaltam, useMotorDoProjeto } from '@/pagina/estado/imagens-do-projeto'
import { mudarMotorImagens, useMotorImagens } from '@/pagina/estado/motor-imagens'
import { useProjeto } from '@/pagina/estado/projeto'
import { numeroDoProjeto } from '@/pagina/estado/projeto-aberto'
import { AvisoRoteiroEditado } from './AvisoRoteiroEditado'
import { ControlesDaTogether, MotorEmUso } from './ControlesDasImagens'
import { Fotos } from './Fotos'
import { BotaoContinuar, type Navegacao, PainelEtapa } from './PainelEtapa'
import { SceneReviewModal } from './SceneReviewModal'

interface Props extends Navegacao {
  onEditarRoteiro: () => void
}

export function ImagesStep({ onContinuar, onVoltar, onEditarRoteiro }: Props) {
  useAcompanharImagens()
  const slug = useProjeto((projeto) => projeto.slugSalvo)
  const emRevisao = useProjeto(({ episodio }) => esperaAprovacao(episodio))
  const { totalImagensValidas, totalCenasEsperadas, estadoImagens, aguardandoManifesto } = useEstadoImagens()
  const completa = estadoImagens === 'completa'
  const antigas = useFaltam() > 0 // all are there, but some belong to other scenes or engines
  const { confirmado } = useMotorDoProjeto()
  const trocando = useMotorImagens((motores) => motores.trocando)
  // With the scenes approved, the engine is the next step.
  const escolhaPendente = !confirmado && !emRevisao && !completa
  const escolhendo = trocando || escolhaPendente
  const [comparando, setComparando] = useState(false)
  // Null while the review is closed; open, it may begin at one picture.
  const [revisando, setRevisando] = useState<{ chave?: string } | null>(null)
  // The scenes were approved in order to have their pictures: once there is an engine, it begins.
  const [gerarDepois, setGerarDepois] = useState(false)
  const aprovado = async () => {
    const numero = numeroDoProjeto()
    const confirmado = await temMotorConfirmado(slug)
    if (numero !== numeroDoProjeto()) return
    if (confirmado) return iniciarGeracaoImagens()
    setGerarDepois(true)
    mudarMotorImagens({ trocando: true })
  }
  const gerar = () => {
    setGerarDepois(false)
    iniciarGeracaoImagens()
  }
  const continuar = async () => {
    if (await manterAntigas()) onContinuar()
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
          {completa && <ImagensAntigas />}
          <BotaoContinuar falta={completa ? undefined : falta} discreto={emRevisao || antigas} onClick={continuar}>
            Continuar para animação →
          </BotaoContinuar>
        </>
      }
    >
      <div className="grid grid-cols-1 items-start gap-6 md:grid-cols-[300px_minmax(0,1fr)] xl:grid-cols-[320px_minmax(0,1fr)]">
        <section className="cartao grid grid-cols-1 gap-4">
          <button
            type="button"
            className="botao botao-quieto -ml-3.5 justify-self-start"
            onClick={() => setComparando(true)}
          >
            Comparar modelos
          </button>
          <ControlesDaTogether emRevisao={emRevisao} escolhendo={escolhendo} />
          <MotorEmUso emRevisao={emRevisao} escolhaPendente={escolhaPendente} />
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
      {comparando && <ModelComparisonGallery onClose={() => setComparando(false)} />}
      {revisando && <SceneReviewModal inicial={revisando.chave} onFechar={() => setRevisando(null)} />}
    </PainelEtapa>
  )
}
