import { readdir, stat } from 'node:fs/promises'
import path from 'node:path'
import type { MetaEpisodioBRV } from '@/comum/bravelo'
import type { BadgeBRV, EntradaHistoricoBRV } from '@/comum/contratos/bravelo'
import { comoTexto, ehRegistro } from '@/comum/registro'
import { carregarJobsAnimacao } from '@/lib/animacao/agnes-jobs'
import { ErroApp } from '@/lib/base/erro-app'
import { lerJsonSeguro } from '@/lib/base/json'
import { mapearComLimite } from '@/lib/base/mapear-com-limite'
import { remover } from '@/lib/base/pastas'
import { anotarExclusao } from '@/lib/base/pastas-do-pedido'
import { pastaBaseBRV, pastasDosEpisodios } from '@/lib/storage/pasta-episodio'
import { estaEmTarefa } from '@/lib/storage/tarefas'
import { lerEpisodioBRV } from './episodio-guardado'

type Episodio = Awaited<ReturnType<typeof lerEpisodioBRV>>

/** A row's `slug` is the folder's name: it is what the page resumes and deletes, also where a folder was copied by hand. */
const finalizado = (slug: string, meta: MetaEpisodioBRV, pastaClipes?: string): EntradaHistoricoBRV => ({
  ...meta,
  slug,
  tipo: pastaClipes ? 'video' : 'zip',
  ...(pastaClipes && { pastaClipes }),
  status: 'finalizado',
  badge: 'Finalizado',
  ultimoSalvamentoEm: comoTexto(meta.criadoEm),
})

const estaAnimando = (pasta: string) => estaEmTarefa({ pasta }, 'animacao')

/** An episode without a film: the last of its steps tells how far it is, and when somebody worked on it. */
async function lerEpisodioEmAndamentoBRV(
  slug: string,
  pasta: string,
  { roteiro, personagem, audio, cenas, imagens }: Episodio,
): Promise<EntradaHistoricoBRV | null> {
  if (!roteiro) return null
  const prontas = imagens?.filter(Boolean).length ?? 0
  const jobs = Object.values((await carregarJobsAnimacao(slug, pasta)).jobs)
  const depoisDasImagens = cenas && prontas >= cenas.length ? 'Aguardando animações' : 'Gerando imagens'
  const passos: [arquivo: string, feito: boolean, badge: BadgeBRV][] = [
    ['script.json', true, 'Em andamento'],
    ['character.json', personagem !== null, 'Em andamento'],
    ['audio_meta.json', audio !== null, 'Em andamento'],
    ['cenas.json', cenas !== null, 'Aguardando imagens'],
    ['cenas_com_imagem.json', prontas > 0, depoisDasImagens],
    [path.join('agnes', 'animacao-jobs.json'), prontas > 0 && jobs.length > 0, 'Gerando animações'],
  ]
  const falhou = jobs.some(({ status }) => status === 'failed')
  const [ultimo, , badge] = passos.findLast(([, feito]) => feito) as (typeof passos)[number]
  const mudadoEm = (arquivo: string) =>
    stat(path.join(pasta, arquivo)).then(
      ({ mtime }) => mtime.toISOString(),
      () => new Date().toISOString(),
    )
  return {
    slug,
    titulo: roteiro.titulo_episodio || slug,
    papel_identificado: roteiro.papel_identificado || '',
    estagios: 0,
    total_cenas: cenas?.length ?? 0,
    duracao_real_segundos: 0,
    criadoEm: await mudadoEm('script.json'),
    tipo: 'video',
    status: 'em_andamento',
    badge: estaAnimando(pasta) ? 'Gerando animações' : falhou ? 'Erro recuperável' : badge,
    ultimoSalvamentoEm: await mudadoEm(ultimo),
    totalImagensConcluidas: prontas || null,
    totalAnimacoesConcluidas: jobs.length ? jobs.filter(({ status }) => status === 'completed').length : null,
  }
}

async function lerLinha(pasta: string): Promise<EntradaHistoricoBRV | null> {
  const base = path.dirname(pasta)
  const slug = path.basename(base)
  const episodio = await lerEpisodioBRV(pasta)
  if (episodio.meta && !estaAnimando(pasta)) return finalizado(slug, episodio.meta, path.join(pasta, 'export'))
  const antigo = await lerJsonSeguro<MetaEpisodioBRV | null>(path.join(base, 'bravelo', 'meta.json'), null)
  return ehRegistro(antigo) ? finalizado(slug, antigo) : lerEpisodioEmAndamentoBRV(slug, pasta, episodio)
}

/** Every episode, the last one worked on first. */
export async function listarHistoricoBRV(): Promise<EntradaHistoricoBRV[]> {
  const linhas = await mapearComLimite(await pastasDosEpisodios(), 16, lerLinha)
  return linhas
    .filter((linha) => linha !== null)
    .sort((a, b) => b.ultimoSalvamentoEm.localeCompare(a.ultimoSalvamentoEm))
}

/** Removes an episode's folder; work that still runs for it brings nothing back. A missing one is no failure. */
export async function excluirEpisodioBRV(slug: string): Promise<void> {
  let base: string
  try {
    base = pastaBaseBRV(slug)
  } catch (cause) {
    throw new ErroApp(400, 'slug obrigatório', { cause })
  }
  anotarExclusao(base)
  // What it is listed by goes last: where another program holds a file, the episode can be deleted again.
  const pasta = path.join(base, 'audio-first')
  for (const nome of await readdir(pasta).catch(() => [])) {
    if (!['script.json', 'meta.json'].includes(nome)) await remover(path.join(pasta, nome))
  }
  await remover(base)
}
