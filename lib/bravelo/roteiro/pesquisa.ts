/*
 * Asks the text model for raw material about the role behind an episode title and returns it as a
 * PesquisaBRV. One table, LISTAS, drives the bullets and the sample JSON of the prompt as well as
 * the counts checked afterwards, so a list is described in one place. An answer without a role or
 * without a fatos_reais array is refused, while other short or absent lists only cause a warning.
 * The object handed back is the model's own, so its readers must cope with lists that are not
 * there.
 */
import type { PesquisaBRV } from '@/comum/bravelo'
import type { ColetorCusto } from '@/comum/custo'
import { aparar } from '@/comum/texto'
import { titulo } from '@/lib/roteiro/gerarRoteiro/blocos/titulo'
import { pedirTextoBRV } from './pedir-texto'
import { narradorDe } from './prompt-comum'

/**
 * Derived from the type, so a new key of PesquisaBRV has to get an entry in LISTAS, or be excluded
 * here, before the code compiles.
 */
type ListaDaPesquisa = Exclude<keyof PesquisaBRV, 'papel_identificado' | 'feitoDe'>

/** What the research lists: how many entries are asked for, what they are, and one as specific as all should be. */
const LISTAS: Record<ListaDaPesquisa, { minimo: number; maximo: number; oQue: string; exemplo: string }> = {
  fatos_reais: {
    minimo: 5,
    maximo: 8,
    oQue: 'fatos verdadeiros e específicos: horários, números e processos reais',
    exemplo: 'A primeira fornada sai às 5h; para isso a massa começa a ser sovada às 2h30.',
  },
  verdades_internas: {
    minimo: 4,
    maximo: 6,
    oQue: 'coisas que só quem vive o papel sabe ou sente: suas pequenas dores e manias',
    exemplo: 'Você para de sentir o cheiro de pão, e só percebe quando alguém entra e suspira.',
  },
  jargoes: {
    minimo: 3,
    maximo: 5,
    oQue: 'termos que os profissionais usam de verdade, cada um com o significado na mesma frase',
    exemplo: 'Ponto de véu: a massa estica até ficar quase transparente sem rasgar.',
  },
  situacoes_comicas_reais: {
    minimo: 4,
    maximo: 6,
    oQue: 'situações engraçadas ou absurdas típicas do papel: clientes, chefes, acidentes clássicos',
    exemplo: 'O cliente que pede pão quentinho, aperta todos e leva o de ontem porque está mais barato.',
  },
  mitos_vs_realidade: {
    minimo: 2,
    maximo: 3,
    oQue: 'contrastes entre o que as pessoas acham que o papel é e o que ele é de fato',
    exemplo: 'Acham que padeiro passa o dia comendo pão; na realidade, almoça arroz em pé às 9h.',
  },
  momento_emocional: {
    minimo: 2,
    maximo: 2,
    oQue: 'situações emocionalmente fortes, específicas e plausíveis no papel',
    exemplo: 'O filho que adormece sobre os sacos de farinha porque era o único jeito de ver o pai acordado.',
  },
}
/**
 * Object.keys is typed as string[], hence the cast. The order written in LISTAS becomes the order
 * of the prompt's bullets, the sample JSON and the log.
 */
const CAMPOS = Object.keys(LISTAS) as ListaDaPesquisa[]

/**
 * Equal bounds read as one number: momento_emocional gives "2", while jargoes gives "3 a 5".
 */
const quantos = ({ minimo, maximo }: { minimo: number; maximo: number }) =>
  minimo === maximo ? `${minimo}` : `${minimo} a ${maximo}`

export function montarPromptPesquisa(tituloEpisodio: string, genero: string): string {
  const pedidas = CAMPOS.map((campo) => {
    const { oQue, exemplo } = LISTAS[campo]
    return `- "${campo}": ${quantos(LISTAS[campo])} ${oQue}.\n  Exemplo: ${exemplo}`
  })
  // Each list is shown as an array holding one descriptive string, such as ["5 a 8 textos"], so
  // the model sees the shape and the amount together.
  const formato = {
    papel_identificado: 'o papel, em poucas palavras',
    ...Object.fromEntries(CAMPOS.map((campo) => [campo, [`${quantos(LISTAS[campo])} textos`]])),
  }
  return `Você é um pesquisador contratado para dar ao roteirista do canal Bravelo matéria-prima real e específica.
Título do episódio: "${tituloEpisodio}"
Quem vai narrar é ${narradorDe(genero).quem}.

Identifique o papel central do título (uma profissão, um hobby ou um modo de vida) e pesquise fatos reais, específicos e concretos sobre ele, nunca generalidades, como se tivesse acabado de entrevistar quem vive isso todos os dias. Não invente números: use os que quem vive o papel confirmaria.

${titulo('O que entregar')}
Os exemplos são de outro papel, o de padeiro, e mostram só o grau de detalhe esperado:
${pedidas.join('\n')}

${titulo('Resposta')}
Responda SOMENTE com um objeto JSON válido, sem markdown; cada lista contém só textos:
${JSON.stringify(formato, null, 2)}`
}

/** How many entries each list has; a missing one has none. */
const contar = (pesquisa: PesquisaBRV) =>
  CAMPOS.map((campo) => [campo, Array.isArray(pesquisa[campo]) ? pesquisa[campo].length : 0] as const)

/** Gathers what a script about a role must stand on. */
export async function gerarPesquisaBRV(
  tituloEpisodio: string,
  genero: string,
  coletor?: ColetorCusto,
): Promise<PesquisaBRV> {
  const prompt = montarPromptPesquisa(tituloEpisodio, genero)
  const pesquisa = await pedirTextoBRV({ prompt, temperatura: 0.9, maxTokens: 8_192, coletor }, (resposta) => {
    // The cast rests on these two checks alone. An empty fatos_reais array passes and is warned of
    // below; the other lists may have any shape, which is why contar tests each with
    // Array.isArray.
    if (aparar(resposta.papel_identificado) && Array.isArray(resposta.fatos_reais)) {
      return resposta as unknown as PesquisaBRV
    }
    throw new Error('LLM não retornou research.json válido (papel_identificado/fatos_reais ausentes)')
  })
  const contagem = contar(pesquisa)
  for (const [campo, total] of contagem) {
    const { minimo } = LISTAS[campo]
    // Only the lower bound is looked at. Entries beyond maximo stay in the research, and the
    // script prompt cuts them off when it lists them.
    if (total < minimo) console.warn(`[BRV][pesquisa] AVISO: ${campo} tem ${total} de pelo menos ${minimo} itens.`)
  }
  const resumo = contagem.map(([campo, total]) => `${campo}=${total}`).join(' ')
  console.log(`[BRV][pesquisa] papel "${pesquisa.papel_identificado}" ${resumo}`)
  return pesquisa
}
