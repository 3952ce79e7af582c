import { contarPalavras } from '@/comum/texto'
import { criarNarrador, maiuscula, mundoDe } from '../narrador'
import { type Formato, numeroEm, temaDe } from '../pedido'

const PESQUISA = {
  fatos_reais: [
    'O turno começa às 4h40, antes de a cidade acordar.',
    'Uma jornada comum soma 11 quilômetros a pé.',
    'O equipamento principal pesa 7 quilos.',
    'A cada 90 minutos existe uma conferência obrigatória.',
    'Metade do tempo é gasta preparando, não executando.',
    'Um erro de dois milímetros refaz o dia inteiro.',
  ],
  verdades_internas: [
    'O corpo aprende antes da cabeça.',
    'Todo mundo tem uma ferramenta que não empresta.',
    'O silêncio do colega diz quando algo saiu errado.',
    'Férias boas são as que ninguém liga.',
  ],
  jargoes: [
    'virar a chave: assumir o turno sozinho',
    'dar o ponto: saber a hora exata de parar',
    'pé frio: o dia em que tudo quebra',
  ],
  situacoes_comicas_reais: [
    'O cliente que explica o seu trabalho para você.',
    'A ferramenta que só aparece depois de comprar outra.',
    'O chefe que pede urgência e some até sexta.',
    'O novato que salva o dia sem querer.',
  ],
  mitos_vs_realidade: [
    'Acham que é talento; é repetição.',
    'Acham que o difícil é começar; o difícil é a terça-feira.',
  ],
  momento_emocional: [
    'O último dia do mestre que ensinou tudo, e o aperto de olhos dele.',
    'A ligação perdida da mãe durante o turno mais longo.',
  ],
}

/** How each stage begins. */
const ABERTURAS = [
  'Às 4h40 o alarme tocou, e eu já sabia que alguma coisa tinha dado errado.',
  'No segundo mês, parei de pedir desculpas.',
  'Então veio a semana em que tudo quebrou.',
  'Você quer saber quando a sorte mudou?',
  'Hoje me chamam pelo nome.',
  'A casa encheu numa terça-feira.',
  'Do topo, enxergo o primeiro dia.',
]

/** Lines that stand alone, each with its part in the humour of a script. */
type Marcadas = { texto: string; papel: string }[]

const piada = (setup: string, punchline: string): Marcadas => [
  { texto: setup, papel: 'setup' },
  { texto: punchline, papel: 'punchline' },
]

const PIADAS = [
  piada('Comprei outra ferramenta.', 'A velha apareceu.'),
  piada('O chefe pediu urgência.', 'E sumiu.'),
  piada('Talento?', 'Terça-feira.'),
]

const MOMENTO: Marcadas = [
  { texto: 'O mestre foi embora numa quinta, e a cadeira dele continua ali.', papel: 'emocional' },
]
const CALLBACK: Marcadas = [{ texto: 'Às 4h40 o alarme tocou, e dessa vez eu cheguei antes dele.', papel: 'callback' }]

const NOMES = ['Primeiro dia', 'Mão na massa', 'A queda', 'A virada', 'Nome próprio', 'Casa cheia', 'No topo']

const OBJETOS = [
  'brass lamp',
  'wooden crate',
  'coffee cup',
  'old radio',
  'potted plant',
  'iron kettle',
  'coiled rope',
  'leather bag',
  'glass jar',
  'small globe',
]

/** The passage of a stage, in the first person; without marked lines of its own it has a joke. */
function passagem(
  narrar: (palavras: number) => string,
  i: number,
  palavras: number,
  linhas_humor = PIADAS[i % PIADAS.length] as Marcadas,
) {
  const abertura = ABERTURAS[i % ABERTURAS.length] as string
  const marcadas = linhas_humor.map(({ texto }) => texto).join('\n')
  const resto = Math.max(12, palavras - contarPalavras(abertura) - contarPalavras(marcadas))
  return { texto: `${abertura} ${narrar(resto / 2)}\n${marcadas}\n${narrar(resto / 2)}`, linhas_humor }
}

