import { registroGlobal } from '@/lib/base/processo-global'

/** One stage of the latest generation, for whoever looks for a fault. */
export interface EntradaDiagnostico {
  ts: string
  stage: string
  msg: string
  sceneCount?: number
  erros?: number
}

const entradas = () => registroGlobal('__lumoraDiagnosticoQuorvel', (): EntradaDiagnostico[] => [])

export const obterDiagnostico = (): EntradaDiagnostico[] => [...entradas()]

export const limparDiagnostico = (): void => void entradas().splice(0)

export function anotarEtapa(
  stage: string,
  msg: string,
  numeros: Pick<EntradaDiagnostico, 'sceneCount' | 'erros'> = {},
): void {
  console.log(`[QV-Pipeline][${stage}] ${msg}`)
  entradas().push({ ts: new Date().toISOString(), stage, msg, ...numeros })
}
