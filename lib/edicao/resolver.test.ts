import { tmpdir } from 'node:os'
import path from 'node:path'
import { beforeEach, expect, test, vi } from 'vitest'
import type { PatchPerfilCanal } from '@/comum/canais/perfil-operacional'
import type { PatchEdicao, SecaoEdicao } from '@/comum/edicao'
import { caminhoConfig, carregarConfig, fixarSecoes, patchUltimaFaixaAutomatica } from '@/lib/ajustes/stores'
import { escreverJsonAtomico } from '@/lib/base/json'
import { selecionarCanalDoProjeto } from '@/lib/canais/canal-do-projeto'
import { salvarPerfilOperacional } from '@/lib/canais/perfil-operacional'
import { alterarProjeto, salvarProjeto } from '@/lib/storage/projetos'
import { SCRIPT_EDIT_1_DEFAULTS, salvarScriptEdit1PadraoGlobal } from './padrao-global'
import { resolvedEditingConfig } from './resolver'
import { gravarMarcaDagua, gravarSecao } from './secoes'

let numero = 0
beforeEach(() => {
  numero += 1
  vi.stubEnv('LUMORA_APP_DATA_DIR', path.join(tmpdir(), `dados-${numero}`))
})

interface Camadas {
  usuario?: PatchEdicao
  canal?: PatchPerfilCanal
  projeto?: PatchEdicao
}

async function resolver({ usuario = {}, canal, projeto = {} }: Camadas) {
  const { slug } = await salvarProjeto({
    nome: `Filme ${numero}`,
    roteiro: '',
    episodio: null,
    tipoConteudo: 'documentario',
    channelId: 'c',
  })
  await salvarScriptEdit1PadraoGlobal(usuario)
  if (canal) await salvarPerfilOperacional('c', canal)
  for (const [secao, config] of Object.entries(projeto)) {
    await escreverJsonAtomico(caminhoConfig(slug, secao as SecaoEdicao), config)
  }
  return { slug, config: await resolvedEditingConfig(slug) }
}

test('nobody has chosen anything: the defaults of the program, with the project as title', async () => {
  const { config } = await resolver({})
  expect(config).toEqual({
    ...SCRIPT_EDIT_1_DEFAULTS,
    abertura: { ...SCRIPT_EDIT_1_DEFAULTS.abertura, titulo: `Filme ${numero}` },
    arquivoTecladoCanal: null,
    origemPerfilCanal: 'nenhum',
    avisoLogoDesatualizadaNoSnapshot: null,
  })
})

test.for<[string, Camadas, object]>([
  [
    'one key in a project file leaves the others to the layers below',
    {
      usuario: { legenda: { cor: 'verde' } },
      canal: { editing: { legendaEstilo: 'documentario' } },
      projeto: { legenda: { modo: 'normal' } },
    },
    { legenda: { ativado: true, estilo: 'documentario', modo: 'normal', cor: 'verde', exportarSrtSeparado: false } },
  ],
  [
    'a project beats its channel, and a channel the user',
    {
      usuario: { sfx: { intensidade: 'leve', volume: 50 } },
      canal: { editing: { sfxAtivado: false, sfxIntensidade: 'forte' } },
      projeto: { sfx: { ativado: true } },
    },
    { sfx: { ativado: true, intensidade: 'forte', volume: 50, escolhaManual: {} } },
  ],
  [
    'a channel without watermark hides the user’s, but not where it stands',
    { usuario: { marcaDagua: { arquivo: '/m.png', posicao: 'superior-direita' } }, canal: {} },
    { marcaDagua: { ativado: false, arquivo: '/m.png', posicao: 'superior-direita' } },
  ],
  [
    'a channel that leaves the music to each video sets none of it',
    { usuario: { musica: { volume: 33 } }, canal: { music: { mode: 'escolher-por-video' } } },
    { musica: { modo: 'automatica', volume: 33, modoMixagem: 'constante' } },
  ],
  [
    'a channel with music of its own',
    { canal: { music: { volume: 20 } } },
    { musica: { modo: 'automatica', volume: 20, modoMixagem: 'ducking', duckingIntensidade: 45, loopEnabled: true } },
  ],
  [
    'what a field cannot hold counts as not set, in every layer',
    {
      usuario: { legenda: { cor: 'verde' }, sfx: { intensidade: 'ensurdecedora' as never } },
      canal: { editing: { legendaEstilo: 'gritante' as never, sfxAtivado: false } },
      projeto: {
        legenda: { cor: 'azul' as never, modo: 'normal' },
        sfx: { volume: 'alto' as never, escolhaManual: null as never },
        marcaDagua: { arquivo: 3 as never, posicao: null as never, duracaoSeg: 8 },
        musica: 'alta' as never,
      },
    },
    {
      legenda: { ativado: true, estilo: 'cinema', modo: 'normal', cor: 'verde' },
      sfx: { ativado: false, intensidade: 'media', volume: 100, escolhaManual: {} },
      marcaDagua: { arquivo: null, posicao: 'inferior-direita', duracaoSeg: 8 },
      musica: { modo: 'automatica' },
    },
  ],
  [
    'a blank title counts as none',
    { projeto: { abertura: { titulo: '  ' } } },
    { abertura: { titulo: expect.stringMatching(/^Filme/) } },
  ],
])('%s', async ([, camadas, esperado]) => {
  const { config } = await resolver(camadas)
  expect(config).toMatchObject(esperado)
})

