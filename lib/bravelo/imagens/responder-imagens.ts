/*
 * Answers two requests about an episode's pictures: a preview that only builds the prompts, and
 * the run that makes the pictures. Both read the episode through lerEpisodio, which rejects one
 * without script or scenes, so the code after it can rely on at least one scene. The run decides
 * which pictures to keep, hands the rest to produzirImagens, records each outcome when a plan of
 * engines exists, and shapes the answer for the page. Scene position is the shared key: cenas,
 * existentes, motorPorCena and imagens are all matched by index, so none of them may be filtered
 * or reordered on the way.
 */
import path from 'node:path'
import { z } from 'zod'
import type { CenaBRV, CenaComImagemBRV } from '@/comum/bravelo'
import type { RespostaImagensBRV } from '@/comum/contratos/bravelo'
import type { RespostaDe } from '@/comum/contratos/rotas'
import type { Registro } from '@/comum/registro'
import { lerPedido } from '@/lib/base/pedido'
import { registrarResultadoImagem } from '@/lib/imagens/plano-motor'
import { comJob } from '@/lib/storage/com-job'
import { tarefaDoProjeto } from '@/lib/storage/tarefas'
import { lerEpisodioBRV } from '../episodio-guardado'
import { episodioPedido } from '../episodio-pedido'
import { comoIlustrada } from './cena-ilustrada'
import { type EpisodioAIlustrar, produzirImagens } from './etapa-imagens'
import { corridaTerminou, imagensValidas } from './imagens-guardadas'
import { motoresCombinados } from './motor-imagens'
import { construirConstrutorPromptBRV } from './prompt/construtor'
import { montarPromptsCenas, type PromptPronto } from './prompt/prompts-das-cenas'

async function lerEpisodio(pasta: string): Promise<EpisodioAIlustrar> {
  const { roteiro, cenas, personagem, imagens } = await lerEpisodioBRV(pasta)
  if (!roteiro) throw new Error('Este episódio ainda não tem roteiro. Gere o roteiro primeiro.')
  // Rejects both a missing and an empty list. ilustrar depends on this: it divides by the number
  // of scenes, and every() on an empty list would count as "all pictures valid".
  if (!cenas?.length) throw new Error('Este episódio ainda não tem cenas da narração atual. Gere as cenas primeiro.')
  return { pasta, roteiro, cenas, personagem, imagens }
}

/** Every prompt of an episode, before any picture is paid for. */
export async function mostrarPrompts(campos: Registro): Promise<RespostaDe<'POST /api/bravelo/preview-prompts-video'>> {
  const { slug, pasta } = episodioPedido(campos.slug)
  const { roteiro, cenas, personagem } = await lerEpisodio(pasta)
  const prompts = montarPromptsCenas(cenas, construirConstrutorPromptBRV(roteiro, cenas.length, personagem))
  return {
    ok: true,
    slug,
    cenas: prompts.map(({ texto, promptFinal, negativo }, indice) => ({
      indice,
      texto,
      prompt: promptFinal,
      negativo,
    })),
  }
}

/**
 * A malformed field does not reject the request. One bad entry turns the whole prompts list into
 * [], which promptsVistos then treats as no prompts seen, and a jobId that is not a string becomes
 * undefined.
 */
const PEDIDO = z.object({
  jobId: z.string().optional().catch(undefined),
  prompts: z.array(z.object({ indice: z.number(), prompt: z.string(), negativo: z.string() })).catch([]),
})

/** The prompts that the user has seen, when there is one for each scene. */
function promptsVistos(cenas: CenaBRV[], vistos: z.infer<typeof PEDIDO>['prompts']): PromptPronto[] | undefined {
  if (vistos.length !== cenas.length) return undefined
  // The indices serve only to sort a copy of the list. After that the position picks the scene,
  // and the text comes from the stored scene, not from the request.
  const emOrdem = vistos.toSorted((a, b) => a.indice - b.indice)
  return emOrdem.map(({ prompt, negativo }, i) => ({ texto: cenas[i]?.texto ?? '', promptFinal: prompt, negativo }))
}

