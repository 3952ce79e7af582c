import { readdir } from 'node:fs/promises'
import path from 'node:path'
import { mensagemDe } from '@/lib/base/erro-app'
import { desfazerTroca } from '@/lib/base/troca-inteira'
import { raizAntiga } from './pasta-projeto'
import { diretorioProjetos } from './paths'

/** Undoes what the end of the last server cut off in the middle, before anybody reads or writes a project. */
export async function desfazerTrocasCortadas(): Promise<void> {
  for (const raiz of [diretorioProjetos(), raizAntiga()]) {
    for (const nome of await readdir(raiz).catch(() => [])) {
      await desfazerTroca(path.join(raiz, nome)).catch((erro) => console.error(`[projetos] ${nome}:`, mensagemDe(erro)))
    }
  }
}
