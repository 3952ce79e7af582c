import { describe, expect } from 'vitest'
import type { CampoChave, ProvedorTestavel } from '@/comum/chaves'
import type { MotorRoteiro } from '@/comum/roteiro'
import { criarProjetoComCenas, pedir, test } from './estrada'

const ROTEIRO = 'No fundo do oceano, a luz desaparece. Ali vivem criaturas que poucos já viram.'

/** Has a service do what it is paid for, and tells what the user reads when it does not. */
type Trabalho = (servidor: string, slug: string) => Promise<string>

const escrever =
  (motorRoteiro: MotorRoteiro): Trabalho =>
  async (servidor) => {
    const pedido = { tema: 'O mar', numCenas: 4, motorRoteiro }
    const { erro, statusHttp } = await pedir(`${servidor}/api/gerar-documentario`, pedido)
    return erro ? `${statusHttp} ${erro}` : 'feito'
  }

const desenhar =
  (engine: string): Trabalho =>
  async (servidor) => {
    const resposta = await fetch(`${servidor}/api/imagem?prompt=mar&seed=${Math.random()}&engine=${engine}`)
    const cartao = resposta.headers.get('content-type')?.includes('svg')
    return cartao ? (await resposta.text()).replace(/<[^>]+>/g, '') : 'feito'
  }

const desenharNoProjeto =
  (engine: 'together' | 'openrouter'): Trabalho =>
  async (servidor, slug) => {
    const lote = { engine, custoConfirmado: true, chave: '1-0' }
    return (await pedir(`${servidor}/api/projetos/${slug}/imagens/gerar-lote`, lote)).motivoPausa ?? 'feito'
  }

const falar: Trabalho = async (servidor) => {
  const amostra = { vozShortName: 'pt-BR-AntonioNeural', perfil: 'documental-natural', texto: `Olá ${Math.random()}` }
  return (await pedir(`${servidor}/api/azure-speech/amostra`, amostra)).erro ?? 'feito'
}

type Defeito = 'boa' | 'errada' | 'sem-saldo' | 'conta-nova'
/** What the connection test says before the work, what the work comes to, and what the test says after it, if anything else. */
type Visto = [teste: string, trabalho: string, depois?: string]

const CASOS: [ProvedorTestavel, CampoChave, Trabalho, Partial<Record<Defeito, Visto>>][] = [
  [
    'agnes',
    'agnesApiKey',
    escrever('agnes'),
    {
      boa: ['Conexão com Agnes bem-sucedida.', 'feito'],
      errada: ['A chave foi recusada pela Agnes.', '401 '],
      'sem-saldo': ['A chave é válida, mas a conta da Agnes está sem saldo.', '402 A chave é válida'],
    },
  ],
  [
    'groq',
    'groqApiKey',
    escrever('groq'),
    {
      boa: ['Chave Groq válida', 'feito'],
      errada: ['Chave Groq rejeitada', '401 '],
      'sem-saldo': ['Chave Groq válida', '429 '],
    },
  ],
  [
    'gemini',
    'geminiApiKey',
    escrever('gemini'),
    {
      boa: ['Chave Gemini válida', 'feito'],
      errada: ['Chave Gemini rejeitada', '401 '],
      'conta-nova': ['Chave Gemini válida', 'feito'],
    },
  ],
  [
    'gemini',
    'geminiApiKey',
    desenhar('nano'),
    {
      boa: ['Chave Gemini válida', 'feito'],
      errada: ['Chave Gemini rejeitada', 'Nano respondeu 400: a chave não foi aceita.'],
      'sem-saldo': ['Chave Gemini válida', 'Nano sem cota hoje'],
      'conta-nova': ['Chave Gemini válida', 'A chave grátis do Gemini não gera imagens.', 'não gera imagens'],
    },
  ],
  [
    'openrouter',
    'openrouterApiKey',
    escrever('openrouter'),
    {
      boa: ['Chave OpenRouter válida', 'feito'],
      errada: ['Chave OpenRouter rejeitada', '401 '],
      'sem-saldo': ['Chave OpenRouter válida, mas o limite de gastos dela acabou.', '402 '],
    },
  ],
  [
    'openrouter',
    'openrouterApiKey',
    desenharNoProjeto('openrouter'),
    {
      boa: ['', 'feito'],
      errada: ['', 'a chave não foi aceita'],
      'sem-saldo': ['', 'os créditos da conta não bastam'],
    },
  ],
  [
    'together',
    'togetherApiKey',
    desenharNoProjeto('together'),
    {
      boa: ['Chave Together válida', 'feito'],
      errada: ['Chave Together rejeitada', 'chave de API inválida'],
      'sem-saldo': ['Chave Together válida', 'Verifique os créditos da conta', 'Verifique os créditos da conta'],
      'conta-nova': ['Chave Together válida', 'a conta ainda não permite', 'configurações de privacidade'],
    },
  ],
  [
    'hf',
    'hfToken',
    desenhar('hf'),
    {
      boa: ['Token Hugging Face válido', 'feito'],
      errada: ['Token Hugging Face rejeitado', 'feito'],
      'sem-saldo': ['Token Hugging Face válido', 'feito', 'Os créditos da conta no Hugging Face acabaram'],
    },
  ],
  [
    'azureSpeech',
    'azureSpeechKey',
    falar,
    {
      boa: ['Chave e região do Azure Speech válidas', 'feito'],
      errada: ['Chave do Azure Speech inválida', 'Chave do Azure Speech inválida'],
      'sem-saldo': ['Chave e região do Azure Speech válidas', 'QuotaExceeded', 'QuotaExceeded'],
    },
  ],
]

