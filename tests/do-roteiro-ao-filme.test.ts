import path from 'node:path'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { executarFfprobe } from '@/lib/ffmpeg/executar'
import type { Simulador } from '@/simulador/iniciar'
import { aprovarEdicao, confirmarMotor, test } from './estrada'

const ROTEIRO =
  'Em 1755, Lisboa acordou com o som dos sinos. Milhares de velas ardiam nos altares. Então a terra abriu.'
const TOTAL = 3

const clicarEm =
  (pagina: Page) =>
  async (nome: string | RegExp, dentro: Page | ReturnType<Page['locator']> = pagina) =>
    dentro.getByRole('button', { name: nome }).click()

const pagos = (simulador: Simulador, servico: string) =>
  simulador.pedidos().filter((pedido) => pedido.pago && pedido.servico === servico).length

const TITULO_SEG = 4

/** Has the film made, and looks into it: pictures and a voice, as long as the title and the narration. */
async function filmar(pagina: Page, projeto: string) {
  const clicar = clicarEm(pagina)
  await clicar('Gerar vídeo final')
  await clicar('Gerar vídeo final', pagina.getByRole('dialog'))
  await pagina.getByRole('button', { name: 'Reproduzir Vídeo final' }).waitFor()
  const sondar = async (arquivo: string) => {
    const campos = ['-v', 'error', '-show_entries', 'stream=codec_type:format=duration', '-of', 'json']
    const { streams, format } = JSON.parse(await executarFfprobe([...campos, path.join(projeto, arquivo)]))
    return {
      faixas: streams.map((faixa: { codec_type: string }) => faixa.codec_type).sort(),
      segundos: +format.duration,
    }
  }
  const filme = await sondar('export/visual_master_with_audio.mp4')
  expect(filme.faixas).toEqual(['audio', 'video'])
  expect(filme.segundos).toBeCloseTo(TITULO_SEG + (await sondar('narracao.mp3')).segundos, 0)
}

test('the wizard leads from a pasted script to a film, past cancelled scenes, a refused picture and a reload', async ({
  pagina,
  pasta,
  simulador,
}) => {
  const clicar = clicarEm(pagina)
  await pagina.goto('/')
  await clicar('Criar documentário')
  await clicar('Colar roteiro pronto')
  await pagina.getByPlaceholder('Cole').fill(ROTEIRO)
  await clicar('Salvar roteiro e continuar')
  await clicar('Gerar narração')
  simulador.falhar({ tipo: 'segurar', contendo: 'visualTechnique' })
  await clicar('Aceitar duração real e continuar')
  await pagina.getByText('Gerando cenas e prompts').waitFor()
  await clicar('✕ Cancelar')
  await pagina.getByText('Segmentação cancelada.').waitFor()
  simulador.soltar()
  await clicar('Tentar novamente')
  await clicar('Continuar para imagens')

  simulador.falhar({ tipo: 'status', status: 400, servico: 'TOGETHER' })
  simulador.falhar({ tipo: 'segurar', servico: 'TOGETHER' })
  // The second click must neither close the question about the price nor answer it.
  await pagina.getByRole('button', { name: `Gerar ~${TOTAL} imagens` }).dblclick()
  await clicar('Confirmar geração — US$')
  await pagina.getByRole('button', { name: '⚠ erro' }).waitFor()
  await expect.poll(() => simulador.pedidos().filter(({ servico }) => servico === 'TOGETHER').length).toBe(2)
  await pagina.reload()
  simulador.soltar()
  await clicar(/^Novo Projeto 01/)
  await clicar('Continuar geração de imagens')
  await clicar('Confirmar e gerar')
  await clicar('Continuar para animação')
  await clicar('Animar imagens')
  await clicar('Continuar para edição')
  await aprovarEdicao(pagina)
  await filmar(pagina, path.join(pasta, 'projetos/novo-projeto-01'))
  expect([pagos(simulador, 'DORERAVIZOV'), pagos(simulador, 'TOGETHER')]).toEqual([1, TOTAL])
})

test('the advanced screen leads there too', async ({ pagina, pasta }) => {
  const clicar = clicarEm(pagina)
  await pagina.goto('/')
  await clicar('Criar documentário')
  await clicar('Modo avançado')
  await pagina.getByRole('tab', { name: 'Roteiro Pronto' }).click()
  await pagina.getByPlaceholder('Cole aqui o roteiro completo').fill(ROTEIRO)
  await clicar('PREPARAR DUBLAGEM')
  await clicar('Aceitar duração real e continuar')
  await clicar('GERAR CENAS')
  await clicar('Aprovar e gerar imagens')
  await clicar('Together Gerar todas')
  await confirmarMotor(pagina)
  await clicar('🎨 Gerar imagens (~$')
  await clicar('Confirmar e gerar')
  await clicar(`Gerar ${TOTAL} animações locais e continuar para edição`)
  await filmar(pagina, path.join(pasta, 'projetos/novo-projeto-02'))
})
