import { mkdtemp, readFile, rm, stat } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test, vi } from 'vitest'
import { abrirCofre } from './cofre'

const sistema = vi.hoisted(() => ({ aberto: true, guardada: null as string | null }))
vi.mock('@napi-rs/keyring', () => ({
  AsyncEntry: class {
    constructor() {
      if (!sistema.aberto) throw new Error('no store')
    }
    getPassword = async () => sistema.guardada
    setPassword = async (chave: string) => {
      sistema.guardada = chave
    }
  },
}))

const novaPasta = () => mkdtemp(path.join(tmpdir(), 'lumora-cofre-'))

test('the master key lies with the system; when it is gone, no other takes its place', async () => {
  const pasta = await novaPasta()
  const cifrado = await abrirCofre(pasta).cifrar('uma chave')
  expect(await abrirCofre(pasta).decifrar(cifrado)).toBe('uma chave')
  expect(await readFile(path.join(pasta, 'chave-mestra.json'), 'utf8')).not.toContain(sistema.guardada)

  const { guardada } = sistema
  sistema.guardada = null
  const cofre = abrirCofre(pasta)
  expect(await cofre.disponivel()).toBe(false)
  await expect(cofre.decifrar(cifrado)).rejects.toThrow('não tem mais a chave')
  sistema.guardada = guardada // unlocked again
  expect(await cofre.decifrar(cifrado)).toBe('uma chave')
})

test('on a Linux without a store, a file that only the user can read holds it', async () => {
  sistema.aberto = false
  const pasta = await novaPasta()
  const cifrado = await abrirCofre(pasta).cifrar('uma chave')
  const arquivo = path.join(pasta, 'chave-mestra.json')
  expect((await stat(arquivo)).mode & 0o777).toBe(0o600)
  sistema.aberto = true // a store that comes later changes nothing
  expect(await abrirCofre(pasta).decifrar(cifrado)).toBe('uma chave')
  await rm(arquivo)
  await expect(abrirCofre(pasta).decifrar(cifrado)).rejects.toThrow()
})
