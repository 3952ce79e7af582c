import { stat } from 'node:fs/promises'
import path from 'node:path'
import { comoRegistro } from '@/comum/registro'
import { pastaDocumentos } from './host/pastas'
import { gravarJson, lerJson } from './json'

interface PreferenciasApp {
  /** As the user picked it. */
  pastaProjetos?: string
}

const arquivo = (userDataDir: string) => path.join(userDataDir, 'preferencias.json')

async function ler(userDataDir: string): Promise<PreferenciasApp> {
  return comoRegistro(await lerJson(arquivo(userDataDir)).catch(() => undefined))
}

const ehPasta = (caminho: string) =>
  stat(caminho).then(
    (estado) => estado.isDirectory(),
    () => false,
  )

/** The projects folder that the user chose, while it is there. */
export async function obterPastaProjetosConfigurada(userDataDir: string): Promise<string | null> {
  const { pastaProjetos } = await ler(userDataDir)
  return typeof pastaProjetos === 'string' && (await ehPasta(pastaProjetos)) ? pastaProjetos : null
}

export async function pastaProjetosEfetiva(userDataDir: string): Promise<string> {
  return (await obterPastaProjetosConfigurada(userDataDir)) ?? path.join(await pastaDocumentos(), 'Lumora', 'Projetos')
}

/** Holds from the next start on: a running server keeps its folder. */
export async function salvarPastaProjetos(userDataDir: string, pastaProjetos: string): Promise<void> {
  if (!(await ehPasta(pastaProjetos))) throw new Error('Caminho selecionado não existe ou não é uma pasta.')
  await gravarJson(arquivo(userDataDir), { ...(await ler(userDataDir)), pastaProjetos })
}
