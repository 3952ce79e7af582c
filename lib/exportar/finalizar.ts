import { constants } from 'node:fs'
import { copyFile, readdir, rm, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { SEGUNDOS_POR_IMAGEM } from '@/comum/constantes'
import { type Cena, type Episodio, IS_LN, type Tomada } from '@/comum/episodio'
import { arredondar } from '@/comum/texto'
import { trocarArquivo } from '@/lib/base/pastas'
import { criarPasta } from '@/lib/base/pastas-do-pedido'
import { ehParaEditor, nomeDoClipe, nomeParaEditor } from '@/lib/storage/arquivos-do-projeto'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { escreverTextos } from '@/lib/storage/projetos'

const clipeDe = ({ numero }: Cena, indice: number) => `animacoes/${nomeDoClipe(numero, indice)}`

const segundosDe = ({ durationSec }: Tomada, { segPorImagem }: Episodio) =>
  durationSec ?? (segPorImagem || SEGUNDOS_POR_IMAGEM)

/** Every clip in the order in which it is seen, with the words of its scene beside the first. */
function escreverManifesto(episodio: Episodio): string {
  const linhas = ['ordem;arquivo_clipe;inicio_seg;fim_seg;narracao']
  let inicio = 0
  for (const cena of episodio.cenas) {
    for (const [indice, tomada] of cena.tomadas.entries()) {
      const fim = arredondar(inicio + segundosDe(tomada, episodio), 2)
      const narracao = indice ? '' : cena.narracao.replaceAll(';', ',').replace(/\s*\n\s*/g, ' ')
      linhas.push([linhas.length, clipeDe(cena, indice), inicio, fim, narracao].join(';'))
      inicio = fim
    }
  }
  return linhas.join('\n')
}

const descreverTomadas = (episodio: Episodio) =>
  episodio.cenas.map((cena) => ({
    scene: cena.numero,
    narracao: cena.narracao,
    inicioSeg: cena.inicioSeg,
    fimSeg: cena.fimSeg,
    shots: cena.tomadas.map((tomada, idx) => ({
      idx,
      arquivo: clipeDe(cena, idx),
      durationSec: segundosDe(tomada, episodio),
      prompt: tomada.prompt,
    })),
  }))

/** The first clip of each scene once more, under names that an editor puts in their order. */
async function copiarParaEditor(pasta: string, { cenas }: Episodio): Promise<void> {
  const destino = path.join(pasta, 'capcut_import')
  await criarPasta(destino)
  // Scenes that are gone, or have no clip any more, would be imported with those that there are.
  const antigas = (await readdir(destino)).filter(ehParaEditor)
  for (const nome of antigas) await rm(path.join(destino, nome), { force: true })
  for (const cena of cenas) {
    const copia = path.join(destino, nomeParaEditor(cena.numero))
    // A scene may have no clip yet.
    await copyFile(path.join(pasta, clipeDe(cena, 0)), copia, constants.COPYFILE_FICLONE).catch(() => {})
  }
}

/** Writes beside the exported clips what an editor needs to put them together, and gives the project's folder. */
export async function finalizarExport(slug: string, episodio: Episodio): Promise<string> {
  if (IS_LN(episodio.channelId)) throw new Error('As cenas deste canal ainda não podem ser exportadas.')
  const pasta = pastaProjeto(slug)
  const escrever = (nome: string, texto: string) =>
    trocarArquivo(path.join(pasta, nome), (temporario) => writeFile(temporario, texto))
  await escreverTextos(pasta, episodio)
  await escrever('manifesto.csv', escreverManifesto(episodio))
  if ([episodio.channelId, episodio.estiloPrompt].includes('quorvel')) {
    await escrever('visual_timeline.json', JSON.stringify(descreverTomadas(episodio), null, 2))
  }
  if (episodio.audioFirstPipeline) await copiarParaEditor(pasta, episodio)
  return pasta
}
