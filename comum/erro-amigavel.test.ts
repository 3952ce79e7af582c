import { expect, test } from 'vitest'
import { classificarErroBruto, type ErroClassificado, explicarFalha, montarErroAmigavel } from './erro-amigavel'

const montar = (mensagem: string, extras: Partial<ErroClassificado> = {}) =>
  montarErroAmigavel(classificarErroBruto(new Error(mensagem), extras))

test.each([
  ['Failed to FETCH', {}, 'Sem conexão com a internet'],
  ['Groq: fetch failed (EAI_AGAIN)', {}, 'Sem conexão com a internet'],
  ['timeout em ENOENT', {}, 'Demorou mais que o esperado'],
  ['ffmpeg: codec', {}, 'Falha ao processar o vídeo'],
  ['ENOSPC', {}, 'Sem espaço em disco'],
  ['x', { statusHttp: 401, provider: 'doreRavizov' }, 'Assinatura não está ativa'],
  ['x', { statusHttp: 403, provider: 'azureSpeech' }, 'Não foi possível confirmar a conexão'],
  ['x', { statusHttp: 502 }, 'O serviço teve um problema'],
  ['timeout', { categoria: null }, 'Algo deu errado'],
])('"%s" with %o is told as "%s"', (mensagem, extras, titulo) => {
  expect(montar(mensagem, extras).titulo).toBe(titulo)
})

test.each([
  [45, 'Tente novamente em cerca de 45s, ou'],
  [61, 'Tente novamente em cerca de 2 min, ou'],
  [0, 'Aguarde a renovação da cota'],
])('a limit of %d s says how long to wait', (retryAfterSeconds, texto) => {
  const erro = montar('429', { categoria: 'roteiro-limite-provedor', provider: 'groq', retryAfterSeconds })
  expect(erro.mensagem).toContain(
    `O Groq atingiu temporariamente o limite de uso desta chave. Seu projeto foi preservado. ${texto}`,
  )
})

test('an account without credits is named as the user knows it', () => {
  const { mensagem } = montar('OpenRouter LLM respondeu 402: {}', { statusHttp: 402, provider: 'openrouter' })
  expect(mensagem).toContain('OpenRouter recusou o pedido por falta de créditos.')
})

test('the details name all that is known', () => {
  const { detalheTecnico, mensagem } = montar('corpo ENOENT', {
    statusHttp: 500,
    provider: 'groq',
    codigoSistema: null,
  })
  expect(detalheTecnico).toBe('HTTP 500 — provedor: groq — corpo ENOENT')
  expect(mensagem).toBe('Groq está temporariamente indisponível. Vamos tentar novamente em instantes.')
  expect(montar('').detalheTecnico).toBe('Nenhum detalhe técnico adicional disponível.')
})

test.each([
  ['Groq [llama]: fetch failed (UND_ERR_SOCKET)', 'Não foi possível se conectar. Verifique sua internet'],
  ['Gemini respondeu 400: {"error":1}', 'Não foi possível concluir esta etapa.'],
  ['DoreRavizov: timeout. A narração pode ter sido cobrada; x.', 'já foi criado. A narração pode ter sido cobrada; x.'],
  ['OpenRouter não está configurado.', 'OpenRouter não está configurado.'],
  ['Este episódio ainda não tem cenas.', 'Este episódio ainda não tem cenas.'],
  [
    'Gemini [gemini-2.5-pro] respondeu 403: {"error":1}',
    'A conexão com Gemini não pôde ser confirmada. Revise a chave',
  ],
  ['Gemini respondeu 400: {"message":"API key not valid"}', 'A conexão com Gemini não pôde ser confirmada.'],
  ['OpenRouter respondeu 402: {}', 'OpenRouter recusou o pedido por falta de créditos.'],
  ['GEMINI_API_KEY ausente', 'Gemini está selecionado, mas ainda não tem uma chave configurada'],
])('of "%s" the user reads "%s"', (texto, mensagem) => {
  const { detalheTecnico, ...dito } = explicarFalha(texto)
  expect(dito.mensagem).toContain(mensagem)
  expect(detalheTecnico.endsWith(texto)).toBe(true)
})
