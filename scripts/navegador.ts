import { chromium, type Page } from 'playwright-core'

/** On a busy machine everything comes, only late. */
const PACIENCIA_MS = 600_000

/** A browser at the server, on the user's first visit or on any later one. */
export async function abrirNavegador(servidor: string, primeiraVisita = false) {
  const localStorage = [{ name: 'lumora-onboarding-concluido', value: 'true' }]
  if (!primeiraVisita) await fetch(`${servidor}/api/onboarding/estado`, { method: 'POST', body: '{"completed":true}' })
  const navegador = await chromium.launch({
    executablePath: '/usr/bin/chromium',
    args: ['--no-sandbox'], // root needs it
    timeout: PACIENCIA_MS,
  })
  const storageState = { cookies: [], origins: primeiraVisita ? [] : [{ origin: servidor, localStorage }] }
  // In a context that outlives its page, what a closing page still sends arrives.
  const contexto = await navegador.newContext({ baseURL: servidor, locale: 'pt-BR', storageState })
  const pagina = await contexto.newPage()
  pagina.setDefaultTimeout(PACIENCIA_MS)
  return { navegador, pagina }
}

/** Opens the screen that shows every setting at once. */
export const irParaAvancado = async (pagina: Page) => {
  await pagina.goto('/')
  await pagina.getByRole('button', { name: 'Configurações avançadas' }).click()
  await pagina.getByRole('button', { name: 'Modo avançado' }).click()
}
