import { beforeEach, expect, test, vi } from 'vitest'
import { criarCanalCustom, lerCanaisCustom } from '@/pagina/estado/canais'
import { carregarFormularioCanal, excluirCanalComSeguranca, salvarCanalAssistente } from './perfil-canal'
import { novoFormularioPerfilCanal, perfilDoFormulario } from './perfil-canal-formulario'

/** What was asked of the server, one line each; `recusar` names the request that it refuses. */
let pedidos: string[] = []
let recusar = ''
let respostas: Record<string, object> = {}

beforeEach(() => {
  const guardado = new Map<string, string>()
  vi.stubGlobal('localStorage', {
    getItem: (chave: string) => guardado.get(chave) ?? null,
    setItem: (chave: string, valor: string) => guardado.set(chave, valor),
  })
  vi.stubGlobal('fetch', async (endereco: string, { method }: RequestInit) => {
    const pedido = `${method} ${endereco}`
    pedidos.push(pedido)
    if (pedido === recusar) return Response.json({ erro: 'Disco cheio.', bloqueado: true }, { status: 500 })
    return Response.json({ ok: true, perfil: null, ...respostas[endereco] })
  })
  pedidos = []
  recusar = ''
  const semArquivo = { perfil: { assetPath: null, originalFilename: null } }
  respostas = {
    '/api/channel-branding/mar/marca-dagua': semArquivo,
    '/api/canais-operacionais/mar/sfx-teclado': semArquivo,
  }
})

const MARCA = 'POST /api/channel-branding/mar/marca-dagua'
const TECLADO = 'POST /api/canais-operacionais/mar/sfx-teclado/upload'
const PERFIL = 'POST /api/canais-operacionais'

test.each([`${MARCA}/upload`, TECLADO, MARCA, PERFIL])(
  'after a refused "%s", a second click finishes the same channel',
  async (pedido) => {
    let form = {
      ...novoFormularioPerfilCanal(),
      nome: ' Mar ',
      watermarkAtivo: true,
      watermarkArquivo: new File(['a'], 'logo.png'),
      sfxTecladoAtivo: true,
      sfxTecladoArquivo: new File(['b'], 'tecla.wav'),
    }
    const salvar = () => salvarCanalAssistente(form, (channelId) => (form = { ...form, channelId }))
    recusar = pedido
    await expect(salvar()).rejects.toThrow('Disco cheio.')
    recusar = ''
    pedidos = []
    form = { ...form, nome: 'Mar Aberto' }
    await salvar()
    expect(pedidos).toEqual([`${MARCA}/upload`, TECLADO, MARCA, PERFIL])
    expect(lerCanaisCustom().map(({ id, name }) => [id, name])).toEqual([['mar', 'Mar Aberto']])
  },
)

test('files that a failed click had sent are removed with the next, when the user no longer wants them', async () => {
  const novo = { ...novoFormularioPerfilCanal(), nome: 'Mar' }
  const logo = new File(['a'], 'logo.png')
  const som = new File(['b'], 'tecla.wav')
  let channelId: string | null = null
  recusar = PERFIL
  const enviado = { ...novo, watermarkArquivo: logo, sfxTecladoArquivo: som }
  await expect(salvarCanalAssistente(enviado, (id) => (channelId = id))).rejects.toThrow('Disco cheio.')
  recusar = ''
  pedidos = []
  await salvarCanalAssistente({ ...novo, channelId, watermarkRemover: true, sfxTecladoRemover: true }, () => {})
  expect(pedidos).toEqual([MARCA, 'DELETE /api/canais-operacionais/mar/sfx-teclado', PERFIL])
})

test('the form opens with what is stored, with defaults where nothing is, and not at all after a failure', async () => {
  const canal = criarCanalCustom({ name: 'Mar' })
  expect(await carregarFormularioCanal(canal)).toMatchObject({ nome: 'Mar', musicaVolume: 9, watermarkAtivo: false })

  const profile = { narration: { voiceId: null }, music: { volume: 20 }, branding: { watermarkEnabled: true } }
  respostas['/api/canais-operacionais/mar'] = { perfil: profile }
  respostas['/api/channel-branding/mar/marca-dagua'] = { perfil: { assetPath: '/x/logo.png' } }
  const form = await carregarFormularioCanal(canal)
  expect(form).toMatchObject({ vozId: '', musicaVolume: 20, edicaoLegendaEstilo: 'cinema' })
  const salvo = perfilDoFormulario({ ...form, musicaVolume: 900, watermarkObrigatorio: true })
  expect(salvo).toMatchObject({ music: { volume: 100 }, branding: { watermarkEnabled: true, watermarkRequired: true } })
  const semImagem = perfilDoFormulario({ ...form, watermarkRemover: true, watermarkObrigatorio: true })
  expect(semImagem.branding).toMatchObject({ watermarkEnabled: false, watermarkRequired: false })

  recusar = 'GET /api/channel-branding/mar/marca-dagua'
  await expect(carregarFormularioCanal(canal)).rejects.toThrow('Disco cheio.')
})

test('a channel that a project still needs stays, and the user reads why', async () => {
  const canal = criarCanalCustom({ name: 'Mar' })
  recusar = 'POST /api/canais-operacionais/mar/excluir-com-seguranca'
  await expect(excluirCanalComSeguranca(canal)).rejects.toThrow(
    /^Não é possível excluir "Mar" agora: Disco cheio\.\n\nUse "Arquivar"/,
  )
  expect(lerCanaisCustom()).toHaveLength(1)
  recusar = ''
  await excluirCanalComSeguranca(canal)
  expect(lerCanaisCustom()).toEqual([])
})