/** Of what could be answered, what the prompt names: a plain script has no jokes and no ages. */
const soPedidos = (prompt: string, campos: object) =>
  Object.fromEntries(Object.entries(campos).filter(([chave]) => prompt.includes(`"${chave}"`)))

const roteiro: Formato = {
  chaves: ['"estagios"', '"texto_narracao"'],
  escrever: (prompt, medida) => {
    const titulo = temaDe(prompt)
    const minutos = numeroEm(prompt, /"duracao_estimada_min"\s*:\s*([\d.]+)/) ?? 8
    const quantos = minutos <= 8 ? 5 : minutos <= 15 ? 7 : minutos <= 25 ? 10 : 14
    const narrar = criarNarrador(titulo, prompt, 'eu')
    const { lugares } = mundoDe(titulo)
    const palavras = (minutos * 150 * medida) / quantos
    return soPedidos(prompt, {
      titulo_episodio: titulo,
      papel_identificado: /^Papel: "([^"]+)"/m.exec(prompt)?.[1] ?? titulo.toLowerCase(),
      duracao_estimada_min: minutos,
      mood: 'inspirador',
      estagios: Array.from({ length: quantos }, (_, i) => {
        const especial = { [quantos - 3]: MOMENTO, [quantos - 1]: CALLBACK }[i]
        const { texto, linhas_humor } = passagem(narrar, i, palavras, especial)
        const cenario = (vez: number) =>
          `${maiuscula(lugares[(i * 2 + vez) % lugares.length]?.[1] ?? '')}, flat editorial cartoon`
        return soPedidos(prompt, {
          id: `e${`${i + 1}`.padStart(2, '0')}`,
          nome_estagio: NOMES[i % NOMES.length],
          texto_narracao: texto,
          palavras: contarPalavras(texto),
          segundos_estimados: Math.round(contarPalavras(texto) / 2.5),
          cenario_padrao: cenario(0),
          iluminacao_padrao: 'warm lamp light',
          elementos_concretos: OBJETOS.slice(i % 6, (i % 6) + 4),
          linhas_humor,
          momentos_chave: i === 1 || i === quantos - 2 ? [texto.split('\n').at(-1)?.split('. ')[0]] : [],
          idade_estagio: `${20 + i * 4} year old ${prompt.includes('MULHER') ? 'woman' : 'man'}`,
          cabelo_estagio: 'short dark hair',
          wardrobe_estagio: `${['navy', 'olive', 'gray', 'brown'][i % 4]} plain overalls`,
          ambientes_estagio: [cenario(0), cenario(1)],
        })
      }),
    })
  },
}

const pesquisa: Formato = {
  chaves: ['"fatos_reais"', '"papel_identificado"'],
  escrever: (prompt) => ({ papel_identificado: temaDe(prompt).toLowerCase(), ...PESQUISA }),
}

const critica: Formato = {
  chaves: ['"nota_hook"', '"nota_humor"'],
  escrever: () => ({
    nota_hook: 8,
    nota_humor: 7,
    nota_carisma: 8,
    tem_loops_abertos_fechados: true,
    tem_callback: true,
    momento_emocional_sem_piada: true,
    fatos_usados: 5,
  }),
}

const novoGancho: Formato = {
  chaves: ['"texto_narracao"', '"linhas_humor"'],
  escrever: (prompt) => {
    const palavras = numeroEm(prompt, /(\d+)\s+palavras/i) ?? 80
    const { texto, linhas_humor } = passagem(criarNarrador(temaDe(prompt), prompt, 'eu'), 0, palavras)
    return { texto_narracao: texto, linhas_humor }
  },
}

const DEFEITOS = [
  'duplicado',
  'character_diferente',
  'barba_diferente',
  'wardrobe_diferente',
  'tem_texto_legivel',
  'anatomia_ruim',
  'emocao_incorreta',
]

/** The simulator's pictures pass every check that is asked. */
const exameDeImagem: Formato = {
  chaves: ['"duplicado"', '"anatomia_ruim"'],
  escrever: (prompt) =>
    Object.fromEntries(DEFEITOS.filter((chave) => prompt.includes(`"${chave}"`)).map((chave) => [chave, false])),
}

export const MONOLOGO: Formato[] = [roteiro, pesquisa, critica, novoGancho, exameDeImagem]
