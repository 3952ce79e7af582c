import path from 'node:path'
import { type Execucao, executar } from './executar'

/**
 * Runs a Python script of `scripts/`, the place for a program of the user's own: with the Python that he names in
 * PYTHON_PATH, else with the one on the search path. Where he has named none and that one is missing or fails, our own
 * program does the work, with the same arguments and the same output.
 */
export async function executarScript(
  script: string,
  proprio: string,
  args: string[],
  opcoes: Parameters<typeof executar>[2] = {},
): Promise<Execucao> {
  const env = { ...opcoes.env, PYTHONIOENCODING: 'utf-8', LUMORA_NODE: process.execPath }
  const rodar = (programa: string, nome: string) =>
    executar(programa, [path.join(process.cwd(), 'scripts', nome), ...args], { ...opcoes, env })
  const doUsuario = process.env.PYTHON_PATH
  const feita = await rodar(doUsuario || 'python', script)
  if (feita.ok || doUsuario || feita.interrupcao === 'cancelado') return feita
  return rodar(process.execPath, proprio)
}
