/*
 * Answers the page's request for a script. The body is read first, then the title gives the slug
 * and the folder, and the writing runs as a task of that folder. An error inside the task is
 * logged and thrown on, not turned into an answer.
 */
import { z } from 'zod'
import { type GeneroBRV, type TomBRV, textoNarracao } from '@/comum/bravelo'
import type { RespostaRoteiroBRV } from '@/comum/contratos/bravelo'
import { slugEpisodioBRV } from '@/comum/slug'
import { mensagemDe } from '@/lib/base/erro-app'
import { lerPedido, textoExigido } from '@/lib/base/pedido'
import { pastaDoEpisodio } from '@/lib/storage/pasta-episodio'
import { tarefaDoProjeto } from '@/lib/storage/tarefas'
import { salvarProfessionalEditingFlag } from '../escolha-da-edicao'
import { escreverRoteiroAvaliado } from './escrever-roteiro'

/**
 * Serves both failures: a value that is no number, such as "10" in quotes, and a number below 1.
 */
const SEM_DURACAO = 'Informe a duração em minutos (mínimo 1).'

/**
 * A missing or empty tone becomes "equilibrado", and a gender that is no string becomes "random".
 * Other strings pass; gerarScriptComPesquisa is what checks a tone against the known ones.
 */
const PEDIDO = z.object({
  titulo_episodio: textoExigido('Informe o título do episódio.'),
  duracao_minutos: z.number({ error: SEM_DURACAO }).min(1, { error: SEM_DURACAO }),
  genero: z.string().catch('random'),
  tom: z.string().min(1).catch('equilibrado'),
})

/** Writes an episode's script for the page. Whoever asks for the same meanwhile, as a reloaded page does, gets it too. */
export function responderRoteiroBRV(corpo: unknown): Promise<RespostaRoteiroBRV> {
  const { titulo_episodio, duracao_minutos: minutos, genero, tom } = lerPedido(PEDIDO, corpo)
  const pedido = { titulo: titulo_episodio.trim(), minutos, genero, tom }
  const slug = slugEpisodioBRV(pedido.titulo)
  const dono = { pasta: pastaDoEpisodio(slug) }
  return tarefaDoProjeto<RespostaRoteiroBRV>(dono, { tipo: 'roteiro' }, pedido, async ({ responder }) => {
    try {
      const { roteiro, avaliacao = null } = await escreverRoteiroAvaliado(slug, pedido)
      // Saved before the answer goes out, so the page is not told ok when saving fails.
      await salvarProfessionalEditingFlag(slug, true)
      responder({
        ok: true,
        slug,
        episodio: roteiro,
        roteiroCompleto: textoNarracao(roteiro),
        genero: roteiro.genero as GeneroBRV,
        tom: tom as TomBRV,
        qc: avaliacao,
      })
    } catch (erro) {
      console.error('[BRV-video][roteiro] ERRO:', mensagemDe(erro))
      throw erro
    }
  })
}
