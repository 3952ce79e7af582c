import { existsSync } from 'node:fs'
import { mkdir, readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { escreverJsonAtomico } from './json'
import { darNome, descartar, remover } from './pastas'

/** What changes together in a folder. All paths begin there. */
export interface TrocaInteira {
  /** Files with their new content; null removes one. */
  escrever: Record<string, string | null>
  /** Files that get other names, all at once: one may take the name that another gives up. */
  renomear: Passo[]
}

type Passo = [de: string, para: string]

/** Holds what is new until it takes its place, and what was there before until all has taken it. */
const AREA = '.troca.tmp'
const PASSOS = path.join(AREA, 'passos.json')
/** Gone once every file that gets another name has given up its own: only then does the first take its new one. */
const MEIO = path.join(AREA, 'meio')

/**
 * Undoes a change that was cut off. Every step gave a file another name, so that a step has been taken exactly when its
 * file is no longer where it was; that holds as well where an earlier try at undoing was cut off.
 */
export async function desfazerTroca(pasta: string): Promise<void> {
  if (!existsSync(path.join(pasta, AREA))) return
  if (existsSync(path.join(pasta, PASSOS))) {
    const passos: Passo[] = JSON.parse(await readFile(path.join(pasta, PASSOS), 'utf8'))
    const meio = passos.findIndex(([de]) => de === MEIO)
    const comecados = existsSync(path.join(pasta, MEIO)) ? passos.slice(0, meio) : passos
    for (const [de, para] of comecados.reverse()) {
      if (!existsSync(path.join(pasta, de))) await darNome(path.join(pasta, para), path.join(pasta, de))
    }
    await remover(path.join(pasta, PASSOS))
  }
  await descartar(path.join(pasta, AREA))
}

/**
 * Changes many files of a folder, all or none: where a step fails, everything is as it was. What was cut off by the end
 * of the process, `desfazerTroca` undoes. Nobody else may write these files meanwhile.
 */
export async function trocarInteira(pasta: string, { escrever, renomear }: TrocaInteira): Promise<void> {
  await desfazerTroca(pasta)
  await mkdir(path.join(pasta, AREA), { recursive: true })
  try {
    const fora = renomear.map(([de], i): Passo => [de, path.join(AREA, `${i}.fora`)])
    const dentro = renomear.map(([, para], i): Passo => [path.join(AREA, `${i}.fora`), para])
    await writeFile(path.join(pasta, MEIO), '', { flush: true })
    const passos: Passo[] = [...fora, [MEIO, `${MEIO}.feito`], ...dentro]
    for (const [i, [arquivo, conteudo]] of Object.entries(escrever).entries()) {
      const [antes, novo] = [path.join(AREA, `${i}.antes`), path.join(AREA, `${i}.novo`)]
      if (existsSync(path.join(pasta, arquivo))) passos.push([arquivo, antes])
      if (conteudo === null) continue
      await mkdir(path.dirname(path.join(pasta, arquivo)), { recursive: true })
      await writeFile(path.join(pasta, novo), conteudo, { flush: true })
      passos.push([novo, arquivo])
    }
    await escreverJsonAtomico(path.join(pasta, PASSOS), passos)
    for (const [de, para] of passos) await darNome(path.join(pasta, de), path.join(pasta, para))
    // From here on there is nothing to undo.
    await darNome(path.join(pasta, PASSOS), path.join(pasta, AREA, 'feitos.json'))
  } catch (erro) {
    await desfazerTroca(pasta)
    throw erro
  }
  await descartar(path.join(pasta, AREA))
}