describe('what the user reads of', () => {
  for (const [i, [provedor, campo, trabalhar, vistos]] of CASOS.entries()) {
    test(`${provedor} (${i})`, async ({ servidor }) => {
      const { slug } = await criarProjetoComCenas(servidor, `Mar ${i}`, ROTEIRO, true)
      for (const [defeito, [teste, trabalho, depois = teste]] of Object.entries(vistos)) {
        await pedir(`${servidor}/api/config/chaves`, { [campo]: `simulador-${provedor}-${defeito}-${i}` })
        const testar = async () =>
          (await pedir(`${servidor}/api/config/chaves/testar`, { provedor })).resultado.mensagem as string
        const lidas = [await testar(), await trabalhar(servidor, slug), await testar()]
        expect(lidas).toEqual([teste, trabalho, depois].map((texto) => expect.stringContaining(texto)))
      }
      await pedir(`${servidor}/api/config/chaves`, { campo }, { method: 'DELETE' }) // the next test finds the usual one
    })
  }
})

test('GitHub Models is closed: whoever chooses it is told so, nobody else meets it', async ({
  servidor,
  simulador,
}) => {
  expect(await escrever('github')(servidor, '')).toContain('410 O GitHub Models foi encerrado')
  simulador.limpar()
  simulador.falhar({ tipo: 'status', status: 503, servico: 'GROQ', vezes: 2 })
  const { episodio } = await pedir(`${servidor}/api/gerar-documentario`, { tema: 'O mar', numCenas: 4 })
  expect(episodio.cenas).toHaveLength(4)
  expect(simulador.pedidos().map(({ servico }) => servico)).not.toContain('GITHUB_MODELS')
})

test('Google films no more: the scene is moved here, and the answer says so', async ({ servidor }) => {
  const { slug, episodio } = await criarProjetoComCenas(servidor, 'Sem Veo', ROTEIRO, true)
  await pedir(`${servidor}/api/projetos/${slug}/imagens/gerar-lote`, { engine: 'together', custoConfirmado: true })
  const cena = { slugAtual: slug, episodio, numeroCena: 1, animado: true, motorAnimacao: 'veo' }
  const { aviso, arquivos } = await pedir(`${servidor}/api/exportar/cena`, cena)
  expect(aviso).toContain('A Google desligou o modelo de vídeo Veo.')
  expect(arquivos.length).toBeGreaterThan(1)
})
