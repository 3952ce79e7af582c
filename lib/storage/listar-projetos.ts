import { mkdir, stat } from 'node:fs/promises'
import path from 'node:path'
import type { Projeto, ResumoProjeto } from '@/comum/projeto'
import { comoTexto } from '@/comum/registro'
import { mapearComLimite } from '@/lib/base/mapear-com-limite'
import { ehTemporario, listarPasta } from '@/lib/base/pastas'
import { registroGlobal } from '@/lib/base/processo-global'
import { temQV } from './arquivos-do-projeto'
import { situacaoDasTarefas } from './falas-encomendadas'
import { raizAntiga, raizDosProjetos } from './pasta-projeto'
import { lerRegistro } from './projetos'

const VISIBILIDADES_OCULTAS = ['internal_test', 'golden', 'fixture', 'e2e', 'temporary']

interface Linha {
  /** When and how large the record was when it was read. */
  marca: string
  /** Null: hidden from the list. */
  resumo: ResumoProjeto | null
}

function resumir(projeto: Projeto): ResumoProjeto | null {
  if (VISIBILIDADES_OCULTAS.includes(projeto.visibility ?? '')) return null
  const { slug, nome, atualizadoEm, episodio, tipoConteudo, channelId, channelProfileSnapshot } = projeto
  const totalCenas = episodio ? episodio.cenas.length : 0
  return {
    slug,
    nome,
    atualizadoEm,
    totalCenas,
    tipoConteudo,
    channelId,
    temChannelSnapshot: channelProfileSnapshot != null,
  }
}

/** Records hold whole episodes, so a row is read again only when its file has changed. */
async function lerLinha(pasta: string): Promise<ResumoProjeto | null> {
  const linhas = registroGlobal('__lumoraLinhasDeProjetos', () => new Map<string, Linha>())
  const { mtimeMs, size } = await stat(path.join(pasta, 'projeto.json'))
  const marca = `${mtimeMs}:${size}:${temQV(pasta)}`
  const conhecida = linhas.get(pasta)
  if (conhecida?.marca === marca) return conhecida.resumo
  const resumo = resumir(await lerRegistro(pasta))
  linhas.set(pasta, { marca, resumo })
  return resumo
}

async function listarRaiz(raiz: string): Promise<[string, ResumoProjeto][]> {
  const entradas = await listarPasta(raiz).catch(() => [])
  const pastas = entradas.filter(({ nome, tipo }) => tipo === 'pasta' && !ehTemporario(nome))
  const linhas = await mapearComLimite(pastas, 16, async ({ nome }) => {
    const resumo = await lerLinha(path.join(raiz, nome)).catch(() => null) // no project, or a broken one
    return resumo && ([nome, resumo] satisfies [string, ResumoProjeto])
  })
  return linhas.filter((linha) => linha !== null)
}

/** Every visible project, newest first. A folder in the projects folder hides an old one of the same name. */
export async function listarProjetos(): Promise<ResumoProjeto[]> {
  await mkdir(raizDosProjetos(), { recursive: true })
  const porPasta = new Map<string, ResumoProjeto>()
  for (const raiz of new Set([raizDosProjetos(), raizAntiga()])) {
    for (const [pasta, resumo] of await listarRaiz(raiz)) {
      if (!porPasta.has(pasta)) porPasta.set(pasta, resumo)
    }
  }
  // Records are not checked: one that was edited by hand must not take the others' list away.
  const quando = ({ atualizadoEm }: ResumoProjeto) => comoTexto(atualizadoEm)
  const resumos = [...porPasta.values()].sort((a, b) => quando(b).localeCompare(quando(a)))
  return mapearComLimite(resumos, 16, async (resumo) => ({
    ...resumo,
    tarefas: await situacaoDasTarefas(resumo.slug),
  }))
}
