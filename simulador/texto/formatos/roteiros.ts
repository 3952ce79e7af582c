import { contarPalavras, dividirFrases } from '@/comum/texto'
import { criarAcaso } from '../acaso'
import { promptsDeImagem } from '../imagens'
import { comTema, criarNarrador, maiuscula, mundoDe } from '../narrador'
import { cenasPedidas, type Formato, numeroEm, segundosEmPalavras, temaDe } from '../pedido'
import { DESPEDIDAS, GANCHOS } from '../vocabulario'

/** The character of every script that has one. */
export const TOKEN =
  'Lia (this protagonist must stay visually identical in every scene): 34 years old, warm brown skin, oval face, short curly black hair, hazel eyes, small scar on the left eyebrow, mustard raincoat over grey overalls, slim and tall'

/** Narrations that add up to a length: the first opens with a hook, the last says goodbye. */
export function narracoes(tema: string, semente: string, quantas: number, palavras: number): string[] {
  const narrar = criarNarrador(tema, semente)
  const gancho = comTema(GANCHOS[Math.floor(criarAcaso(semente)() * GANCHOS.length)] as string, tema)
  return Array.from({ length: quantas }, (_, i) => {
    // What rounding leaves over goes to the scenes one word at a time.
    const minhas = Math.round(((i + 1) * palavras) / quantas) - Math.round((i * palavras) / quantas)
    const restam = (texto: string) => minhas - contarPalavras(texto)
    const despedida = DESPEDIDAS.find((texto) => restam(texto) > 2) ?? 'Se inscreva e até a próxima.'
    if (i === quantas - 1 && quantas > 1) return `${narrar(restam(despedida))} ${despedida}`
    if (i === 0 && restam(gancho) > 2) return `${gancho} ${narrar(restam(gancho))}`
    return narrar(minhas)
  })
}

const imagensDe = (narracao: string, tema: string, quantas: number) =>
  promptsDeImagem({ narracao, mundo: mundoDe(tema), quantas })

export const paineis = (narracao: string, tema: string) => {
  const [imagem_a, imagem_b, imagem_c] = imagensDe(narracao, tema, 3)
  return { imagem_a, imagem_b, imagem_c }
}

const animacao = (narracao: string, tema: string) =>
  `Slow push-in, ${imagensDe(narracao, tema, 1)[0]?.split(',')[0]?.toLowerCase()}, drifting dust, 5 seconds`

const interpretacao = (narracao: string, tema: string) => ({
  significado: 'Um detalhe concreto muda a leitura do conjunto.',
  emocao: 'curiosidade',
  conceitos_visuais: imagensDe(narracao, tema, 3).map((prompt) => prompt.split(',')[0]),
})

const palavrasChave = (tema: string) => tema.toLowerCase().match(/\p{L}{4,}/gu) ?? ['descoberta']

/** Middle scenes for a documentary that is too short. */
const expansao: Formato = {
  chaves: ['"conceitos_visuais"', '"imagens"'],
  escrever: (prompt, medida) => {
    const tema = temaDe(prompt)
    const palavras = numeroEm(prompt, /cerca de (\d+) palavras/i, /(\d+)\s+palavras/i) ?? 36
    const narrar = criarNarrador(tema, prompt)
    const cenas = Array.from({ length: cenasPedidas(prompt, 4) }, () => {
      const narracao = narrar(palavras * medida)
      return {
        narracao,
        ...interpretacao(narracao, tema),
        imagens: imagensDe(narracao, tema, 3),
        prompt_animacao: animacao(narracao, tema),
      }
    })
    return { cenas }
  },
}

const documentario: Formato = {
  chaves: ['"ambiente_obrigatorio"', '"referencias_visuais"'],
  escrever: (prompt, medida) => {
    const tema = temaDe(prompt)
    const { ambiente, referencias } = mundoDe(tema)
    const segundos = numeroEm(prompt, /"duracao_total"\s*:\s*(\d+(?:\.\d+)?)/) ?? 90
    const quantas = cenasPedidas(prompt, Math.max(6, Math.round(segundos / 15)))
    return {
      titulo: `${maiuscula(tema)}: o que ninguém contou`,
      ambiente_obrigatorio: ambiente,
      referencias_visuais: referencias,
      personagem: { nome: 'Narrador', descricaoVisual: '' },
      duracao_total: segundos,
      cenas: narracoes(tema, prompt, quantas, segundosEmPalavras(segundos) * medida).map((narracao, i) => {
        const palavras = contarPalavras(narracao)
        const imagens = palavras > 35 ? 3 : palavras > 15 ? 2 : 1
        return {
          numero: i + 1,
          duracao_segundos: imagens * 5,
          narracao,
          imagens: imagensDe(narracao, tema, imagens),
          prompt_animacao: animacao(narracao, tema),
        }
      }),
    }
  },
}

