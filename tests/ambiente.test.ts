import { execFileSync } from 'node:child_process'
import { chmod, mkdir, readdir, readFile, rm, symlink, writeFile } from 'node:fs/promises'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import path from 'node:path'
import { expect, onTestFinished } from 'vitest'
import type { ItemVerificacaoAmbiente } from '@/comum/ambiente'
import { iniciarServidor, pedir, test } from './estrada'

test('a computer that can make no video says why, is mended, and then makes one', async ({ pasta }) => {
  const status = 503
  const internet = createServer((_, resposta) => resposta.writeHead(status).end())
  await new Promise<void>((pronto) => internet.listen(0, '127.0.0.1', pronto))
  const programas = path.join(pasta, 'programas')
  const abertos = path.join(pasta, 'abertos.txt')
  await mkdir(programas)
  await writeFile(path.join(programas, 'xdg-open'), `#!/bin/sh\necho "$1" >> "${abertos}"\n`)
  await chmod(path.join(programas, 'xdg-open'), 0o755)
  await writeFile(path.join(pasta, 'projetos'), 'a file where the folder should be')

  const { url, processo } = await iniciarServidor(pasta, {
    PATH: programas,
    FFMPEG_PATH: '',
    FFPROBE_PATH: '',
    LUMORA_URL_INTERNET: `http://127.0.0.1:${(internet.address() as AddressInfo).port}`,
  })
  onTestFinished(() => {
    processo.kill()
    internet.close()
  })
  const chamar = (method: string, rota: string, corpo?: object) => pedir(url + rota, corpo, { method })
  const verificar = async () => {
    const { itens } = await chamar('GET', '/api/onboarding/verificar-ambiente?forcar=1')
    return itens.map((item: ItemVerificacaoAmbiente) => `${item.id}: ${item.status}`)
  }

  expect(await verificar()).toEqual([
    'sistema: ok',
    expect.stringMatching(/^disco: (ok|aviso)/),
    'pasta-projetos: falha',
    'ffmpeg: falha',
    'internet: aviso',
  ])
  expect(await chamar('GET', '/api/config/diagnostico')).toMatchObject({
    ambiente: 'web',
    ffmpeg: { ffmpeg: { encontrado: false, erro: 'Nenhum candidato encontrado no sistema.' } },
  })
  expect(await chamar('POST', '/api/onboarding/teste-rapido')).toMatchObject({
    status: 500,
    ok: false,
    etapas: [{ id: 'ffmpeg-ausente', ok: false }],
  })
  expect(await chamar('GET', '/api/onboarding/estado')).toMatchObject({
    estado: { completed: false, appVersion: expect.any(String) },
    motivoNovaVerificacao: { motivo: 'nunca-concluido' },
  })
  internet.close()
  internet.closeAllConnections()
  expect(await verificar()).toContain('internet: falha')
  expect(await chamar('POST', '/api/config/ffmpeg/reparar')).toEqual({
    status: 502,
    ok: false,
    erro: 'Não foi possível reparar automaticamente.',
  })

  const escolhida = path.join(pasta, 'minha pasta')
  await mkdir(escolhida)
  expect(await chamar('POST', '/api/config/ffmpeg', { pasta: escolhida })).toMatchObject({ status: 400, ok: false })
  for (const nome of ['ffmpeg', 'ffprobe']) {
    await symlink(execFileSync('which', [nome], { encoding: 'utf8' }).trim(), path.join(escolhida, nome))
  }
  expect(await chamar('POST', '/api/config/ffmpeg', { pasta: ` ${escolhida} ` })).toMatchObject({
    status: 200,
    fonteDescricao: 'pasta configurada manualmente',
    ffmpeg: { caminho: path.join(escolhida, 'ffmpeg') },
  })
  await rm(path.join(pasta, 'projetos'))
  expect(await verificar()).toEqual(expect.arrayContaining(['pasta-projetos: ok', 'ffmpeg: ok']))

  const teste = await chamar('POST', '/api/onboarding/teste-rapido')
  expect(teste).toMatchObject({ status: 200, ok: true, duracaoSegundosClipe: expect.closeTo(2, 0) })
  expect(teste.etapas).toHaveLength(5)
  expect(await readdir(path.join(pasta, 'data'))).not.toContain('_onboarding_teste')
  await chamar('POST', '/api/onboarding/estado', { localTestPassed: true, estranho: 1 })
  const { estado } = await chamar('POST', '/api/onboarding/estado', { completed: true })
  expect(estado).toMatchObject({ localTestPassed: true, projectsFolder: path.join(pasta, 'projetos') })
  expect(estado).not.toHaveProperty('estranho')
  expect((await chamar('GET', '/api/onboarding/estado')).motivoNovaVerificacao).toBeNull()

  await mkdir(path.join(pasta, 'projetos/filme'), { recursive: true })
  await writeFile(path.join(pasta, 'projetos/filme/final.mp4'), '')
  await writeFile(path.join(pasta, 'programa.sh'), '')
  const abrir = async (rota: string, corpo: object) => (await chamar('POST', rota, corpo)).status
  expect([
    await abrir('/api/abrir-pasta', { slug: 'filme' }),
    await abrir('/api/abrir-pasta', { caminho: path.join(pasta, 'projetos/filme/final.mp4') }),
    await abrir('/api/abrir-pasta', { caminho: `${pasta}/projetos/filme/../../data` }),
    await abrir('/api/abrir-pasta', { slug: 'nenhum' }),
    await abrir('/api/abrir-pasta', {}),
    await abrir('/api/abrir-caminho-externo', { caminho: ` ${escolhida} ` }),
    await abrir('/api/abrir-caminho-externo', { caminho: path.join(pasta, 'programa.sh') }),
    await abrir('/api/abrir-caminho-externo', {}),
  ]).toEqual([200, 200, 400, 404, 400, 200, 400, 400])
  await expect
    .poll(async () => (await readFile(abertos, 'utf8')).trim().split('\n').sort())
    .toEqual([escolhida, path.join(pasta, 'projetos/filme'), path.join(pasta, 'projetos/filme')])
})
