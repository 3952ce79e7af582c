import type { Episodio, Tomada } from '@/comum/episodio'
import { atualizarJob } from '@/lib/storage/jobs'
import {
  classificarPromptTomada,
  type RelatorioPromptsCorrompidos,
  relatorioPromptsCorrompidos,
} from './prompt-classifier'
import { QV_NEGATIVE, QV_NEGATIVE_HUMAN_REQUIRED } from './quorvel-padroes'
import { type PromptsRestaurados, regenerarLotePrompts } from './restore-batch'

export type PromptsPorCena = ReadonlyMap<number, PromptsRestaurados>

interface Opcoes {
  slug: string
  jobId?: string
  /** How many scenes the model is asked for at once. */
  porLote: number
  sinal?: AbortSignal
  /** Called with all prompts so far after each batch, so that none of them is asked for twice. */
  aoConcluirLote: (prompts: PromptsPorCena) => Promise<void>
}

interface Restauracao {
  prompts: PromptsPorCena
  relatorio: RelatorioPromptsCorrompidos
}

function restaurarTomada(tomada: Tomada, k: number, { prompts, comPessoas }: PromptsRestaurados): Tomada {
  // Closeness to the narration does not count here: a long English prompt is one that the model may write again.
  if (!classificarPromptTomada(tomada.prompt).corrompido) return tomada
  return {
    ...tomada,
    prompt: prompts[k] ?? prompts[2],
    promptDanificado: tomada.promptDanificado ?? tomada.prompt,
    descricao: tomada.descricao || tomada.prompt.slice(0, 120),
    negative_prompt: comPessoas ? QV_NEGATIVE_HUMAN_REQUIRED : QV_NEGATIVE,
  }
}

/**
 * Puts new prompts in the place of damaged ones. A shot that is no longer as it was when the damage was found has been
 * changed meanwhile, and stays.
 */
export const aplicarPrompts = (episodio: Episodio, achado: Episodio, prompts: PromptsPorCena): Episodio => ({
  ...episodio,
  cenas: episodio.cenas.map((cena, i) => {
    const antes = achado.cenas[i]
    const novos = prompts.get(cena.numero)
    if (!novos || antes?.numero !== cena.numero || antes.narracao !== cena.narracao) return cena
    const tomadas = cena.tomadas.map((tomada, k) =>
      tomada.prompt === antes.tomadas[k]?.prompt ? restaurarTomada(tomada, k, novos) : tomada,
    )
    return { ...cena, tomadas }
  }),
})

/** Has the model write new prompts for every scene that has a damaged one, a batch after the other. */
export async function restaurarPromptsEpisodio(
  { cenas }: Episodio,
  { slug, jobId, porLote, sinal, aoConcluirLote }: Opcoes,
): Promise<Restauracao> {
  const relatar = (percentual: number, mensagem: string) => {
    if (jobId) atualizarJob(jobId, { percentual, mensagem })
  }
  const prefixo = `[Restaurar-QV/${slug}]`
  const relatorio = relatorioPromptsCorrompidos(cenas)
  const { tomadasCorrompidas, totalTomadas, cenasAfetadas, detalhes } = relatorio
  console.log(`${prefixo} ${tomadasCorrompidas}/${totalTomadas} tomadas corrompidas`)
  relatar(5, `Analisando projeto: ${tomadasCorrompidas} prompts corrompidos`)

  const afetadas = new Set(detalhes.map(({ cena }) => cena))
  const fila = cenas.filter(({ numero }) => afetadas.has(numero))
  const total = Math.ceil(fila.length / porLote)
  relatar(8, `Restaurando ${cenasAfetadas} cenas em lotes de ${porLote}...`)
  const prompts = new Map<number, PromptsRestaurados>()
  for (let indice = 0; indice < total; indice++) {
    sinal?.throwIfAborted()
    relatar(Math.round(10 + (indice / total) * 50), `Lote ${indice + 1} de ${total}...`)
    const lote = fila.slice(indice * porLote, (indice + 1) * porLote)
    const novos = await regenerarLotePrompts(lote, { indice, total, prefixo, sinal })
    for (const [numero, prompt] of novos) prompts.set(numero, prompt)
    await aoConcluirLote(prompts)
    console.log(`${prefixo} lote ${indice + 1}/${total} ✓ (${novos.size} cenas)`)
  }
  relatar(60, 'Aplicando prompts restaurados...')
  return { prompts, relatorio }
}
