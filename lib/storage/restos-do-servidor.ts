import { existsSync } from 'node:fs'
import { readdir } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { estaVivo } from '@/lib/base/esta-vivo'
import { lerJsonSeguro } from '@/lib/base/json'
import { descartar, removerRestos } from '@/lib/base/pastas'
import { BLOCOS_FALADOS, dirQV } from './arquivos-do-projeto'
import { pastasDosEpisodios } from './pasta-episodio'
import { raizAntiga, raizDosProjetos } from './pasta-projeto'
import { lerRegistroDaNarracao } from './registro-da-narracao'

/** Where a preview was being made, and by which process. Earlier versions named none: theirs has ended. */
const PASTA_DA_PREVIA = /^abertura-profissional-(?:(\d+)-)?\w{6}$/

/** What earlier versions were making beside a film. No project's name begins with a full stop or an underscore. */
const DE_VERSAO_ANTERIOR = /^(?:\.(?:retoques|musica)-\w{6}|_(?:script_edit_1|previa_economica|preview)_tmp)$/

/** What nobody can remove belongs to another user, or is open. */
const apagar = (...caminho: string[]) => descartar(path.join(...caminho))

async function removerDaPasta(pasta: string): Promise<void> {
  await removerRestos(pasta, estaVivo)
  for (const nome of await readdir(pasta).catch(() => [])) {
    if (DE_VERSAO_ANTERIOR.test(nome)) await apagar(pasta, nome)
  }
}

async function removerPrevias(): Promise<void> {
  for (const nome of await readdir(tmpdir()).catch(() => [])) {
    const [previa, processo] = PASTA_DA_PREVIA.exec(nome) ?? []
    if (previa && !(processo && estaVivo(Number(processo)))) await apagar(tmpdir(), nome)
  }
}

/**
 * The blocks of a narration go once it is finished. Those of one that was cut off are paid speech, with which the next try
 * goes on.
 */
async function removerBlocosFalados(slug: string): Promise<void> {
  const { pasta, registro } = BLOCOS_FALADOS
  const qv = dirQV(slug)
  if (!existsSync(path.join(qv, pasta))) return
  const { id } = await lerJsonSeguro<{ id?: string }>(path.join(qv, registro), {})
  const estaPronta = id && id === (await lerRegistroDaNarracao(slug))?.blocos
  if (!estaPronta && existsSync(path.join(qv, registro))) return
  await apagar(qv, registro)
  await apagar(qv, pasta)
}

/** Removes the work that the end of the last server cut off: films and previews leave hundreds of megabytes. */
export async function removerRestosDoServidor(): Promise<void> {
  for (const raiz of [raizDosProjetos(), raizAntiga()]) {
    await removerDaPasta(raiz)
    for (const nome of await readdir(raiz).catch(() => [])) {
      for (const pasta of ['export', path.join('export', 'stems')]) await removerDaPasta(path.join(raiz, nome, pasta))
      await removerBlocosFalados(nome).catch(() => {}) // not every name in the folder is a project's
    }
  }
  for (const episodio of await pastasDosEpisodios()) {
    for (const pasta of ['', 'agnes', 'export', 'imagens']) await removerDaPasta(path.join(episodio, pasta))
  }
  await removerPrevias()
}
