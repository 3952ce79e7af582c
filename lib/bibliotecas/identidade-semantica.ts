import { readFile } from 'node:fs/promises'
import path from 'node:path'
import type {
  ItemAnaliseSemantica,
  ItemBibliotecaEdicao,
  MotorSemanticoIdentidade,
  PadraoSemantico,
  RelatorioAnaliseSemantica,
  TecnicaSemantica,
} from '@/comum/biblioteca-edicao'
import { escreverJsonAtomico } from '@/lib/base/json'
import { executarFfmpeg, seIlegivel } from '@/lib/ffmpeg/executar'
import { IMAGEM_NA_ENTRADA, SEM_LISTAS } from '@/lib/ffmpeg/sondas'
import { diretorioDadosApp } from '@/lib/storage/paths'
import { carregarEscolha, examinarBiblioteca, termoBloqueado } from './identidade'
import { ehImagem } from './medir-edicao'
import { PADROES_SEMANTICOS } from './padroes-semanticos'

const arquivoDaAnalise = () => path.join(diretorioDadosApp(), 'biblioteca-semantica-analise.json')
const arquivoDaEscolha = () => path.join(diretorioDadosApp(), 'motor-semantico-identidade.json')

const CATEGORIAS = ['backgrounds', 'elementos-visuais', 'overlays', 'texturas'] as const

const TERMOS_BLOQUEADOS = [
  ...['meme', 'watermark', 'marca dagua', 'subscribe', 'inscreva', 'like', 'share', 'compartilhe', 'logo', 'sponsor'],
  ...['tiktok', 'instagram', 'youtube', 'call to action', 'cta', 'holo-sticker', 'blkmarket'],
]

const MENOR_LARGURA = 480
/** The narrowest strip, standing or lying. */
const MENOR_PROPORCAO = 0.35

/** The first rule that a file breaks. */
function motivoRejeicao(item: ItemBibliotecaEdicao): string | null {
  const { nome, categoria, largura, altura } = item
  if (!item.compativelFFmpeg) return item.erro || 'Arquivo inválido/ilegível.'
  const termo = termoBloqueado(nome, TERMOS_BLOQUEADOS)
  if (termo) {
    return `Nome contém termo bloqueado ("${termo}") — provável UI de terceiro/marca, não documental.`
  }
  if (!largura || largura < MENOR_LARGURA) return `Resolução baixa (${largura ?? '?'}px).`
  if (altura && (largura / altura > 1 / MENOR_PROPORCAO || largura / altura < MENOR_PROPORCAO)) {
    return `Proporção incompatível (${largura}x${altura}) — tira longa/fina demais pra um elemento de tela.`
  }
  if (categoria === 'backgrounds') {
    return "Categoria 'Backgrounds' só se aplica a telas informativas/cartões sem imagem — este projeto tem imagem em todas as cenas, nunca substituída."
  }
  return null
}

const CANTO = ['-vf', 'format=rgba,crop=1:1:0:0', '-frames:v', '1', '-f', 'rawvideo', '-pix_fmt', 'rgba', 'pipe:1']

/** Whether the picture can be seen through in its top left corner: many files only have room for transparency. */
async function ehTransparente(caminho: string): Promise<boolean> {
  const entrada = ehImagem(caminho) ? await readFile(caminho) : undefined
  const fonte = entrada ? IMAGEM_NA_ENTRADA : [...SEM_LISTAS, '-i', caminho]
  const { stdout } = await executarFfmpeg([...fonte, ...CANTO], { limiteMs: 20_000, ...(entrada && { entrada }) })
  return (stdout[3] ?? 255) < 250
}

async function examinar(item: ItemBibliotecaEdicao): Promise<ItemAnaliseSemantica> {
  const { caminho, nome, categoria, extensao, largura, altura, duracaoSeg, tags, temAlfa } = item
  const motivo = motivoRejeicao(item)
  // Where the corner can't be seen, the file's own word counts.
  const transparente = !motivo && temAlfa && (await ehTransparente(caminho).catch(seIlegivel(true)))
  return {
    ...{ caminho, nome, categoria, extensao, largura, altura, duracaoSeg, tags },
    tecnica: motivo ? 'indefinida' : transparente ? 'alfa' : 'blend-suave',
    aprovada: !motivo,
    motivoRejeicao: motivo,
  }
}

