import { z } from 'zod'
import type { CenaComImagemBRV } from '@/comum/bravelo'
import type { ImagemRefeitaBRV } from '@/comum/contratos/bravelo'
import type { Registro } from '@/comum/registro'
import { ErroApp } from '@/lib/base/erro-app'
import { lerPedido } from '@/lib/base/pedido'
import { umaSoVez } from '@/lib/base/uma-so-vez'
import { registrarResultadoImagem } from '@/lib/imagens/plano-motor'
import { episodioPedido } from '../episodio-pedido'
import { enderecoDaImagem } from './cena-ilustrada'
import { desenharCena } from './desenhar-cena'
import { sortearSeed, TAMANHO_NORMAL } from './estudio'
import { naVezDaCena } from './gerar-imagens'
import { anotarImagem, lerImagensDoEpisodio } from './imagens-guardadas'
import { motoresCombinados } from './motor-imagens'

const INDICE_INVALIDO = 'índice de cena inválido.'

const PEDIDO = z.object({
  indice: z.int({ error: INDICE_INVALIDO }).min(0, { error: INDICE_INVALIDO }),
  prompt: z.string().trim().catch(''),
  negativo: z.string().trim().catch(''),
})

/**
 * Has one picture made anew, as its user wants it: nobody looks at it and nothing is counted. What was known of the
 * earlier one stays, but for its defects, and that it was missing: else the next run would buy this one again.
 */
async function regenerarImagemCena(
  { pasta, indice, motor = 'together' }: { pasta: string; indice: number; motor?: string },
  anterior: CenaComImagemBRV,
  { prompt, negativo }: { prompt: string; negativo: string },
): Promise<CenaComImagemBRV> {
  const { qcWarning, motivo, falhouGeracao, pausadoPorOrcamento, ...registro } = anterior
  const pedida = {
    promptFinal: prompt || registro.promptFinal,
    negativo: negativo || registro.negativo,
    seed: sortearSeed(),
  }
  let refeita: CenaComImagemBRV = registro
  await desenharCena(
    {
      ...pedida,
      prompt: pedida.promptFinal,
      pasta,
      indice,
      motor,
      tamanho: TAMANHO_NORMAL,
      feitoDe: registro.feitoDe ?? '',
    },
    async ({ imagemPath }) => {
      refeita = { ...registro, ...pedida, imagemPath }
      await anotarImagem(pasta, indice, refeita)
    },
  )
  return refeita
}

/** The page's request for another picture of one scene. A second click while it is made gets the same one. */
export async function refazerImagemBRV(campos: Registro): Promise<ImagemRefeitaBRV> {
  const { slug, pasta } = episodioPedido(campos.slug)
  const { indice, ...pedido } = lerPedido(PEDIDO, campos)
  const refazer = async () => {
    const registro = (await lerImagensDoEpisodio(pasta))[indice]
    if (!registro) throw new ErroApp(404, `Cena ${indice} não encontrada.`)
    const [motor] = (await motoresCombinados(slug, pasta, [indice])) ?? []
    const refeita = await regenerarImagemCena({ pasta, indice, motor }, registro, pedido)
    if (motor) await registrarResultadoImagem(slug, `${indice}`, 'concluida', motor, pasta)
    return refeita
  }
  const refeita = await umaSoVez(['refazer-imagem', pasta, indice], () => naVezDaCena(pasta, indice, refazer))
  const imagemUrl = `${enderecoDaImagem(slug, refeita)}?t=${Date.now()}`
  return { ok: true, indice, prompt: refeita.promptFinal, negativo: refeita.negativo, imagemUrl }
}
