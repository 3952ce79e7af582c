import { readFile } from 'node:fs/promises'

/** The application's version; null when its package.json cannot tell. */
export async function lerVersaoPacote(): Promise<string | null> {
  try {
    const { version } = JSON.parse(await readFile('package.json', 'utf8'))
    return typeof version === 'string' ? version : null
  } catch {
    return null
  }
}
