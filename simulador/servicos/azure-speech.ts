import { comoWav, falar } from '../fala'
import { erroDoServico, type Pedido, type Resposta, recusaDoServico, type ServicoSimulado } from '../servico'

const voz = (nome: string, genero: 'Female' | 'Male', locale = 'pt-BR', extra = {}) => ({
  Name: `Microsoft Server Speech Text to Speech Voice (${locale}, ${nome}Neural)`,
  DisplayName: nome,
  LocalName: nome,
  ShortName: `${locale}-${nome}Neural`,
  Gender: genero,
  Locale: locale,
  LocaleName: { 'pt-BR': 'Portuguese (Brazil)', 'pt-PT': 'Portuguese (Portugal)', 'en-US': 'English (United States)' }[
    locale
  ],
  SampleRateHertz: '48000',
  VoiceType: 'Neural',
  Status: 'GA',
  ...extra,
})

const VOZES = [
  voz('Francisca', 'Female', 'pt-BR', { StyleList: ['calm'] }),
  voz('Antonio', 'Male'),
  voz('Brenda', 'Female'),
  voz('Donato', 'Male'),
  voz('Elza', 'Female'),
  voz('Fabio', 'Male'),
  voz('Giovanna', 'Female'),
  voz('Humberto', 'Male'),
  voz('Julio', 'Male'),
  voz('Leila', 'Female'),
  voz('Leticia', 'Female'),
  voz('MacerioMultilingual', 'Male'),
  voz('Manuela', 'Female'),
  voz('Nicolau', 'Male'),
  voz('Thalita', 'Female'),
  voz('Valerio', 'Male'),
  voz('Yara', 'Female'),
  voz('Macerio', 'Male', 'pt-BR', { ShortName: 'pt-BR-Macerio:DragonHDLatestNeural', Status: 'Preview' }),
  voz('Raquel', 'Female', 'pt-PT'),
  voz('Duarte', 'Male', 'pt-PT'),
  voz('Jenny', 'Female', 'en-US'),
]

const FORMATO = 'riff-48khz-16bit-mono-pcm'

/** How long the voice breathes between two sentences; a film has room for its effects from half a second on. */
const RESPIRO_MS = Number(process.env.SIMULADOR_RESPIRO_MS)

const respirar = (ssml: string) =>
  RESPIRO_MS ? ssml.replace(/(?<=[.!?])\s+(?=\p{Lu})/gu, `<break time="${RESPIRO_MS}ms"/> `) : ssml

async function sintetizar(pedido: Pedido): Promise<Resposta> {
  const ssml = pedido.corpo.toString('utf8')
  if (pedido.cabecalhos['x-microsoft-outputformat'] !== FORMATO) return erroDoServico(400, `Only ${FORMATO} is played.`)
  const nome = /<voice[^>]*\bname=["']([^"']+)/.exec(ssml)?.[1]
  const escolhida = VOZES.find(({ ShortName }) => ShortName === nome)
  if (!escolhida) return erroDoServico(400, `There is no voice "${nome}".`)
  const genero = escolhida.Gender === 'Female' ? 'feminino' : 'masculino'
  return { tipo: 'audio/x-wav', corpo: comoWav(await falar({ texto: respirar(ssml), genero })) }
}

const comChave = (responder: (pedido: Pedido) => Resposta | Promise<Resposta>) => (pedido: Pedido) =>
  pedido.cabecalhos['ocp-apim-subscription-key'] ? responder(pedido) : erroDoServico(401, 'Access denied.')

export const azureSpeech: ServicoSimulado = {
  nome: 'AZURE_SPEECH',
  recusas: {
    errada: recusaDoServico(401, '401', 'Access denied due to invalid subscription key or wrong API endpoint.'),
    'sem-saldo': recusaDoServico(403, 'QuotaExceeded', 'Out of call volume quota.'),
  },
  ambiente: { AZURE_SPEECH_KEY: 'simulador-azure', AZURE_SPEECH_REGION: 'brazilsouth' },
  rotas: [
    { metodo: 'GET', caminho: /^\/cognitiveservices\/voices\/list$/, responder: comChave(() => ({ corpo: VOZES })) },
    { metodo: 'POST', caminho: /^\/cognitiveservices\/v1$/, pago: true, responder: comChave(sintetizar) },
  ],
}
