import type { Passo } from '@/comum/situacao'
import type { FaseDocumentario } from './derivados'

interface EtapaFluxoRoteiro {
  n: number
  label: string
  status: 'pending' | 'active' | 'done'
}

interface Situacao {
  fase: FaseDocumentario
  temRoteiro: boolean
  narrado: boolean
  segmentado: boolean
  aprovado: boolean
}

/** The way of a script to its scenes, a step at a time. */
export function fluxoDoRoteiro({ fase, temRoteiro, narrado, segmentado, aprovado }: Situacao): EtapaFluxoRoteiro[] {
  // The first of the two that holds decides.
  const passos: [label: string, ativa: boolean, feita: boolean][] = [
    ['Gerando roteiro', fase === 'gerando-roteiro', temRoteiro],
    ['Roteiro pronto para revisão', !narrado && temRoteiro && fase === 'input', narrado],
    ['Gerando narração', fase === 'dublando', narrado],
    ['Processando narração', fase === 'dublando', narrado],
    ['Gerando/alinhando SRT', fase === 'gerando-cenas', segmentado],
    ['Narração pronta para revisão', narrado && !segmentado && fase === 'audio-pronto', narrado],
    ['Dividindo a história em cenas', fase === 'gerando-cenas', segmentado],
    ['Pronto para gerar imagens', segmentado && !aprovado, segmentado],
  ]
  return passos.map(([label, ativa, feita], indice) => ({
    n: indice + 1,
    label,
    status: ativa ? 'active' : feita ? 'done' : 'pending',
  }))
}

const DEPOIS_DAS_IMAGENS: Partial<Record<Passo, string>> = {
  clipes: 'Pronto para animar as imagens',
  filme: 'Pronto para gerar o vídeo final',
}

/** `proximo` is the next step on the road to the film, null when that is finished. */
export const etapaAtualDoFluxo = (
  etapas: EtapaFluxoRoteiro[],
  temRoteiro: boolean,
  proximo: Passo | null | undefined,
): string =>
  etapas.find(({ status }) => status === 'active')?.label ??
  (proximo === null ? 'Vídeo final gerado' : DEPOIS_DAS_IMAGENS[proximo ?? 'imagens']) ??
  (temRoteiro ? 'Pronto para gerar imagens' : 'Aguardando roteiro')