/** The same scenes with fewer sentences; the last one keeps its farewell. */
const condensacao: Formato = {
  chaves: ['[Cena 1]', '"narracao"'],
  escrever: (prompt, medida) => {
    const cenas = prompt.split(/^\s*\[Cena \d+\]/m).slice(1)
    const frases = cenas.map((cena) => dividirFrases(cena.trim().split(/\n\s*\n/)[0] ?? ''))
    const alvo = numeroEm(prompt, /alvo de (\d+) palavras/i, /a (\d+) palavras/i) ?? cenas.length * 36
    let restam = alvo * medida
    return {
      cenas: frases.map((daCena, i) => {
        const final = i === frases.length - 1
        const parte = restam / (frases.length - i)
        const mantidas: string[] = []
        for (const frase of final ? daCena.toReversed() : daCena) {
          const palavras = contarPalavras([...mantidas, frase].join(' '))
          if (mantidas.length === 0 || palavras <= parte + 2) mantidas.push(frase)
          else break
        }
        const narracao = (final ? mantidas.toReversed() : mantidas).join(' ')
        restam -= contarPalavras(narracao)
        return { narracao }
      }),
    }
  },
}

/** Two moments of one action. */
export const duasTomadas = (narracao: string, tema: string) =>
  imagensDe(narracao, tema, 2).map((imagem, i) => ({
    descricao: i === 0 ? 'A ação começa, em plano aberto.' : 'A ação avançou, num detalhe de impacto.',
    prompt: `${TOKEN}. ${imagem}`,
  }))

/** Scenes of an exact number of words with two shots each. */
const educacao: Formato = {
  chaves: ['"tomadas"', '"descricao"', '"narracao"'],
  escrever: (prompt, medida) => {
    const tema = temaDe(prompt)
    const quantas = cenasPedidas(prompt, 10)
    const palavras = numeroEm(prompt, /exatamente\s+(\d+)\s+palavras/i) ?? 36
    return {
      titulo: `${maiuscula(tema)} explicado sem complicação`,
      personagem: { nome: 'Lia', descricaoVisual: TOKEN },
      cenas: narracoes(tema, prompt, quantas, quantas * palavras * medida).map((narracao) => ({
        narracao,
        tomadas: duasTomadas(narracao, tema),
      })),
    }
  },
}

/** Two scenes of fifteen seconds that lead into the main video. */
const intro: Formato = {
  chaves: ['"open_loop"', '"mystery"'],
  escrever: (prompt, medida) => {
    const tema = temaDe(prompt)
    const narrar = criarNarrador(tema, prompt)
    const pergunta = 'E se a resposta estivesse diante de todos desde o início?'
    const textos = [narrar(36 * medida), `${narrar(Math.max(1, 36 * medida - contarPalavras(pergunta)))} ${pergunta}`]
    return {
      hook: comTema(GANCHOS[0] as string, tema),
      mystery: 'Quem fechou a porta sabia o que havia atrás dela.',
      tension: 'O prazo termina antes da última pista.',
      open_loop: pergunta,
      episodio: {
        titulo: `Antes de tudo: ${tema}`,
        personagem: { nome: 'Narrador', descricaoVisual: '' },
        duracao_total: 30,
        cenas: textos.map((narracao, i) => ({
          numero: i + 1,
          duracao_segundos: 15,
          narracao,
          ...paineis(narracao, tema),
        })),
      },
    }
  },
}

/** Every other script on a theme: three panels a scene, and the further lists that the prompt asks for. */
export const tresPaineis: Formato = {
  chaves: ['"imagem_a"', '"imagem_c"', '"duracao_total"'],
  escrever: (prompt, medida) => {
    const tema = temaDe(prompt)
    const segundos = numeroEm(prompt, /"duracao_total"\s*:\s*(\d+(?:\.\d+)?)/) ?? 60
    const quantas = cenasPedidas(prompt, Math.max(4, Math.round(segundos / 15)))
    const textos = narracoes(tema, prompt, quantas, segundosEmPalavras(segundos) * medida)
    return {
      titulo: `${maiuscula(tema)}: a virada que pouca gente viu`,
      personagem: { nome: 'Lia', descricaoVisual: TOKEN },
      duracao_total: segundos,
      cenas: textos.map((narracao, i) => ({
        numero: i + 1,
        duracao_segundos: Math.round(((i + 1) * segundos) / quantas) - Math.round((i * segundos) / quantas),
        narracao,
        ...(prompt.includes('"significado"') && interpretacao(narracao, tema)),
        ...paineis(narracao, tema),
        ...(prompt.includes('"prompt_animacao"') && { prompt_animacao: animacao(narracao, tema) }),
      })),
      ...(prompt.includes('"hashtags"') && { hashtags: palavrasChave(tema).map((palavra) => `#${palavra}`) }),
      ...(prompt.includes('"palavras_chave"') && { palavras_chave: palavrasChave(tema) }),
    }
  },
}

/** Image prompts that come numbered and go back as a plain list, each with more force. */
const promptsNumerados: Formato = {
  chaves: ['JSON', '\n1. ', '\n2. '],
  escrever: (prompt) => {
    const lista: string[] = []
    for (const [, numero, texto] of prompt.matchAll(/^(\d+)\. (.+)$/gm)) {
      if (Number(numero) !== lista.length + 1) break
      lista.push(`${texto}, golden hour backlight, deep shadows, one unexplained detail`)
    }
    return lista
  },
}

export const ROTEIROS: Formato[] = [intro, expansao, documentario, condensacao, educacao, tresPaineis, promptsNumerados]
