import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { ProjetosSalvos } from '@/components/projetos/ProjetosSalvos'
import { consultaAnimacoesLocais } from '@/pagina/api/animacao'
import { useEstadoImagens, useVideoFinal } from '@/pagina/estado/documentario'
import {
  type ArtefatosWizard,
  calcularEtapas,
  type EtapaWizard,
  etapaVizinha,
  rotuloDaEtapa,
} from '@/pagina/estado/etapas-wizard'
import { usePassos } from '@/pagina/estado/passos'
import { useProjeto } from '@/pagina/estado/projeto'
import { useNumeroDoProjeto } from '@/pagina/estado/projeto-aberto'
import { estaGerando, useTarefas } from '@/pagina/estado/tarefas'
import { AnimationStep } from './AnimationStep'
import { EditingStep } from './EditingStep'
import { ExportStep } from './ExportStep'
import { ImagesStep } from './ImagesStep'
import { NarrationStep } from './NarrationStep'
import { ProductionStepper } from './ProductionStepper'
import { ProjectHeader } from './ProjectHeader'
import { ScriptStep } from './ScriptStep'

/** What the open project already has, for the steps. */
function useArtefatos() {
  const slug = useProjeto((projeto) => projeto.slugSalvo)
  const temNarracao = useProjeto((projeto) => projeto.duracaoAudioSeg !== null && !!projeto.episodio?.cenas.length)
  const { feitos, proximo } = usePassos()
  const { data: animacoes } = useQuery({ ...consultaAnimacoesLocais(slug), enabled: temNarracao })
  const { montando, filme } = useVideoFinal()
  const artefatos: ArtefatosWizard = {
    feitos,
    temNarracao,
    estadoImagensProjeto: useEstadoImagens(),
    totalAnimacoesEsperadas: animacoes?.total ?? 0,
    totalAnimacoesProntas: animacoes?.concluidas ?? 0,
    temVideo: montando || filme !== null,
  }
  return { artefatos, conhecidos: proximo !== undefined }
}

function Wizard() {
  const { artefatos, conhecidos } = useArtefatos()
  const resultado = calcularEtapas(artefatos)
  const emRascunho = useProjeto((projeto) => projeto.slugSalvo === '')
  const [escolhida, setEtapa] = useState<EtapaWizard | null>(null)
  // The first step is settled once it is known what the project has; typing never moves it on, and a draft is still typed.
  if (!escolhida && conhecidos) setEtapa(emRascunho ? 'roteiro' : resultado.etapaPadrao)
  // The later steps work on the scenes of the narration: when those are gone, as with a deleted project, so is the step.
  const ocupado = useTarefas(estaGerando)
  const semCenas = !artefatos.temNarracao && !ocupado && escolhida !== 'roteiro'
  const etapa = escolhida && !semCenas ? escolhida : resultado.etapaPadrao
  // While the project is being read no step shows: it could ask for what is long done.
  const aberta = escolhida && etapa
  const [mostrarProjetos, setMostrarProjetos] = useState(false)
  const navegacao = {
    onContinuar: () => setEtapa(etapaVizinha(etapa, 1)),
    onVoltar: () => (etapa === 'roteiro' ? setMostrarProjetos(true) : setEtapa(etapaVizinha(etapa, -1))),
  }
  const { etapaPadrao } = resultado
  const pronto = etapaPadrao === 'edicao' || etapaPadrao === 'exportacao'
  const antesDoFilme = pronto ? undefined : { rotulo: rotuloDaEtapa(etapaPadrao), ir: () => setEtapa(etapaPadrao) }
  return (
    <div className="flex min-h-dvh flex-col">
      <ProjectHeader onAbrirProjetosSalvos={() => setMostrarProjetos(true)} />
      <ProductionStepper etapaAtual={etapa} resultado={resultado} onSelecionar={setEtapa} />
      {!aberta && <span className="giro m-auto text-acento" role="status" aria-label="Abrindo o projeto" />}
      {aberta === 'roteiro' && <ScriptStep {...navegacao} />}
      {aberta === 'narracao' && (
        <NarrationStep {...navegacao} temNarracao={artefatos.temNarracao && artefatos.feitos.cenas} />
      )}
      {aberta === 'imagens' && <ImagesStep {...navegacao} onEditarRoteiro={() => setEtapa('roteiro')} />}
      {aberta === 'animacao' && <AnimationStep {...navegacao} />}
      {aberta === 'edicao' && <EditingStep {...navegacao} />}
      {aberta === 'exportacao' && <ExportStep onVoltar={navegacao.onVoltar} antes={antesDoFilme} />}
      {mostrarProjetos && <ProjetosSalvos onFechar={() => setMostrarProjetos(false)} />}
    </div>
  )
}

/** The guided road from the script to the film, a step at a time. */
export function WizardShell() {
  return <Wizard key={useNumeroDoProjeto()} />
}