test('a settings file that holds nothing but null sets nothing', async () => {
  const projeto = { musica: null, legenda: null } as unknown as PatchEdicao
  expect((await resolver({ projeto })).config.musica.volume).toBe((await resolver({})).config.musica.volume)
})

test('an empty logo in the project file shows the channel’s, and a changed channel is told', async () => {
  await escreverJsonAtomico(path.join(tmpdir(), `dados-${numero}`, 'channel-watermark-profile-c.json'), {
    assetPath: '/logo.png',
  })
  const { slug, config } = await resolver({
    canal: { branding: { openingLogoEnabled: true } },
    projeto: { assinatura: { arquivo: null, tamanho: 40 } },
  })
  expect(config).toMatchObject({ origemPerfilCanal: 'ao-vivo', assinatura: { arquivo: '/logo.png', tamanho: 40 } })

  await selecionarCanalDoProjeto(slug, 'c')
  const snapshot = await resolvedEditingConfig(slug, { channelIdOverride: null })
  expect(snapshot).toMatchObject({ origemPerfilCanal: 'snapshot', assinatura: { ativada: true, tamanho: 40 } })
  expect(snapshot.avisoLogoDesatualizadaNoSnapshot).toBeNull()

  await salvarPerfilOperacional('c', { branding: { openingLogoDurationMs: 700 } })
  const { avisoLogoDesatualizadaNoSnapshot: aviso } = await resolvedEditingConfig(slug)
  expect(aviso).toMatch(/congelada em 500ms, atual 700ms\. Use "Atualizar com os padrões atuais do canal"/)
})

test('the remembered track sets nothing else; what a store reads is completed and in range', async () => {
  const { slug, config } = await resolver({ projeto: { abertura: { duracaoSeg: 9, anoManual: 2024 as never } } })
  expect(config.abertura).toMatchObject({ duracaoSeg: 9, anoManual: '2024' })
  expect(await carregarConfig(slug, 'abertura')).toMatchObject({ ativada: false, duracaoSeg: 6, anoManual: '2024' })

  await patchUltimaFaixaAutomatica(slug, { ultimaFaixaAutomatica: '/a.mp3' })
  expect((await resolvedEditingConfig(slug)).musica).toMatchObject({ modo: 'automatica', volume: 10 })
  expect(await carregarConfig(slug, 'musica')).toMatchObject({ modo: 'desligada', ultimaFaixaAutomatica: '/a.mp3' })
})

test('a film fixes what it is made with, but not what the user has changed since', async () => {
  const { slug, config } = await resolver({ usuario: { musica: { volume: 33 } } })
  await escreverJsonAtomico(caminhoConfig(slug, 'musica'), { modo: 'desligada' })
  await fixarSecoes(slug, { musica: config.musica })
  await salvarScriptEdit1PadraoGlobal({ musica: { volume: 5 } })
  expect((await resolvedEditingConfig(slug)).musica).toMatchObject({ modo: 'desligada', volume: 33 })
})

