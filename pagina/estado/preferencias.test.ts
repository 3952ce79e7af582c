import { beforeEach, expect, test, vi } from 'vitest'

const guardado = new Map<string, string>()
beforeEach(() => {
  guardado.clear()
  vi.resetModules()
  vi.stubGlobal('localStorage', {
    getItem: (chave: string) => guardado.get(chave) ?? null,
    setItem: (chave: string, valor: string) => guardado.set(chave, valor),
    removeItem: (chave: string) => guardado.delete(chave),
  })
})

const abrir = async () => (await import('./preferencias')).usePreferencias

test('what was chosen comes back, and what does not fit keeps the built-in value', async () => {
  guardado.set(
    'lumora-prefs',
    '{"aba":"quorvel","motorRoteiro":"gemini","duracaoRaw":"45","modoSimples":"false","motor":"","tipoConteudo":"bravelo"}',
  )
  guardado.set('lumora-modo-dev', '1')
  expect((await abrir()).getState()).toMatchObject({
    aba: 'roteiro',
    motorRoteiro: 'gemini',
    duracaoRaw: '45',
    modoSimples: true,
    motor: 'agnes',
    tipoConteudo: 'documentario',
    modoDesenvolvedor: true,
  })
})

test('a change is kept with everything restored, never with defaults in its place', async () => {
  guardado.set('lumora-prefs', '{"channelId":"lunedra","tipoConteudo":"whiteboard"}')
  const loja = await abrir()
  loja.setState({ unidade: 'seg' })
  expect(JSON.parse(guardado.get('lumora-prefs') ?? '')).toMatchObject({
    channelId: 'lunedra',
    tipoConteudo: 'whiteboard',
    estiloPrompt: 'sticks',
    unidade: 'seg',
  })
})

test('broken text is no reason to fail', async () => {
  guardado.set('lumora-prefs', '{"aba":')
  expect((await abrir()).getState().aba).toBe('documentario')
})
