import { criarNarrador, maiuscula } from '../narrador'
import { cenasPedidas, type Formato, numeroEm, palavrasEmSegundos, segundosEmPalavras, temaDe } from '../pedido'
import { duasTomadas, narracoes, paineis, TOKEN, tresPaineis } from './roteiros'

// Scripts on a theme whose answers hold more than scenes, and the scenes that are added to any of them.

const ideiasPedidas = (prompt: string) =>
  numeroEm(prompt, /"ideias" tem exatamente (\d+) ite/, /ideias que faltam: (\d+)/) ?? 10

/** An opening, ideas and a farewell, in two lists. */
const dezIdeias: Formato = {
  chaves: ['"ideias"', '"titulo_curto"'],
  escrever: (prompt, medida) => {
    const tema = temaDe(prompt)
    const ideias = ideiasPedidas(prompt)
    const cenas = numeroEm(prompt, /"cenas" tem exatamente (\d+) itens/) ?? 4
    const duracao_total = numeroEm(prompt, /"duracao_total"\s*:\s*(\d+(?:\.\d+)?)/) ?? 60
    const palavras = segundosEmPalavras(duracao_total) * medida
    const narrar = criarNarrador(tema, `${prompt} ideias`)
    const cena = (narracao: string) => ({
      duracao_segundos: palavrasEmSegundos(narracao),
      narracao,
      ...paineis(narracao, tema),
    })
    return {
      titulo: `Dez coisas sobre ${tema} que quase ninguém conta`,
      personagem: { nome: 'Lia', descricaoVisual: TOKEN },
      duracao_total,
      cenas: narracoes(tema, prompt, cenas, palavras * 0.3).map((narracao, i) => ({
        numero: i + 1,
        tipo: i < cenas / 2 ? 'abertura' : 'fechamento',
        ...cena(narracao),
      })),
      ideias: Array.from({ length: ideias }, (_, i) => ({
        numero: i + 1,
        titulo_curto: maiuscula(narrar(3).replace('.', '')),
        ...cena(narrar(Math.max(4, (palavras * 0.7) / ideias - 3))),
      })),
    }
  },
}

/** More ideas for a video that has its ends. */
const novasIdeias: Formato = {
  chaves: ['ideias que faltam:', '"titulo_curto"'],
  escrever: (prompt, medida) => {
    const tema = temaDe(prompt)
    const narrar = criarNarrador(tema, prompt)
    const palavras = numeroEm(prompt, /~(\d+) palavras/) ?? 36
    const ideias = Array.from({ length: ideiasPedidas(prompt) }, () => {
      const narracao = narrar(Math.max(4, palavras * medida - 3))
      const titulo_curto = maiuscula(narrar(3).replace('.', ''))
      return { titulo_curto, duracao_segundos: palavrasEmSegundos(narracao), narracao, ...paineis(narracao, tema) }
    })
    return { ideias }
  },
}

/** A newscast that names the outlets of the reports that it was given. */
const noticiario: Formato = {
  chaves: ['"fontes"', '"hashtags"', '"imagem_a"'],
  escrever: (prompt, medida) => {
    const veiculos = [...prompt.matchAll(/^- "[^"]+" \((.+), [\d/]+\)$/gm)].map(([, veiculo = '']) => veiculo)
    const fontes = [...new Set(veiculos)].slice(0, 3)
    const resposta = tresPaineis.escrever(prompt, medida) as { cenas: { narracao: string }[] }
    const cenas = resposta.cenas.map((cena, i) => {
      const fonte = fontes[i - 1]
      return fonte ? { ...cena, narracao: `${cena.narracao} Foi o que contou ${fonte}.` } : cena
    })
    return { ...resposta, cenas, fontes }
  },
}

/** Middle scenes for a script that is too short, drawn like those that it has. */
const novasCenas: Formato = {
  chaves: ['cenas NOVAS', '"imagem_a"'],
  escrever: (prompt, medida) => ({ cenas: escreverNovas(prompt, medida, paineis) }),
}

const novasCenasDeAula: Formato = {
  chaves: ['cenas NOVAS', '"tomadas"'],
  escrever: (prompt, medida) => ({
    cenas: escreverNovas(prompt, medida, (narracao, tema) => ({ tomadas: duasTomadas(narracao, tema) })),
  }),
}

function escreverNovas(prompt: string, medida: number, imagens: (narracao: string, tema: string) => object) {
  const tema = temaDe(prompt)
  const narrar = criarNarrador(tema, prompt)
  const palavras = numeroEm(prompt, /~(\d+) palavras/) ?? 36
  return Array.from({ length: cenasPedidas(prompt, 4) }, () => {
    const narracao = narrar(palavras * medida)
    return { narracao, ...imagens(narracao, tema) }
  })
}

export const LISTAS: Formato[] = [novasCenas, novasCenasDeAula, novasIdeias, dezIdeias, noticiario]