test("after a film, the channel's settings come back when the user says so, and leave the user's own alone", async () => {
  const antes = {
    editing: { legendaEstilo: 'minimalista', transicoesModo: 'discretas' },
    music: { volume: 30 },
  } as const
  const { slug } = await resolver({ canal: antes })
  await selecionarCanalDoProjeto(slug, 'c')
  const filmar = async () => {
    const { legenda, musica, transicoes } = await resolvedEditingConfig(slug)
    await fixarSecoes(slug, { legenda, musica, transicoes })
  }
  const ajustes = async () => {
    const { legenda, musica, transicoes } = await resolvedEditingConfig(slug)
    return [legenda.estilo, legenda.cor, musica.volume, transicoes.modo]
  }
  await gravarSecao('legenda', { slug, mudanca: { cor: 'verde' } })
  await filmar()
  await gravarSecao('transicoes', { slug, mudanca: { modo: 'desligadas' } })
  await filmar()
  await salvarPerfilOperacional('c', { editing: { legendaEstilo: 'documentario' }, music: { volume: 20 } })
  await selecionarCanalDoProjeto(slug, 'c')
  expect(await ajustes()).toEqual(['minimalista', 'verde', 30, 'desligadas'])
  await selecionarCanalDoProjeto(slug, 'c', { forcarNovoSnapshot: true })
  expect(await ajustes()).toEqual(['documentario', 'verde', 20, 'desligadas'])
  await filmar()
  await selecionarCanalDoProjeto(slug, null)
  const { legenda, musica } = SCRIPT_EDIT_1_DEFAULTS
  expect(await ajustes()).toEqual([legenda.estilo, 'verde', musica.volume, 'desligadas'])
})

test('title and watermark follow episode and channel also after a film, until the project has its own', async () => {
  const { slug, config } = await resolver({ usuario: { marcaDagua: { arquivo: '/a.png', tamanho: 9 } } })
  const { abertura, marcaDagua } = config
  await fixarSecoes(slug, { abertura, marcaDagua })
  await alterarProjeto(slug, (projeto) => ({ ...projeto, nome: 'Outro nome' }))
  await salvarScriptEdit1PadraoGlobal({ marcaDagua: { arquivo: '/b.png', tamanho: 5 } })
  const outros = { abertura: { ativada: true, titulo: 'Outro nome' }, marcaDagua: { arquivo: '/b.png', tamanho: 9 } }
  expect(await resolvedEditingConfig(slug)).toMatchObject(outros)

  await escreverJsonAtomico(caminhoConfig(slug, 'abertura'), { titulo: 'Meu título' })
  await escreverJsonAtomico(caminhoConfig(slug, 'marcaDagua'), { arquivo: '/meu.png' })
  await fixarSecoes(slug, { abertura, marcaDagua })
  const proprios = { abertura: { titulo: 'Meu título' }, marcaDagua: { arquivo: '/meu.png', tamanho: 9 } }
  expect(await resolvedEditingConfig(slug)).toMatchObject(proprios)
})

test('a change leaves the rest as it is stored, and what is inherited to the episode and the channel', async () => {
  const usuario = { marcaDagua: { arquivo: '/a.png' }, sfx: { intensidade: 'leve' } } as const
  const { slug } = await resolver({ usuario, projeto: { sfx: { volume: 70, intensidade: 'azul' as never } } })
  const lerAjustes = () => resolvedEditingConfig(slug)
  await Promise.all([
    gravarSecao('sfx', { slug, mudanca: { ativado: false } }),
    gravarSecao('sfx', { slug, mudanca: { escolhaManual: { whoosh: '/w.wav' } } }),
    gravarSecao('abertura', { slug, mudanca: { duracaoSeg: 5 } }),
  ])
  const sfx = { ativado: false, intensidade: 'leve', volume: 70, escolhaManual: { whoosh: '/w.wav' } }
  expect((await lerAjustes()).sfx).toEqual(sfx)
  const { config } = await gravarMarcaDagua({ slug, mudanca: { tamanho: 9 } })
  expect(config).toMatchObject({ arquivo: '/a.png', tamanho: 9, ativado: true })

  await alterarProjeto(slug, (projeto) => ({ ...projeto, nome: 'Outro nome' }))
  await salvarScriptEdit1PadraoGlobal({ marcaDagua: { arquivo: '/b.png', tamanho: 5 } })
  expect(await lerAjustes()).toMatchObject({
    abertura: { titulo: 'Outro nome', duracaoSeg: 5 },
    marcaDagua: { arquivo: '/b.png', tamanho: 9 },
  })
  await gravarMarcaDagua({ slug, mudanca: { arquivo: null } })
  await gravarMarcaDagua({ slug, mudanca: { tamanho: 8 } })
  expect((await lerAjustes()).marcaDagua).toMatchObject({ arquivo: null, tamanho: 8 })
})