/** Which files of the library can be laid over a film, and why the others can't. */
export async function analisarBibliotecaSemantica(forcar = false): Promise<RelatorioAnaliseSemantica> {
  const itens = await examinarBiblioteca(arquivoDaAnalise(), CATEGORIAS, examinar, forcar)
  return {
    totalAnalisados: itens.length,
    aprovados: itens.filter(({ aprovada }) => aprovada),
    rejeitados: itens.filter(({ aprovada }) => !aprovada),
  }
}

const motivoDaEscolha = ({ tecnica, largura, altura }: ItemAnaliseSemantica, opacidade: number) =>
  tecnica === 'alfa'
    ? `Canal alfa real confirmado — composição direta sem artefato (${largura}x${altura}).`
    : `Sem alfa — composição por mistura de opacidade baixa (${(opacidade * 100).toFixed(0)}%), nunca substitui o quadro (${largura}x${altura}).`

/** One file for each pattern, the same whenever the library is: its files come in order of name. */
function escolher({ totalAnalisados, aprovados, rejeitados }: RelatorioAnaliseSemantica): MotorSemanticoIdentidade {
  const usados = new Set<string>()
  const padroes = PADROES_SEMANTICOS.map(({ serve, maisCurto, semArquivo, ...regra }): PadraoSemantico => {
    const candidatos = aprovados.filter((item) => !usados.has(item.caminho) && serve?.(item))
    if (maisCurto) candidatos.sort((a, b) => (a.duracaoSeg ?? 0) - (b.duracaoSeg ?? 0))
    const [eleito] = candidatos
    if (!eleito) return { ...regra, caminho: null, nome: null, categoria: null, tecnica: null, motivo: semArquivo }
    usados.add(eleito.caminho)
    return {
      ...regra,
      caminho: eleito.caminho,
      nome: eleito.nome,
      categoria: eleito.categoria,
      tecnica: eleito.tecnica as TecnicaSemantica,
      duracaoSeg: (maisCurto && eleito.duracaoSeg) || regra.duracaoSeg,
      motivo: motivoDaEscolha(eleito, regra.opacidade),
    }
  })
  return {
    versao: 1,
    geradaEm: new Date().toISOString(),
    padroes: Object.fromEntries(
      padroes.map((padrao) => [padrao.padrao, padrao]),
    ) as MotorSemanticoIdentidade['padroes'],
    totalAnalisados,
    rejeitados: rejeitados.map(({ nome, caminho, categoria, motivoRejeicao }) => ({
      ...{ nome, caminho, categoria },
      motivo: motivoRejeicao ?? '',
    })),
  }
}

/** Chooses anew, from files that are looked at anew. */
export async function recalcularMotorSemanticoIdentidade(): Promise<MotorSemanticoIdentidade> {
  const motor = escolher(await analisarBibliotecaSemantica(true))
  await escreverJsonAtomico(arquivoDaEscolha(), motor)
  return motor
}

/** The overlays of every film. */
export const carregarMotorSemanticoIdentidade = (): Promise<MotorSemanticoIdentidade> =>
  carregarEscolha({
    arquivo: arquivoDaEscolha(),
    temArquivos: ({ padroes }) => Object.values(padroes).some(({ caminho }) => caminho),
    vazia: () => escolher({ totalAnalisados: 0, aprovados: [], rejeitados: [] }),
    recalcular: recalcularMotorSemanticoIdentidade,
  })

export const abrirIdentidadeSemantica = async () => ({
  identidade: await carregarMotorSemanticoIdentidade(),
  relatorio: await analisarBibliotecaSemantica(),
})

/** Looks at the files anew; `escolherDeNovo` also chooses anew. */
export async function renovarIdentidadeSemantica(escolherDeNovo: boolean) {
  if (escolherDeNovo) await recalcularMotorSemanticoIdentidade()
  else await analisarBibliotecaSemantica(true)
  return abrirIdentidadeSemantica()
}
