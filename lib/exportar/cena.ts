import { constants } from 'node:fs'
import { copyFile, stat, utimes } from 'node:fs/promises'
import path from 'node:path'
import type { MotorAnimacaoExportacao } from '@/comum/contratos/exportar'
import { type Cena, type Episodio, IS_LN } from '@/comum/episodio'
import { obterUrlPublicaImagemAgnes } from '@/lib/agnes/imagens-origem'
import { animaAImagem, clipeAnimacaoLocalValido, clipeParadoValido } from '@/lib/animacao/checar-clipe'
import { foiMovidoAqui, refazerDoOriginal } from '@/lib/animacao/clipe-pago'
import { type ClipeLocalEsperado, clipesDoProjeto, type DuracoesDasCenas } from '@/lib/animacao/clipes-locais'
import { gerarClipeEstatico } from '@/lib/animacao/ken-burns'
import { caminhoNaPasta, trocarArquivo } from '@/lib/base/pastas'
import { criarPasta } from '@/lib/base/pastas-do-pedido'
import { emFila } from '@/lib/base/processo-global'
import { imagemValida } from '@/lib/imagens/validar'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { ajustarAoSom } from './ajustar-ao-som'
import { animarClipeCena, type ClipeDaCena, escolherNivelKenBurns, type OpcoesDoMotor } from './animar-clipe'

interface Opcoes extends OpcoesDoMotor {
  /** Without it each clip is a still; an animation that the image already has stays. */
  animar?: boolean
  motor?: MotorAnimacaoExportacao
  /** Leaves every clip as it is that is still sound, and fits what was paid for; one that is being made is waited for. */
  reaproveitar?: boolean
  /** The same where a service is to film: only a picture that was moved here gives way to it. */
  manterFilmados?: boolean
  duracoes?: DuracoesDasCenas
}

/** The copy keeps the time of its source: clips are judged by it. */
async function copiarImagem(origem: string, destino: string): Promise<void> {
  const { mtime } = await stat(origem) // first: a project deleted meanwhile gets no new folder
  await trocarArquivo(destino, async (temporario) => {
    await copyFile(origem, temporario, constants.COPYFILE_FICLONE)
    await utimes(temporario, mtime, mtime)
  })
}

/** How one shot is animated, and what is said when it has no image. */
function direcaoDaTomada({ numero, inicioSeg, tomadas }: Cena, indice: number) {
  return {
    prompt: tomadas[indice]?.prompt ?? '',
    movimento: numero + indice,
    estilo: escolherNivelKenBurns(inicioSeg, 2 * numero + indice),
    falta: `Imagem da cena ${numero} tomada ${indice + 1} não encontrada. Gere as imagens na tela antes de exportar.`,
  }
}

/** The same for a long story, whose scenes have one picture each. */
const direcaoDaCenaLN = ({ numero, inicioSeg, tomadas, promptAnimacao }: Cena): ReturnType<typeof direcaoDaTomada> => ({
  prompt: promptAnimacao ?? tomadas[0]?.prompt ?? '',
  movimento: numero,
  estilo: escolherNivelKenBurns(inicioSeg, numero),
  falta: `Imagem da cena ${numero} não encontrada. Gere as imagens antes de exportar.`,
})

/** Makes one shot's files. False when Agnes was to film it and did not. */
async function exportarTomada(
  slug: string,
  cena: Cena,
  { id, indiceTomada: indice, arquivo, imagemOrigem, duracaoSeg: segundos, toleranciaSeg }: ClipeLocalEsperado,
  { falta, ...direcao }: ReturnType<typeof direcaoDaTomada>,
  { animar = false, motor = 'kenburns', reaproveitar = false, manterFilmados = false, ...doMotor }: Opcoes,
): Promise<boolean> {
  const pasta = pastaProjeto(slug)
  const imagem = caminhoNaPasta(pasta, `imagens/${id}.jpg`)
  const saida = caminhoNaPasta(pasta, `animacoes/${arquivo}`)
  const origem = path.join(pasta, 'imagens', imagemOrigem)

  return emFila(`clipe:${saida}`, async () => {
    const movidoServe = motor === 'kenburns'
    const podeFicar = animar && reaproveitar && (movidoServe || manterFilmados)
    if (podeFicar && (await clipeAnimacaoLocalValido(saida, origem, segundos, toleranciaSeg))) {
      if (movidoServe || !(await foiMovidoAqui(saida, origem))) return true
    }
    await copiarImagem(origem, imagem).catch((cause) => {
      throw (cause as NodeJS.ErrnoException).code === 'ENOENT' ? new Error(falta, { cause }) : cause
    })
    if (podeFicar && (await refazerDoOriginal(saida, imagem, segundos))) return true
    if (!animar && (await animaAImagem(saida, origem))) return true
    if (!animar && reaproveitar && (await clipeParadoValido(saida, origem, segundos))) return true
    const clipe: ClipeDaCena = {
      slug,
      cenaId: id,
      imagem,
      saida,
      segundos,
      ...direcao,
      urlPublica: motor === 'agnes' ? await obterUrlPublicaImagemAgnes(slug, origem) : undefined,
    }
    try {
      if (animar) return await animarClipeCena(motor, clipe, doMotor)
      await gerarClipeEstatico(imagem, saida, segundos)
      return true
    } catch (cause) {
      if (await imagemValida(imagem)) throw cause
      const motivo = `O arquivo da imagem ${indice + 1} da cena ${cena.numero} não pôde ser aberto. Gere essa imagem de novo.`
      throw new Error(motivo, { cause })
    }
  })
}

/** Makes image copies and clips of one scene, and gives their paths in the project's folder: for each shot its image, then its clip. */
export async function exportarCena(
  slug: string,
  episodio: Episodio,
  numeroCena: number,
  opcoes: Opcoes = {},
): Promise<string[]> {
  const cena = episodio.cenas.find(({ numero }) => numero === numeroCena)
  if (!cena) throw new Error('Cena não encontrada')
  const historiaLonga = IS_LN(episodio.channelId)
  const pasta = pastaProjeto(slug)
  for (const subpasta of ['imagens', 'animacoes']) await criarPasta(path.join(pasta, subpasta))
  const esperados = await clipesDoProjeto(slug, episodio, opcoes.duracoes)
  const clipes = esperados.filter((clipe) => clipe.numeroCena === numeroCena)
  const exportar = (clipe: ClipeLocalEsperado, soBuscar = opcoes.soBuscar) => {
    const direcao = historiaLonga ? direcaoDaCenaLN(cena) : direcaoDaTomada(cena, clipe.indiceTomada)
    return exportarTomada(slug, cena, clipe, direcao, { ...opcoes, soBuscar })
  }
  if (opcoes.animar && opcoes.motor === 'agnes') {
    // In turn: after a refusal she is asked for nothing more.
    let { soBuscar } = opcoes
    for (const clipe of clipes) {
      if (!(await exportar(clipe, soBuscar))) soBuscar = true
    }
  } else {
    const tomadas = clipes.map((clipe) => exportar(clipe))
    // All come to their end before the first failure is told: nothing goes on behind the answer.
    await Promise.allSettled(tomadas)
    await Promise.all(tomadas)
  }
  // What came from outside, or stays from before a new narration, has a length of its own.
  if (historiaLonga && (!opcoes.animar || opcoes.motor === 'veo')) await ajustarAoSom(slug, numeroCena)
  return clipes.flatMap(({ id, arquivo }) => [`imagens/${id}.jpg`, `animacoes/${arquivo}`])
}
