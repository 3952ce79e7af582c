import { numerosNaFaixa } from '@/comum/numeros'
import { arredondar, contarPalavras, frasesFaladas } from '@/comum/texto'
import type { EntradaDicionarioPronuncia } from './dicionario-pronuncia'
import { frasesParaSintese } from './frases'
import {
  AJUSTES_DA_EMOCAO,
  type EmocaoNarracao,
  FUNCOES,
  type FuncaoNarrativa,
  INICIO_DE_QUEBRA,
  PROSODIA,
  type Prosodia,
  SINAIS_DE_EMOCAO,
  SINAIS_DE_FUNCAO,
} from './plano-emocional-regras'

export interface BlocoEmocional extends Prosodia {
  texto: string
  /** Carries on from the block before. */
  continuidade: boolean
  instrucoesPronuncia: string[]
  funcaoNarrativa: FuncaoNarrativa
  emocao: EmocaoNarracao
  /** At most two, in the order of the text. */
  palavrasEnfase: string[]
  duracaoEsperadaSeg: number
  confiancaClassificacao: number
}

/** How a text is to be spoken, block by block. */
export interface PlanoEmocional {
  textoOriginal: string
  blocos: BlocoEmocional[]
  aviso: string
  /** A way of speaking that the voice knows by this name. */
  estilo?: string
  /** Tells a plan that the user has changed from that of the same text without changes. */
  maneira?: string
}

const AVISO =
  'Classificação por heurística de palavra-chave (nunca NLU real) — confiancaClassificacao baixa indica ausência de sinal textual claro, revisar manualmente nesses casos. duracaoEsperadaSeg é ESTIMADA por contagem de palavras (2.5 palavras/seg) — nunca uma medição de áudio real.'

const PALAVRAS_POR_SEGUNDO = 2.5
const MAXIMO_DO_BLOCO_SEG = 40
/** From this length on, a sentence that calls for a pause ends its block. */
const MINIMO_DO_BLOCO_SEG = 15

const tempoDeFala = (texto: string) => contarPalavras(texto) / PALAVRAS_POR_SEGUNDO

const pedePausa = (frase: string) => frase.endsWith('?') || /segredo|na verdade|a verdade é/i.test(frase)

function separarBlocos(texto: string): string[] {
  const blocos: string[][] = [[]]
  let segundos = 0
  for (const frase of frasesParaSintese(texto)) {
    const tempo = tempoDeFala(frase)
    const atual = blocos.at(-1) as string[]
    if (atual.length && segundos + tempo > MAXIMO_DO_BLOCO_SEG) {
      blocos.push([frase])
      segundos = tempo
      continue
    }
    atual.push(frase)
    segundos += tempo
    if (pedePausa(frase) && segundos >= MINIMO_DO_BLOCO_SEG) {
      blocos.push([])
      segundos = 0
    }
  }
  return blocos.filter((frases) => frases.length).map((frases) => frases.join(' '))
}

interface Classificacao<T> {
  valor: T
  confianca: number
}

const procurar = <T>(texto: string, sinais: [T, RegExp][]): Classificacao<T> | undefined => {
  const achado = sinais.find(([, sinal]) => sinal.test(texto))
  return achado && { valor: achado[0], confianca: 0.7 }
}

function classificarFuncao(texto: string, posicao: number, total: number): Classificacao<FuncaoNarrativa> {
  if (texto.endsWith('?')) return { valor: 'pergunta', confianca: 0.95 }
  const achada = procurar(texto, SINAIS_DE_FUNCAO)
  if (achada) return achada
  if (posicao === 0) return { valor: 'gancho', confianca: 0.5 }
  if (posicao === total - 1) return { valor: 'conclusao', confianca: 0.5 }
  return { valor: 'explicacao', confianca: 0.3 }
}

function prosodiaDe(funcao: FuncaoNarrativa, emocao: EmocaoNarracao, primeiro: boolean): Prosodia {
  const daFuncao = { ...numerosNaFaixa({}, PROSODIA), ...FUNCOES[funcao].prosodia }
  const prosodia = numerosNaFaixa({ ...daFuncao, ...AJUSTES_DA_EMOCAO[emocao]?.(daFuncao) }, PROSODIA)
  return primeiro ? { ...prosodia, pausaAnteriorMs: 0 } : prosodia
}

/** At most two words worth stressing, never side by side: numbers first, then names inside a sentence. */
function escolherEnfases(texto: string): string[] {
  const escritas = frasesFaladas(texto).flatMap((frase) =>
    frase.split(/\s+/).map((escrita, i) => ({ escrita, abreFrase: i === 0 })),
  )
  const candidatas = escritas.flatMap(({ escrita, abreFrase }, posicao) => {
    const palavra = escrita.replace(/[.,!?;:"']/g, '')
    if (/^\d+%?$/.test(palavra)) return [{ palavra, posicao, peso: 3 }]
    if (!abreFrase && /^[A-ZÀ-Ú][a-zà-ú]{2,}$/.test(palavra)) return [{ palavra, posicao, peso: 2 }]
    return []
  })
  const tomadas: typeof candidatas = []
  for (const candidata of candidatas.sort((a, b) => b.peso - a.peso)) {
    const vizinha = tomadas.some(({ posicao }) => Math.abs(posicao - candidata.posicao) <= 1)
    if (tomadas.length < 2 && !vizinha) tomadas.push(candidata)
  }
  return tomadas.sort((a, b) => a.posicao - b.posicao).map(({ palavra }) => palavra)
}

interface Opcoes {
  /** The pronunciations that were already written into the text. */
  substituicoesPronuncia?: EntradaDicionarioPronuncia[]
}

/** Decides by fixed rules how a text is to be spoken: where it pauses, what it stresses, how fast and how high. */
export function gerarPlanoEmocional(texto: string, { substituicoesPronuncia = [] }: Opcoes = {}): PlanoEmocional {
  const textos = separarBlocos(texto)
  const blocos = textos.map((bloco, i): BlocoEmocional => {
    const funcao = classificarFuncao(bloco, i, textos.length)
    const emocao = procurar(bloco, SINAIS_DE_EMOCAO) ?? { valor: FUNCOES[funcao.valor].emocao, confianca: 0.35 }
    return {
      texto: bloco,
      continuidade: i > 0 && !INICIO_DE_QUEBRA.test(bloco),
      instrucoesPronuncia: substituicoesPronuncia
        .filter(({ pronunciaAplicada }) => bloco.includes(pronunciaAplicada))
        .map(({ termoOriginal, pronunciaAplicada }) => `"${termoOriginal}" → "${pronunciaAplicada}"`),
      funcaoNarrativa: funcao.valor,
      emocao: emocao.valor,
      ...prosodiaDe(funcao.valor, emocao.valor, i === 0),
      palavrasEnfase: escolherEnfases(bloco),
      duracaoEsperadaSeg: arredondar(tempoDeFala(bloco), 1),
      // Rounded half up in doubles, which `toFixed` would not do.
      confiancaClassificacao: Math.round(((funcao.confianca + emocao.confianca) / 2) * 100) / 100,
    }
  })
  return { textoOriginal: texto, blocos, aviso: blocos.length ? AVISO : 'Texto vazio — nenhum bloco gerado.' }
}
