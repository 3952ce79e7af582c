import { comoRegistro, comoTexto, ehRegistro } from '@/comum/registro'
import { slugEpisodioBRV } from '@/comum/slug'
import { api, ErroApi } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { consultaHistoricoBRV } from '@/pagina/api/monologo'
import { comRoteiro, mudarMonologo, useMonologo } from '@/pagina/estado/monologo'
import { perguntar } from '@/pagina/estado/tela'
import { darPasso, gerarIdBRV, mostrarErroBRV, naPagina } from './passo'

// From the title to the scenes of the narration.

/** A title names one episode. With another script nothing that was made for the earlier one belongs to it any more. */
async function podeEscrever(titulo: string): Promise<boolean> {
  const historico = await consultas.fetchQuery(consultaHistoricoBRV).catch(() => [])
  if (!historico.some(({ slug }) => slug === slugEpisodioBRV(titulo))) return true
  return perguntar({
    titulo: 'Escrever este episódio de novo?',
    mensagem:
      'Já existe um episódio com este título. Com um roteiro novo, a narração, as imagens e o vídeo dele terão de ser refeitos.',
    confirmar: 'Escrever de novo',
    perigo: true,
  })
}

export async function gerarRoteiroBRV(): Promise<void> {
  const { titulo, minutos, genero, tom } = useMonologo.getState()
  if (!titulo.trim()) return mostrarErroBRV(new Error('Digite o título do episódio.'))
  if (!(await podeEscrever(titulo))) return
  const corpo = { titulo_episodio: titulo, duracao_minutos: minutos, genero, tom }
  await darPasso(
    { tipo: 'roteiro', slug: null, mensagem: 'Gerando roteiro...', falha: 'Erro ao gerar roteiro.' },
    async () => ({
      ...comRoteiro(await api('POST /api/bravelo/gerar-roteiro-video', { corpo })),
      mensagem: 'Roteiro pronto — sua ideia já virou uma história. Revise abaixo e sorteie o personagem.',
    }),
  )
}

/** Short work whose answer reaches its own episode. */
async function comEpisodio(falha: string, fazer: (slug: string) => Promise<Parameters<typeof mudarMonologo>[0]>) {
  const { slug } = useMonologo.getState()
  if (!slug) return
  mudarMonologo({ erro: null, mensagem: '' })
  try {
    const mudanca = await fazer(slug)
    if (naPagina(slug)) mudarMonologo(mudanca)
  } catch (erro) {
    if (naPagina(slug)) mostrarErroBRV(erro, falha)
  }
}

export const sortearPersonagemBRV = () =>
  comEpisodio('Erro ao sortear personagem.', async (slug) => {
    const { character } = await api('POST /api/bravelo/sortear-personagem-video', { corpo: { slug } })
    return { sorteado: character, fase: 'personagem' }
  })

export const aprovarPersonagemBRV = () =>
  comEpisodio('Erro ao aprovar personagem.', async (slug) => {
    const { sorteado } = useMonologo.getState()
    if (!sorteado) return {}
    await api('POST /api/bravelo/aprovar-personagem-video', { corpo: { slug, character: sorteado } })
    return { fase: 'personagem_aprovado', mensagem: 'Personagem aprovado — gere o áudio.' }
  })

export const montarPromptsBRV = () =>
  comEpisodio('Erro ao montar prompts.', async (slug) => {
    const { cenas } = await api('POST /api/bravelo/preview-prompts-video', { corpo: { slug } })
    return { prompts: cenas, promptsMudados: false }
  })

const FALHA_DO_AUDIO = 'Erro ao gerar áudio.'

/** The service refused the chosen voice, and another one stands ready. */
async function oferecerVozDeSeguranca(erro: ErroApi): Promise<void> {
  const voz = comoTexto(comoRegistro(erro.dados.fallbackSugerido).nomeAmigavel) || 'voz padrão do DoreRavizov'
  const aceita = await perguntar({
    titulo: 'Usar a voz de segurança?',
    mensagem: `${erro.message}\n\nDeseja tentar com a voz padrão do DoreRavizov (${voz})?`,
    confirmar: 'Tentar com esta voz',
  })
  if (aceita) await gerarAudioBRV(true)
  else mostrarErroBRV(erro, FALHA_DO_AUDIO)
}

const ofereceVoz = (erro: unknown): erro is ErroApi =>
  erro instanceof ErroApi && erro.dados.podeTentarFallback === true && ehRegistro(erro.dados.fallbackSugerido)

export async function gerarAudioBRV(forcarFallback = false): Promise<void> {
  const { slug } = useMonologo.getState()
  if (!slug) return
  const jobId = gerarIdBRV('audio')
  const mensagem = forcarFallback ? 'Gerando com a voz de segurança...' : 'Resolvendo voz e iniciando dublagem...'
  const aoFalhar = (erro: unknown) => {
    if (!forcarFallback && ofereceVoz(erro)) oferecerVozDeSeguranca(erro)
    else mostrarErroBRV(erro, FALHA_DO_AUDIO)
  }
  await darPasso({ tipo: 'narracao', slug, mensagem, jobId, aoFalhar }, async () => {
    const corpo = { slug, jobId, forcarFallback }
    const { audioDurationMs, provider, voiceName } = await api('POST /api/bravelo/gerar-audio-video', { corpo })
    const servico = provider === 'azureSpeech' ? 'Azure' : 'DoreRavizov'
    return {
      duracaoAudioMs: audioDurationMs,
      fase: 'audio',
      mensagem: `Narração pronta — sua história ganhou voz. Criada com ${servico} — ${voiceName}.`,
    }
  })
}

export async function segmentarCenasBRV(): Promise<void> {
  const { slug } = useMonologo.getState()
  if (!slug) return
  const jobId = gerarIdBRV('cenas')
  await darPasso(
    { tipo: 'cenas', slug, mensagem: 'Transcrevendo áudio...', jobId, falha: 'Erro ao segmentar cenas.' },
    async () => {
      const { totalCenas, metodoTranscricao } = await api('POST /api/bravelo/gerar-cenas-video', {
        corpo: { slug, jobId },
      })
      return {
        ...{ totalCenas, metodoTranscricao, fase: 'cenas' },
        mensagem: `Cenas planejadas — agora vamos criar o mundo visual. ${totalCenas} cenas prontas, autorize a geração das imagens abaixo.`,
      }
    },
  )
}
