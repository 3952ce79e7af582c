import type { CenaBRV, TomBRV } from '@/comum/bravelo'
import type { ColetorCusto } from '@/comum/custo'
import { comoRegistro, type Registro } from '@/comum/registro'
import { mensagemDe } from '@/lib/base/erro-app'
import type { Chamar } from '../../respostas-guardadas'
import { pedirTextoBRV } from '../../roteiro/pedir-texto'
import { type CenaADirigir, montarPedidoDeElementos } from './elementos-prompt'
import { EXPRESSAO_EMOCIONAL_PADRAO, EXPRESSOES_COMICAS, EXPRESSOES_DRAMATICAS, fraseDaExpressao } from './expressoes'
import { filtrarListaElementos } from './filtros'
import { criarMemoriaAcoes } from './memoria-acoes'
import { validarElementosCena } from './validar-elementos'

const LOG = '[BRV][elementos-por-cena]'
const CENAS_POR_LOTE = 10
const CENAS_RECENTES = 6
/** Of so many scenes a model is told the action. */
const CENAS_LEMBRADAS = 60

/** Counts an episode's background gags; the first one is what a later callback plays on. */
function criarGags(tom?: TomBRV) {
  const maximo = tom === 'mais_dramatico' ? 2 : 4
  let quantas = 0
  const gags = {
    maximo,
    referencia: undefined as string | undefined,
    escolher({ numero, papelHumor }: CenaADirigir, sugerida: unknown): string | null {
      const [gag] = filtrarListaElementos([sugerida], 1, numero - 1, 'visual_gag', 12)
      if (!gag) return null
      if (quantas === maximo) {
        console.log(`${LOG} cena ${numero}: visual_gag além do máximo de ${maximo} por episódio — ignorada.`)
        return null
      }
      quantas++
      if (papelHumor !== 'callback') gags.referencia ??= gag
      return gag
    },
  }
  return gags
}

const ehComica = ({ papelHumor }: CenaADirigir) => papelHumor !== 'none' && papelHumor !== 'emocional'

const comoLista = (valor: unknown): unknown[] => (Array.isArray(valor) ? valor : [])

function expressaoDa({ numero, papelHumor }: CenaADirigir, categoria: unknown): string | undefined {
  if (papelHumor === 'none') return
  if (papelHumor === 'emocional') {
    return fraseDaExpressao(EXPRESSOES_DRAMATICAS, categoria) ?? EXPRESSAO_EMOCIONAL_PADRAO
  }
  const frase = fraseDaExpressao(EXPRESSOES_COMICAS, categoria)
  if (categoria && !frase) console.log(`${LOG} cena ${numero}: expression_category fora da lista: "${categoria}"`)
  return frase
}

/** What a scene's picture shows: the action, then its props. Without any it shows its stage. */
interface DirecaoDaCena extends Pick<CenaBRV, 'expressao'> {
  elementosConcretos: string[]
  wardrobeContext: 'work' | 'casual'
  visualGag: string | null
}

const SEM_DIRECAO: DirecaoDaCena = { elementosConcretos: [], wardrobeContext: 'work', visualGag: null }

/** Reads a model's entries one after the other, with all that an episode must not repeat in mind. */
function criarDiretor(tom?: TomBRV) {
  const props = new Map<string, number>()
  const memoria = criarMemoriaAcoes()
  const gags = criarGags(tom)
  return {
    gags,
    dirigir: (cena: CenaADirigir, entrada: Registro): DirecaoDaCena => ({
      elementosConcretos: validarElementosCena(entrada, cena.numero - 1, props, memoria),
      wardrobeContext: entrada.wardrobe_context === 'casual' ? 'casual' : 'work',
      expressao: expressaoDa(cena, entrada.expression_category),
      visualGag: ehComica(cena) ? gags.escolher(cena, entrada.visual_gag) : null,
    }),
  }
}

function relatarTotal(direcoes: DirecaoDaCena[], cenas: CenaADirigir[], ms: number, tetoGags: number) {
  const casuais = direcoes.filter(({ wardrobeContext }) => wardrobeContext === 'casual').length
  console.log(`${LOG} ${cenas.length} cenas em ${ms}ms — ${cenas.length - casuais} work, ${casuais} casual`)
  if (cenas.every(({ papelHumor }) => papelHumor === 'none')) return
  const expressoes = direcoes.filter(({ expressao }) => expressao).length
  const gags = direcoes.filter(({ visualGag }) => visualGag).length
  console.log(`${LOG} ${expressoes} expressões, ${gags}/${tetoGags} visual_gags`)
}

interface Opcoes {
  /** The role or profession that the episode tells of. */
  papel: string
  situacoesComicas?: string[]
  tom?: TomBRV
  coletor?: ColetorCusto
  chamar?: Chamar
  aoProgresso?: (mensagem: string) => void
}

/**
 * Has a model choose what each scene's picture shows. Scenes go in batches, one after the other: each is told what the
 * last ones have shown. A batch that fails leaves its scenes without elements, and their pictures show their stage.
 */
export async function gerarElementosConcretosPorCena(
  cenas: Omit<CenaADirigir, 'numero'>[],
  { papel, situacoesComicas = [], tom, coletor, chamar = (_, pedir) => pedir(), aoProgresso }: Opcoes,
): Promise<DirecaoDaCena[]> {
  const inicio = Date.now()
  const aDirigir = cenas.map((cena, i): CenaADirigir => ({ ...cena, numero: i + 1 }))
  const direcoes = aDirigir.map(() => SEM_DIRECAO)
  const { gags, dirigir } = criarDiretor(tom)

  for (let feitas = 0; feitas < aDirigir.length; feitas += CENAS_POR_LOTE) {
    const inicioLote = Date.now()
    const lote = aDirigir.slice(feitas, feitas + CENAS_POR_LOTE)
    const faixa = `${feitas + 1}-${feitas + lote.length}`
    aoProgresso?.(`Analisando cenas ${faixa}/${aDirigir.length}...`)
    const jaVistas = direcoes.slice(0, feitas).map(({ elementosConcretos }) => elementosConcretos)
    const prompt = montarPedidoDeElementos({
      papel,
      cenas: lote,
      recentes: feitas ? jaVistas.slice(-CENAS_RECENTES).flat() : undefined,
      antigas: jaVistas.slice(-CENAS_LEMBRADAS, -CENAS_RECENTES).flatMap(([acao]) => acao ?? []),
      situacoesComicas,
      gagReferencia: gags.referencia,
    })
    try {
      const pedido = { prompt, temperatura: 0.8, maxTokens: 4_096, coletor }
      const entradas = await chamar(
        `cenas ${faixa}`,
        () => pedirTextoBRV(pedido, (resposta) => comoLista(resposta.cenas).map(comoRegistro)),
        (lidas) => lote.some(({ numero }) => lidas.some((entrada) => Number(entrada.numero) === numero)),
      )
      for (const entrada of entradas) {
        const cena = lote.find(({ numero }) => numero === Number(entrada.numero))
        if (cena) direcoes[cena.numero - 1] = dirigir(cena, entrada)
      }
    } catch (erro) {
      console.warn(`${LOG} cenas ${faixa} ficam com os elementos do estágio: ${mensagemDe(erro)}`)
    }
    for (const { numero } of lote) {
      if (!direcoes[numero - 1]?.elementosConcretos.length) console.warn(`${LOG} cena ${numero} ficou sem elementos`)
    }
    console.log(`${LOG} cenas ${faixa} em ${Date.now() - inicioLote}ms`)
  }
  relatarTotal(direcoes, aDirigir, Date.now() - inicio, gags.maximo)
  return direcoes
}