/**
 * What counts as 'falhou' in the plan: a scene paused by the budget, one whose generation failed,
 * and also one whose check ended in 'requer_revisao'.
 */
const ficouSemImagem = ({ pausadoPorOrcamento, qcStatus, falhouGeracao }: CenaComImagemBRV) =>
  pausadoPorOrcamento || qcStatus === 'requer_revisao' || falhouGeracao

/**
 * Makes the pictures of an episode by its confirmed plan: those that are missing, where an earlier run was cut off or
 * left gray cards, else all of them.
 */
async function ilustrar(
  slug: string,
  pasta: string,
  vistos: z.infer<typeof PEDIDO>['prompts'],
  relatar: (percentual: number, mensagem: string) => void,
): Promise<RespostaImagensBRV> {
  const episodio = await lerEpisodio(pasta)
  const { cenas } = episodio
  const motorPorCena = await motoresCombinados(slug, pasta, [...cenas.keys()])
  const validas = await imagensValidas(episodio)
  // A null asks for a new picture. Only when every picture is valid and the last run had ended is
  // everything made anew. With 8 of 10 valid, those 8 are kept and 2 are made; with 10 of 10 valid
  // after a run that was cut off, all 10 are kept.
  const existentes = validas.every(Boolean) && corridaTerminou(pasta) ? cenas.map(() => null) : validas
  // Counted after the choice above, so a complete remake starts at 0 and a resumed run starts at
  // the number of pictures it keeps.
  let comecadas = existentes.filter(Boolean).length
  const imagens = await produzirImagens(episodio, {
    existentes,
    motorPorCena,
    prompts: promptsVistos(cenas, vistos),
    // Moves from 5 to 60 percent, one step for each message. With 10 scenes and 4 kept, the first
    // message reports 5 + 22 = 27 and the next 5 + 28 = 33. The cap holds the value at 60 if more
    // messages come than there are scenes.
    aoProgresso: (mensagem) => relatar(Math.min(60, 5 + Math.round((comecadas++ / cenas.length) * 55)), mensagem),
  })
  if (motorPorCena) {
    await Promise.all(
      imagens.map((imagem, i) => {
        const status = ficouSemImagem(imagem) ? 'falhou' : 'concluida'
        // A kept picture is recorded without an engine, because this run did not make it; the
        // planned engine is named only for new ones.
        const motor = existentes[i] ? undefined : motorPorCena[i]
        return registrarResultadoImagem(slug, `${i}`, status, motor, pasta)
      }),
    )
  }
  return {
    ok: true,
    slug,
    totalImagens: imagens.length,
    pastaImagens: path.join(pasta, 'imagens'),
    cenas: imagens.map((imagem, i) => comoIlustrada(slug, imagem, i)),
  }
}

/** The page's request for all pictures. Whoever asks while they are made, as a reloaded page does, gets these. */
export async function responderImagensBRV(campos: Registro): Promise<RespostaImagensBRV> {
  const { slug, pasta } = episodioPedido(campos.slug)
  const { jobId, prompts } = lerPedido(PEDIDO, campos)
  // The job wraps the project task, so relatar belongs to this request's job. The fixed identity
  // 'todas' makes requests for all pictures of the same folder count as the same work, whatever
  // prompts they carry.
  return comJob(
    {
      jobId,
      cenasAlvo: 1,
      contarCenas: ({ totalImagens }: RespostaImagensBRV) => totalImagens,
      inicio: [3, 'Preparando as imagens...'],
      log: '[BRV-video][imagens]',
    },
    ({ relatar }) =>
      tarefaDoProjeto<RespostaImagensBRV>({ pasta }, { tipo: 'imagens', jobId }, 'todas', async ({ responder }) =>
        responder(await ilustrar(slug, pasta, prompts, relatar)),
      ),
  )
}
