import { constants } from 'node:fs'
import { copyFile, stat, utimes } from 'node:fs/promises'
import path from 'node:path'
import { type Cena, type Episodio, IS_LN } from '@/comum/episodio'
import { animaAImagem, clipeAnimacaoLocalValido } from '@/lib/animacao/checar-clipe'
import { type ClipeLocalEsperado, clipesEsperados } from '@/lib/animacao/clipes-locais'
import { gerarClipeEstatico } from '@/lib/animacao/ken-burns'
import { caminhoNaPasta, trocarArquivo } from '@/lib/base/pastas'
import { criarPasta } from '@/lib/base/pastas-do-pedido'
import { emFila } from '@/lib/base/processo-global'
import { imagemValida } from '@/lib/imagens/validar'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { animarClipeCena, escolherNivelKenBurns, type MotorDoClipe } from './animar-clipe'

interface Opcoes {
  /** Without it each clip is a still; an animation that the image already has stays. */
  animar?: boolean
  motor?: MotorDoClipe
  /** Leaves every clip as it is that is still sound; one that is being made is waited for. */
  reaproveitar?: boolean
}

/** The copy keeps the time of its source: clips are judged by it. */
async function copiarImagem(origem: string, destino: string): Promise<void> {
  const { mtime } = await stat(origem) // first: a project deleted meanwhile gets no new folder
  await trocarArquivo(destino, async (temporario) => {
    await copyFile(origem, temporario, constants.COPYFILE_FICLONE)
    await utimes(temporario, mtime, mtime)
  })
}

async function exportarTomada(
  pasta: string,
  cena: Cena,
  { id, indiceTomada: indice, arquivo, imagemOrigem, duracaoSeg: segundos }: ClipeLocalEsperado,
  { animar = false, motor = 'kenburns', reaproveitar = false }: Opcoes,
): Promise<string[]> {
  const arquivos = [`imagens/${id}.jpg`, `animacoes/${arquivo}`]
  const [imagem, saida] = arquivos.map((nome) => caminhoNaPasta(pasta, nome)) as [string, string]
  const origem = path.join(pasta, 'imagens', imagemOrigem)

  await emFila(`clipe:${saida}`, async () => {
    const podeFicar = animar && motor === 'kenburns' && reaproveitar
    if (podeFicar && (await clipeAnimacaoLocalValido(saida, origem, segundos))) return
    await copiarImagem(origem, imagem).catch((cause) => {
      const falta = `Imagem da cena ${cena.numero} tomada ${indice + 1} não encontrada. Gere as imagens na tela antes de exportar.`
      throw (cause as NodeJS.ErrnoException).code === 'ENOENT' ? new Error(falta, { cause }) : cause
    })
    if (!animar && (await animaAImagem(saida, origem))) return
    const animado = () =>
      animarClipeCena(motor, {
        imagem,
        saida,
        prompt: cena.tomadas[indice]?.prompt ?? '',
        movimento: cena.numero + indice,
        segundos,
        estilo: escolherNivelKenBurns(cena.inicioSeg, 2 * cena.numero + indice),
      })
    await (animar ? animado() : gerarClipeEstatico(imagem, saida, segundos)).catch(async (cause) => {
      if (await imagemValida(imagem)) throw cause
      const motivo = `O arquivo da imagem ${indice + 1} da cena ${cena.numero} não pôde ser aberto. Gere essa imagem de novo.`
      throw new Error(motivo, { cause })
    })
  })
  return arquivos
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
  if (IS_LN(episodio.channelId)) throw new Error('As cenas deste canal ainda não podem ser exportadas.')
  const pasta = pastaProjeto(slug)
  for (const subpasta of ['imagens', 'animacoes']) await criarPasta(path.join(pasta, subpasta))
  const clipes = clipesEsperados(episodio).filter((clipe) => clipe.numeroCena === numeroCena)
  const tomadas = clipes.map((clipe) => exportarTomada(pasta, cena, clipe, opcoes))
  // All come to their end before the first failure is told: nothing goes on behind the answer.
  await Promise.allSettled(tomadas)
  return (await Promise.all(tomadas)).flat()
}
