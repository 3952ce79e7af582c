import path from 'node:path'
import type { AudioMetaBRV, CenaBRV, CenaComImagemBRV, PersonagemBRV, RoteiroBRV } from '@/comum/bravelo'
import { descartar } from '@/lib/base/pastas'
import { finalizarPremium } from '@/lib/bravelo/animacao/acabamento-premium'
import { animarCenas } from '@/lib/bravelo/animacao/clipes'
import { acharClipesProntos, pastaDosClipes } from '@/lib/bravelo/animacao/clipes-prontos'
import { exportarClipesETimeline } from '@/lib/bravelo/animacao/exportar-clipes'
import { lerEpisodioBRV } from '@/lib/bravelo/episodio-guardado'
import { produzirImagens } from '@/lib/bravelo/imagens/etapa-imagens'
import { imagensValidas } from '@/lib/bravelo/imagens/imagens-guardadas'
import { escreverMeta } from '@/lib/bravelo/meta'
import { registrarDuracaoEtapa } from '@/lib/storage/telemetria'
import { anotarCheckpoint } from './checkpoint'
import type { Feito } from './etapas-da-historia'
import type { Producao } from './producao'

interface Material {
  roteiro: RoteiroBRV
  personagem: Feito<{ personagem: PersonagemBRV }>
  audio: Feito<{ audio: AudioMetaBRV }>
  cenas: Feito<{ cenas: CenaBRV[] }>
}

export interface Ilustracao {
  imagens: CenaComImagemBRV[]
  /** Whether the picture of each scene stood there already. */
  reutilizadas: boolean[]
}

/** The pictures of an episode: those that are missing are made, as far as `orcamentoMaximoUsd` allows. */
export async function obterImagens(
  { pasta, diario }: Producao,
  { roteiro, personagem, cenas: { cenas, reutilizado } }: Material,
  orcamentoMaximoUsd: number,
): Promise<Ilustracao> {
  const { imagens: guardadas } = await lerEpisodioBRV(pasta)
  const episodio = { pasta, roteiro, cenas, personagem: personagem.personagem, imagens: guardadas }
  const considerar = reutilizado && personagem.reutilizado
  const existentes = considerar ? await imagensValidas(episodio) : cenas.map(() => null)
  const [n, feitas] = [cenas.length, existentes.filter(Boolean).length]
  if (feitas === n) {
    diario.anotar(`IMAGENS: todas as ${n} cena(s) reutilizadas do checkpoint — nenhuma chamada de geração de imagem.`, {
      reutilizada: 'imagens',
    })
  } else if (feitas) {
    diario.anotar(`IMAGENS: ${feitas}/${n} cena(s) reutilizadas do checkpoint, ${n - feitas} serão (re)geradas.`, {
      refeita: `imagens (${n - feitas}/${n} cena(s))`,
    })
  } else {
    const refeita = reutilizado ? 'personagem foi refeito' : 'cenas foram refeitas'
    const motivo = considerar
      ? 'cenas_com_imagem.json ausente/com tamanho inconsistente'
      : `${refeita} (prompts/identidade mudaram)`
    diario.anotar(`IMAGENS serão (re)geradas — ${motivo}.`, { refeita: 'imagens' })
  }
  const imagens = await produzirImagens(episodio, { existentes, orcamentoMaximoUsd })
  return { imagens, reutilizadas: existentes.map(Boolean) }
}

/** The clips of an episode and, as far as it is wanted, its film. */
export async function obterFilme(
  { item, slug, pasta, diario }: Producao,
  { roteiro, audio: { audio, reutilizado } }: Material,
  { imagens, reutilizadas }: Ilustracao,
): Promise<void> {
  const inicio = Date.now()
  const n = imagens.length
  const considerar = reutilizado && reutilizadas.some(Boolean)
  const clipesExistentes = await acharClipesProntos(pasta, imagens, (i) => considerar && reutilizadas[i] === true)
  const prontos = clipesExistentes.filter(Boolean).length
  const motivo = reutilizado ? 'nenhuma imagem foi reaproveitada' : 'áudio foi refeito (timeline muda)'
  diario.anotar(
    considerar
      ? `ANIMAR: ${prontos}/${n} clipe(s) reutilizados do checkpoint (export já existente) — ffmpeg pulado pra esses.`
      : `ANIMAR: todos os clipes serão (re)gerados — ${motivo}.`,
    {
      ...(prontos > 0 && { reutilizada: `animar (${prontos}/${n} clipe(s))` }),
      ...(prontos < n && { refeita: `animar (${n - prontos}/${n} clipe(s))` }),
    },
  )
  await anotarCheckpoint(pasta, { ultimaExecucao: diario.resumir() })

  const cameraMovePorCena = imagens.map(({ cameraMove }) => cameraMove)
  const opcoes = { cameraMovePorCena, vinheta: true, clipesExistentes }
  const clipes = await animarCenas(imagens, pastaDosClipes(pasta), undefined, opcoes)
  await exportarClipesETimeline(clipes, audio.audioPath, path.join(pasta, 'export'))
  await descartar(pastaDosClipes(pasta))
  if (item.modo === 'premium') {
    const semLegendas = (erro: string | null) => {
      if (erro === null) return
      console.warn(`[fila] legendas puladas pro episódio "${item.tema}" (${erro}) — vídeo final segue sem legendas.`)
    }
    await finalizarPremium({ pasta, roteiro, clipes, audio: audio.audioPath, semLegendas })
  }
  await escreverMeta(pasta, { slug, roteiro, audio, cenas: imagens, canal: item.canal || 'fila' })
  await registrarDuracaoEtapa(pasta, 'animar', Date.now() - inicio)
}
