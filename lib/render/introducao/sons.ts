import { escolherFaixaTipo } from '@/lib/bibliotecas/sfx'

type Procura = () => Promise<{ caminho: string } | null>

/** The first sound that one of the libraries has. One that can't be read has none. */
async function primeiro(procuras: Procura[]): Promise<string | null> {
  for (const procurar of procuras) {
    const achado = await procurar().catch(() => null)
    if (achado) return achado.caminho
  }
  return null
}

/** A recording of typing. */
export const acharTeclado = (): Promise<string | null> => primeiro([() => escolherFaixaTipo('teclado')])

/** The deep sound under a cut to black. */
export const acharBoom = (): Promise<string | null> => primeiro([])

/** What the channel's logo appears with. */
export const acharSomDaLogo = (): Promise<string | null> =>
  primeiro([() => escolherFaixaTipo('whoosh'), () => escolherFaixaTipo('impacto')])
