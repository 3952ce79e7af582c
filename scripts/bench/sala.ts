import { cpSync, mkdirSync, readdirSync } from 'node:fs'
import path from 'node:path'
import type { Page } from 'playwright-core'
import { abrirNavegador, irParaAvancado } from '../navegador'
import { pastasEm } from '../servidor-simulado'

/** Fills the library of music with so many songs. */
export function encherMusicas(pasta: string, quantas: number): void {
  const biblioteca = path.join(pastasEm(pasta).LUMORA_DOCUMENTS_DIR, 'Lumora', 'Músicas', 'neutro')
  mkdirSync(biblioteca, { recursive: true })
  const [faixa = ''] = readdirSync('assets/music/neutro')
  for (let i = 0; i < quantas; i++) cpSync(path.join('assets/music/neutro', faixa), path.join(biblioteca, `${i}.ogg`))
}

type Fazer = (oQue: string, agir: () => Promise<unknown>) => Promise<void>

/** Whatever held the page for over 50 ms, and during what. */
async function anotarParadas(pagina: Page) {
  await pagina.addInitScript(() => {
    const paradas: number[] = []
    Reflect.set(window, 'paradas', paradas)
    new PerformanceObserver((lista) => paradas.push(...lista.getEntries().map(({ duration }) => duration))).observe({
      type: 'longtask',
    })
  })
  const paradas: string[] = []
  const fazer: Fazer = async (oQue, agir) => {
    await agir()
    await pagina.waitForTimeout(300) // what is drawn afterwards belongs to it
    const medidas: number[] = await pagina.evaluate(() => Reflect.get(window, 'paradas').splice(0))
    paradas.push(...medidas.map((ms) => `${oQue}: ${Math.round(ms)} ms`))
  }
  return { paradas, fazer }
}

/** Opens each row of the room and each tab, moves their sliders and types into their searches. */
async function usarTudo(pagina: Page, fazer: Fazer): Promise<void> {
  const sala = pagina.getByRole('region', { name: 'Ajustes do vídeo' })
  for (const linha of await sala.locator('details[name=ajustes] > summary').all()) {
    const titulo = (await linha.locator('span').nth(1).textContent()) ?? ''
    await fazer(titulo, () => linha.click())
    const abas = await sala.getByRole('tab').all()
    for (const aba of abas.length ? abas : [null]) {
      const nome = (await aba?.textContent()) ?? titulo
      if (aba) await fazer(nome, () => aba.click())
      for (const parte of await sala.locator('details[open] details > summary').elementHandles()) {
        await fazer(`${nome}, ${await parte.textContent()}`, () => parte.click())
      }
      for (const regua of await sala.getByRole('slider').all()) {
        await fazer(`${nome}, a slider`, async () => {
          for (let i = 0; i < 10; i++) await regua.press(i % 2 ? 'ArrowLeft' : 'ArrowRight')
        })
      }
      for (const busca of await sala.getByPlaceholder('Pesquisar').all()) {
        await fazer(`${nome}, its search`, () => busca.pressSequentially('12', { delay: 60 }))
        await fazer(`${nome}, its whole list`, () => busca.fill(''))
      }
    }
    await linha.click()
  }
}

/** How long the editing room takes to stand once its project is opened, and what held the page up in it. */
export async function medirSala(url: string, nome: string): Promise<{ segundos: number; paradas: string[] }> {
  const { navegador, pagina } = await abrirNavegador(url)
  try {
    const { paradas, fazer } = await anotarParadas(pagina)
    await irParaAvancado(pagina)
    await pagina.goto('/')
    const projeto = pagina.getByRole('button', { name: new RegExp(`^${nome}`) })
    await projeto.waitFor()
    const inicio = performance.now()
    await projeto.click()
    await pagina.locator('details[name=ajustes]').last().waitFor()
    const segundos = (performance.now() - inicio) / 1000
    await fazer('', () => pagina.waitForLoadState('networkidle'))
    paradas.length = 0 // of the whole project, which is drawn beside the room
    await usarTudo(pagina, fazer)
    return { segundos, paradas }
  } finally {
    await navegador.close()
  }
}
