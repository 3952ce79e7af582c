import { useQuery } from '@tanstack/react-query'
import { proximoPasso } from '@/comum/situacao'
import { nomeDaVoz } from '@/comum/vozes'
import { consultaManifesto } from '@/pagina/api/imagens'
import { consultaVideoFinal } from '@/pagina/api/video-final'
import { consultaVozesAzure } from '@/pagina/api/vozes'
import { obterCanal, useCanais } from './canais'
import {
  calcularEstadoImagens,
  type EstadoImagensProjeto,
  estimativas,
  type FaseDocumentario,
  faseDocumentario,
  narracaoPronta,
  totalTomadas,
} from './derivados'
import { usePassos } from './passos'
import { usePreferencias } from './preferencias'
import { useProjeto } from './projeto'
import { useRevisaoRoteiro } from './revisao-roteiro'
import { useTarefas } from './tarefas'

// What the screens show of the documentary in hand. Each value redraws only when it changes itself, not with every key.

export function useFaseDocumentario(): FaseDocumentario {
  const emAndamento = useTarefas((tarefas) => tarefas.emAndamento)
  const { feitos } = usePassos()
  // Whether the scenes wait for their review is known before the files are.
  return useProjeto((projeto) => faseDocumentario(projeto, emAndamento, proximoPasso(feitos)))
}

export function useNarracaoPronta(): boolean {
  const fase = useFaseDocumentario()
  return useProjeto((projeto) => narracaoPronta(projeto, fase))
}

/** The channel that the video belongs to. */
export function useCanalAtivo() {
  const channelId = usePreferencias((preferencias) => preferencias.channelId)
  return useCanais(() => obterCanal(channelId))
}

/** Whose voice speaks in the narration that exists; the next one may have another. */
export function useNomeDaVozNarrada(): string | null {
  const voz = useProjeto((projeto) => projeto.vozNarrada)
  const { data } = useQuery(consultaVozesAzure)
  return voz && nomeDaVoz(voz, data?.vozes)
}

/** How large the video is; as long as it has no scenes, how large it will be. */
export function useTamanhoDoVideo() {
  const duracaoAudioSeg = useProjeto((projeto) => projeto.duracaoAudioSeg)
  const duracaoTextoSeg = useRevisaoRoteiro(({ revisao }) => revisao?.duracaoEstimadaSeg ?? null)
  const cenas = useProjeto((projeto) => projeto.episodio?.cenas.length)
  const imagens = useProjeto((projeto) => totalTomadas(projeto.episodio))
  const estimado = estimativas({ duracaoAudioSeg }, usePreferencias(), duracaoTextoSeg)
  const segundos = estimado.duracaoReferenciaSeg
  return cenas === undefined
    ? { segundos, cenas: estimado.estimativaCenas, imagens: estimado.estimativaImagens, nota: ' (estimativa)' }
    : { segundos, cenas, imagens, nota: '' }
}

/** How many of the project's images lie on the disk. */
export function useEstadoImagens(): EstadoImagensProjeto {
  const slug = useProjeto((projeto) => projeto.slugSalvo)
  const temEpisodio = useProjeto((projeto) => projeto.episodio !== null)
  const totalCenasEsperadas = useProjeto((projeto) => totalTomadas(projeto.episodio))
  const projetoPersistido = slug !== '' && temEpisodio
  const { data: manifesto } = useQuery({ ...consultaManifesto(slug), enabled: projetoPersistido })
  return calcularEstadoImagens({ totalCenasEsperadas, manifesto, projetoPersistido })
}

/** The project's final video and preview, and the last run for the film; without a report while another one goes on. */
export function useVideoFinal() {
  const { data } = useQuery(consultaVideoFinal(useProjeto((projeto) => projeto.slugSalvo)))
  const { emAndamento: montando = false, falha = null, relatorio = null, filme = null, previa = null } = data ?? {}
  return { montando, falha, relatorio, filme, previa }
}
