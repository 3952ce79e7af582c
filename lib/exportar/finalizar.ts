import { constants } from 'node:fs'
import { copyFile, readdir, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { type Cena, type Episodio, IS_LN } from '@/comum/episodio'
import { arredondar } from '@/comum/texto'
import { segundosDaTomada } from '@/lib/animacao/clipes-locais'
import { remover, trocarArquivo } from '@/lib/base/pastas'
import { criarPasta } from '@/lib/base/pastas-do-pedido'
import { duracoesDosSons } from '@/lib/narracao/ln-sons'
import { garantirSonsDasCenas } from '@/lib/narracao/som-das-cenas'
import { ehParaEditor, nomeDoClipe, nomeDoClipeLN, nomeParaEditor } from '@/lib/storage/arquivos-do-projeto'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { escreverTextos } from '@/lib/storage/projetos'
import { comAlinhamento, descreverHistoriaLonga, legendaDosSons, segundosDaCenaLN } from './finalizar-ln'

const clipeDe = ({ numero }: Cena, indice: number) => `animacoes/${nomeDoClipe(numero, indice)}`

const umaLinha = (narracao: string) => narracao.replaceAll(';', ',').replace(/\s*\n\s*/g, ' ')

interface LinhaDoManifesto {
  clipe: string
  segundos: number
  narracao: string
}

/** One line for each shot, with the words of its scene beside the first. */
const linhasDasTomadas = (episodio: Episodio): LinhaDoManifesto[] =>
  episodio.cenas.flatMap((cena) =>
    cena.tomadas.map((tomada, indice) => ({
      clipe: clipeDe(cena, indice),
      segundos: segundosDaTomada(tomada, cena, episodio),
      narracao: indice ? '' : cena.narracao,
    })),
  )

const linhasDasCenasLN = ({ cenas }: Episodio, sons: Map<number, number>): LinhaDoManifesto[] =>
  cenas.map((cena) => ({
    clipe: `animacoes/${nomeDoClipeLN(cena.numero)}`,
    segundos: segundosDaCenaLN(cena, sons),
    narracao: cena.narracao,
  }))

/** Every clip in the order in which it is seen. */
function escreverManifesto(clipes: LinhaDoManifesto[], casas: number): string {
  const linhas = ['ordem;arquivo_clipe;inicio_seg;fim_seg;narracao']
  let inicio = 0
  for (const { clipe, segundos, narracao } of clipes) {
    const fim = arredondar(inicio + segundos, casas)
    linhas.push([linhas.length, clipe, inicio, fim, umaLinha(narracao)].join(';'))
    inicio = fim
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
      durationSec: segundosDaTomada(tomada, cena, episodio),
      prompt: tomada.prompt,
    })),
  }))

/** The first clip of each scene once more, under names that an editor puts in their order. */
async function copiarParaEditor(pasta: string, { cenas }: Episodio): Promise<void> {
  const destino = path.join(pasta, 'capcut_import')
  await criarPasta(destino)
  // Scenes that are gone, or have no clip any more, would be imported with those that there are.
  const antigas = (await readdir(destino)).filter(ehParaEditor)
  for (const nome of antigas) await remover(path.join(destino, nome))
  for (const cena of cenas) {
    const copia = path.join(destino, nomeParaEditor(cena.numero))
    // A scene may have no clip yet.
    await copyFile(path.join(pasta, clipeDe(cena, 0)), copia, constants.COPYFILE_FICLONE).catch(() => {})
  }
}

/** Writes beside the exported clips what an editor needs to put them together, and gives the project's folder. */
export async function finalizarExport(slug: string, pedido: Episodio): Promise<string> {
  const pasta = pastaProjeto(slug)
  const historiaLonga = IS_LN(pedido.channelId)
  const episodio = historiaLonga ? comAlinhamento(pedido, await garantirSonsDasCenas(slug, pedido)) : pedido
  const sons = historiaLonga ? await duracoesDosSons(slug, episodio.cenas) : new Map<number, number>()
  const escrever = (nome: string, texto: string) =>
    trocarArquivo(path.join(pasta, nome), (temporario) => writeFile(temporario, texto))
  await escreverTextos(pasta, sons.size ? { ...episodio, srt: legendaDosSons(episodio, sons) } : episodio)
  const manifesto = historiaLonga
    ? escreverManifesto(linhasDasCenasLN(episodio, sons), 3)
    : escreverManifesto(linhasDasTomadas(episodio), 2)
  await escrever('manifesto.csv', manifesto)
  if ([episodio.channelId, episodio.estiloPrompt].includes('quorvel')) {
    await escrever('visual_timeline.json', JSON.stringify(descreverTomadas(episodio), null, 2))
  }
  const textos = historiaLonga ? await descreverHistoriaLonga(slug, episodio) : {}
  for (const [nome, texto] of Object.entries(textos)) await escrever(nome, texto)
  if (episodio.audioFirstPipeline) await copiarParaEditor(pasta, episodio)
  return pasta
}
