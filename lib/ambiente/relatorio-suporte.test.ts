import { execFileSync } from 'node:child_process'
import { mkdir, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { beforeEach, expect, test, vi } from 'vitest'
import { escreverJsonAtomico } from '@/lib/base/json'
import { salvarConfigChaves } from '@/lib/secrets/config-usuario'
import { diretorioDadosApp, diretorioProjetos } from '@/lib/storage/paths'
import { gerarRelatorioSuporte } from './relatorio-suporte'

vi.mock('./verificar-ambiente', () => ({
  verificarAmbienteCompleto: async () => [{ id: 'sistema', detalhe: `Linha\n${SALVAS.togetherApiKey}` }],
}))

const SALVAS = {
  togetherApiKey: 'tgp_v1_Qm-7hR2x-kLs9_Tz',
  geminiApiKey: 'AQ.Ab8RN6-Jx_0pLk29',
  doreravizovApiKey: 'dr-4b7e-91cc-08fa',
  hfToken: 'hf_QwErTyUiOpAsDfGhJkLzXcVbNm12345678',
  azureSpeechKey: '0123456789abcdef0123456789abcdef',
  groqApiKey: 'gsk_n0-Letters_in-a_row',
  openrouterApiKey: 'sk-or-v1-0a1b2c3d4e5f6a7b8c9d',
  agnesApiKey: 'agnes.key-55-ab-31',
  r2AccessKeyId: 'r2id-77ab-cd',
  r2SecretAccessKey: 'r2/secret+with=signs',
}
const DO_AMBIENTE = {
  LEONARDO_API_KEY: '5f0c7a1e-93b2-4d68-a7c4-1e2f3a4b5c6d',
  CLOUDFLARE_API_KEY: 'cf-Zk_81-yy-Lp',
  GITHUB_TOKEN: 'github_pat_11AB_cd-EF',
}
const TODAS = Object.values({ ...SALVAS, ...DO_AMBIENTE })

const dados = (nome: string) => path.join(diretorioDadosApp(), nome)

async function abrirRelatorio(): Promise<Record<string, string>> {
  const { nome, zip } = await gerarRelatorioSuporte()
  expect(nome).toMatch(/^relatorio-suporte-\d{4}-\d\d-\d\dT\d\d-\d\d-\d\d-\d{3}Z\.zip$/)
  const arquivo = dados(nome)
  await mkdir(diretorioDadosApp(), { recursive: true })
  await writeFile(arquivo, zip)
  const ler = (...args: string[]) => execFileSync('unzip', [...args], { encoding: 'utf8' })
  const nomes = ler('-Z1', arquivo).trim().split('\n')
  return Object.fromEntries(nomes.map((entrada) => [entrada, ler('-p', arquivo, entrada)]))
}

beforeEach(() => {
  for (const [nome, chave] of Object.entries(DO_AMBIENTE)) vi.stubEnv(nome, chave)
  return () => vi.unstubAllEnvs()
})

test('without events, projects or a log, the report is still whole', async () => {
  const relatorio = await abrirRelatorio()
  expect(Object.keys(relatorio)).toEqual([
    'resumo.json',
    'manifesto-projetos.json',
    'eventos-renderer.json',
    'requests-locais.json',
    'estado-wizard.json',
    'LEIA-ME.txt',
  ])
  expect(relatorio['eventos-renderer.json']).toBe('[]')
  expect(relatorio['estado-wizard.json']).toBe('{}')
  expect(JSON.parse(relatorio['resumo.json'] ?? '')).toMatchObject({
    totalProjetos: 0,
    versao: expect.stringMatching(/^\d/),
  })
})

test('no key leaves in the report, wherever it stood, and every entry still reads as JSON', async () => {
  await salvarConfigChaves(SALVAS)
  const eventos = TODAS.flatMap((chave) => [
    { acao: 'a', endpoint: '/api/x', erro: `HTTP 401\n${chave}\n"${chave}"`, depois: { voz: chave, [chave]: 1 } },
    { acao: 'b', endpoint: '', erro: `?key=${encodeURIComponent(chave)}&x`, depois: { modelo: 'm' } },
    { acao: 'c', erro: `cortada em ${chave.slice(0, -2)}` },
  ])
  await escreverJsonAtomico(dados('renderer-events.json'), [...eventos, { acao: 'd', depois: { Voz: 'x', voz: 'y' } }])
  await mkdir(dados('logs'), { recursive: true })
  await writeFile(dados('logs/updater.log'), `${TODAS.join('\n')}\n${'linha '.repeat(20_000)}fim`)
  for (const [i, chave] of TODAS.entries()) {
    const projeto = {
      tipoConteudo: chave,
      atualizadoEm: `em ${chave}`,
      roteiro: 'segredo',
      episodio: { cenas: [1, 2] },
    }
    await escreverJsonAtomico(path.join(diretorioProjetos(), `p-${i}`, 'projeto.json'), projeto)
  }
  await mkdir(path.join(diretorioProjetos(), 'vazio'))

  const relatorio = await abrirRelatorio()
  const json = Object.entries(relatorio).filter(([nome]) => nome.endsWith('.json'))
  const lidos = Object.fromEntries(json.map(([nome, texto]) => [nome, JSON.parse(texto)]))
  const tudo = Object.values(relatorio).join('\n')
  for (const chave of TODAS) {
    expect(tudo).not.toContain(chave.slice(0, -2))
    expect(tudo).not.toContain(encodeURIComponent(chave))
  }
  expect(tudo).not.toContain('segredo')
  expect(relatorio['updater.log']).toHaveLength(100_000)
  expect(lidos['resumo.json']).toMatchObject({
    ambiente: [{ detalhe: 'Linha\n[REDACTED]' }],
    servicosConfigurados: {
      together: { definida: true, origem: 'config', preview: expect.stringMatching(/^\*+9_Tz$/) },
    },
    totalProjetos: TODAS.length + 1,
  })
  expect(lidos['requests-locais.json']).toHaveLength(TODAS.length)
  expect(lidos['estado-wizard.json']).toEqual({ voz: 'y', modelo: 'm', Voz: 'x' })
  expect(lidos['manifesto-projetos.json']).toContainEqual({
    slug: 'vazio',
    tipoConteudo: null,
    atualizadoEm: null,
    totalCenas: null,
  })
})
