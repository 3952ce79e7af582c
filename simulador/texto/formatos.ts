import { criarAcaso } from './acaso'
import { promptsDeImagem } from './imagens'
import { comTema, criarNarrador, maiuscula, mundoDe } from './narrador'
import { cenasPedidas, numeroEm, segundosEmPalavras, temaDe } from './pedido'
import { DESPEDIDAS, GANCHOS } from './vocabulario'

interface Formato {
  /** Words that a prompt of this kind always holds: mostly the keys of the asked JSON. */
  chaves: string[]
  /** `medida` stretches the narrations: 1 is the asked length. */
  escrever: (prompt: string, medida: number) => unknown
}

const contar = (texto: string) => texto.split(/\s+/).length

/** Narrations that add up to a length: the first opens with a hook, the last says goodbye. */
function narracoes(tema: string, semente: string, quantas: number, palavras: number): string[] {
  const acaso = criarAcaso(tema + semente)
  const narrar = criarNarrador(tema, semente)
  const gancho = comTema(GANCHOS[Math.floor(acaso() * GANCHOS.length)] ?? '', tema)
  const despedida = DESPEDIDAS[Math.floor(acaso() * DESPEDIDAS.length)] ?? ''
  return Array.from({ length: quantas }, (_, i) => {
    // What rounding leaves over goes to the scenes one word at a time.
    const minhas = Math.round(((i + 1) * palavras) / quantas) - Math.round((i * palavras) / quantas)
    if (i === 0 && quantas > 1) return `${gancho} ${narrar(minhas - contar(gancho))}`
    if (i === quantas - 1) return `${narrar(Math.max(4, minhas - contar(despedida)))} ${despedida}`
    return narrar(minhas)
  })
}

const animacao = (narracao: string, tema: string) =>
  `Slow camera push-in, ${promptsDeImagem(narracao, tema, 1)[0]?.split(',')[0]?.toLowerCase()}, drifting particles, 5 seconds`

export const FORMATOS: Formato[] = [
  {
    // more middle scenes for a documentary that is too short
    chaves: ['"conceitos_visuais"', '"imagens"', '"significado"'],
    escrever: (prompt, medida) => {
      const tema = temaDe(prompt)
      const quantas = cenasPedidas(prompt, 4)
      const palavras = numeroEm(prompt, /(\d+)\s+palavras/i) ?? 36
      const narrar = criarNarrador(tema, prompt)
      return {
        cenas: Array.from({ length: quantas }, () => {
          const narracao = narrar(palavras * medida)
          return {
            narracao,
            significado: 'Um detalhe concreto que muda a leitura do todo.',
            emocao: 'curiosidade',
            conceitos_visuais: promptsDeImagem(narracao, tema, 3).map((texto) => texto.split(',')[0]),
            imagens: promptsDeImagem(narracao, tema, 3),
            prompt_animacao: animacao(narracao, tema),
          }
        }),
      }
    },
  },
  {
    // a documentary on a theme
    chaves: ['"ambiente_obrigatorio"', '"referencias_visuais"', '"cenas"'],
    escrever: (prompt, medida) => {
      const tema = temaDe(prompt)
      const mundo = mundoDe(tema)
      const segundos = numeroEm(prompt, /"duracao_total"\s*:\s*(\d+(?:\.\d+)?)/) ?? 90
      const quantas = cenasPedidas(prompt, Math.max(6, Math.round(segundos / 15)))
      return {
        titulo: `${maiuscula(tema)}: o que ninguém contou`,
        ambiente_obrigatorio: mundo.ambiente,
        referencias_visuais: mundo.referencias,
        personagem: { nome: 'Narrador', descricaoVisual: '' },
        duracao_total: segundos,
        cenas: narracoes(tema, prompt, quantas, segundosEmPalavras(segundos) * medida).map((narracao, i) => {
          const imagens = contar(narracao) > 35 ? 3 : contar(narracao) > 15 ? 2 : 1
          return {
            numero: i + 1,
            duracao_segundos: imagens * 5,
            narracao,
            imagens: promptsDeImagem(narracao, tema, imagens),
            prompt_animacao: animacao(narracao, tema),
          }
        }),
      }
    },
  },
  {
    // the same scenes with fewer words
    chaves: ['[Cena 1]', '"narracao"'],
    escrever: (prompt, medida) => {
      const tema = temaDe(prompt)
      const quantas = [...prompt.matchAll(/^\s*\[Cena \d+\]/gm)].length
      const palavras = numeroEm(prompt, /\b(?:alvo|meta|target)\D{0,40}(\d{2,5})/i, /(\d+)\s+palavras/i) ?? quantas * 36
      return { cenas: narracoes(tema, prompt, quantas, palavras * medida).map((narracao) => ({ narracao })) }
    },
  },
]
