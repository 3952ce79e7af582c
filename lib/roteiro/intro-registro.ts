import { existsSync } from 'node:fs'
import { rm } from 'node:fs/promises'
import path from 'node:path'
import type { IntroEpisodio } from '@/comum/contratos/intro'
import { comoRegistro } from '@/comum/registro'
import { ErroApp } from '@/lib/base/erro-app'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'

const arquivoDaIntro = (slug: string): string => path.join(pastaProjeto(slug), 'intro.json')

export const lerIntro = (slug: string): Promise<IntroEpisodio | null> =>
  lerJsonSeguro<IntroEpisodio | null>(arquivoDaIntro(slug), null)

/** Writing makes missing folders: an intro without its project would look like one. */
export function exigirPastaDaIntro(slug: string): void {
  if (!existsSync(pastaProjeto(slug))) throw new Error('Salve o projeto antes de criar a intro.')
}

function alterarIntro(slug: string, fn: (atual: IntroEpisodio | null) => IntroEpisodio): Promise<IntroEpisodio> {
  exigirPastaDaIntro(slug)
  return atualizarJson<IntroEpisodio | null, IntroEpisodio>(arquivoDaIntro(slug), null, fn)
}

export const guardarIntro = (slug: string, intro: IntroEpisodio): Promise<IntroEpisodio> =>
  alterarIntro(slug, () => intro)

export const criarRascunhoIntro = (projectName: string, linkedScript: string): IntroEpisodio => ({
  projectName,
  status: 'DRAFT',
  linkedScript,
  hook: '',
  mystery: '',
  tension: '',
  openLoop: '',
  scenes: [],
  imagePrompts: [],
  animationPrompts: [],
  episodio: null,
  geradoEm: new Date().toISOString(),
})

const naoEncontrada = () => new ErroApp(404, 'Intro não encontrada.')

export async function responderIntro(slug: string): Promise<{ intro: IntroEpisodio }> {
  const intro = await lerIntro(slug)
  if (!intro) throw naoEncontrada()
  return { intro }
}

/** The main script has changed: an approved intro keeps its content and says so, any other begins anew. */
export async function marcarIntro(slug: string, corpo: unknown): Promise<{ intro: IntroEpisodio }> {
  const { projectName, linkedScript } = comoRegistro(corpo)
  const intro = await alterarIntro(slug, (atual) =>
    atual?.status === 'APPROVED'
      ? { ...atual, status: 'NEEDS_UPDATE', linkedScript: String(linkedScript ?? atual.linkedScript) }
      : criarRascunhoIntro(String(projectName ?? slug), String(linkedScript ?? '')),
  )
  return { intro }
}

export async function editarIntro(slug: string, corpo: unknown): Promise<{ intro: IntroEpisodio }> {
  if (!(await lerIntro(slug))) throw naoEncontrada()
  const intro = await alterarIntro(slug, (atual) => {
    if (!atual) throw naoEncontrada()
    return { ...atual, ...comoRegistro(corpo) }
  })
  return { intro }
}

export async function excluirIntro(slug: string): Promise<{ ok: true }> {
  await rm(arquivoDaIntro(slug), { force: true }).catch(() => {})
  return { ok: true }
}
