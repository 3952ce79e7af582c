import { homedir } from 'node:os'
import path from 'node:path'
import { afterEach, expect, test, vi } from 'vitest'
import { pastaProjeto } from './pasta-projeto'
import { diretorioDadosApp, diretorioProjetos, diretorioRoteiros, getStoragePaths, validateProjectSlug } from './paths'

afterEach(() => vi.unstubAllEnvs())

const VARIAVEIS = ['STORAGE_ROOT', 'APP_DATA_DIR', 'PROJECTS_DIR', 'ROTEIROS_DIR', 'TEST_MODE']
const ambiente = (valores: Record<string, string>) => {
  for (const nome of VARIAVEIS) vi.stubEnv(`LUMORA_${nome}`, valores[nome] ?? '')
}

test('the storage root follows Windows rules on every system', () => {
  const { root, app } = getStoragePaths({ LUMORA_STORAGE_ROOT: ' D:/Dados//Canal/ ' } as unknown as NodeJS.ProcessEnv)
  expect([root, app]).toEqual(['D:\\Dados\\Canal\\', 'D:\\Dados\\Canal\\app'])
})

const aqui = (pasta: string) => path.join(process.cwd(), pasta)
const casa = (...pastas: string[]) => path.join(homedir(), 'LumoraVideos', ...pastas)

test.each([
  ['without variables', {}, [casa('app', 'data'), casa('projects'), casa('scripts')]],
  ['in test mode', { TEST_MODE: '1' }, [aqui('data'), aqui('projetos'), aqui('roteiros')]],
  ['with a storage root', { TEST_MODE: '1', STORAGE_ROOT: '/s' }, ['/s/app/data', '/s/projects', '/s/scripts']],
  ['with folders of their own', { APP_DATA_DIR: ' /d ', PROJECTS_DIR: 'p' }, ['/d', 'p', casa('scripts')]],
])('folders %s', (_, valores, esperados) => {
  ambiente(valores)
  expect([diretorioDadosApp(), diretorioProjetos(), diretorioRoteiros()]).toEqual(esperados)
})

test('slugs that no system refuses as a folder', () => {
  const aceitos = ['meu-video-2', 'a1', 'com0', 'com10', 'con-1']
  const recusados = ['Meu-video', '-a', 'a-', 'a--b', '', 'con', 'NUL', 'com1']
  expect(aceitos.map(validateProjectSlug)).toEqual(aceitos)
  for (const slug of recusados) expect(() => validateProjectSlug(slug)).toThrow(`Slug de projeto inválido: "${slug}".`)
})

test.each(['', '.', '..', '...', ' ', 'a/. .'])(
  '"%s" is no project, least of all the folder of all projects',
  (slug) => {
    expect(() => pastaProjeto(slug)).toThrow(/^Slug de projeto inv/)
  },
)
