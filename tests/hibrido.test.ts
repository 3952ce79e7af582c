import { copyFile } from 'node:fs/promises'
import path from 'node:path'
import type { Page } from 'playwright-core'
import { expect, onTestFinished } from 'vitest'
import type { EstadoProducaoHibrida } from '@/comum/contratos/hibrido'
import { criarProjetoComCenas, iniciarServidor, pedir, test, trocarPara } from './estrada'

const ROTEIRO =
  'No fundo do oceano, a luz desaparece por completo. Ali vivem criaturas que poucos viram. Elas brilham no escuro e caçam em silêncio. Cada descida revela formas novas de vida. Até a próxima viagem ao abismo.'

const botao = (pagina: Page, name: string | RegExp) => pagina.getByRole('button', { name })
const foto = (pagina: Page, nome: string) =>
  pagina
    .locator('section.cartao', { hasText: 'Produção' })
    .last()
    .screenshot({ path: `/tmp/lumora/${nome}.png` })

test('approved pictures become the agreed film, though the service fails in each of its ways and the server is killed twice', async ({
  pagina,
  pasta,
  simulador,
}) => {
  let servidor = await iniciarServidor(pasta, simulador.env)
  onTestFinished(() => void servidor.processo.kill())
  const { slug, episodio } = await criarProjetoComCenas(servidor.url, 'Abismo', ROTEIRO, true)
  const rota = (nome: string) => `${servidor.url}/api/projetos/${slug}/${nome}`
  await pedir(rota('imagens/gerar-lote'), { engine: 'together', custoConfirmado: true, tamanhoLote: 50 })

  const itens = async () => ((await pedir(rota('producao-hibrida'))) as EstadoProducaoHibrida).lote?.itens ?? []
  const filmagens = () => simulador.pedidos().filter(({ caminho, pago }) => caminho === '/v1/videos' && pago).length
  /** Waits until the service has told by which number it knows a scene's clip. */
  const numerada = (numero: number) =>
    expect
      .poll(
        async () => {
          const { jobs } = await pedir(rota('agnes-jobs'))
          return jobs.find((job: { sceneId: string }) => job.sceneId === `cena0${numero}_a`)?.jobId
        },
        { timeout: 120_000, interval: 100 },
      )
      .toBeTruthy()
  const abrir = async () => {
    await pagina.goto(servidor.url)
    await botao(pagina, 'Configurações avançadas').click()
    await botao(pagina, 'Modo avançado').click()
    await trocarPara(pagina, 'Abismo')
  }
  const matar = async () => {
    servidor.processo.kill('SIGKILL')
    servidor = await iniciarServidor(pasta, simulador.env)
    await abrir()
  }
  await pagina.addInitScript(() => localStorage.setItem('lumora-onboarding-concluido', 'true'))
  await abrir()
  await botao(pagina, '⚖️ Híbrido').click()
  await botao(pagina, /^Todo com Agnes/).click()
  await pagina.getByText('novo 5/0').waitFor()
  await botao(pagina, 'Aplicar este plano').click()
  await pagina.getByLabel('confirmo que quero manter esta seleção').check()

  const daCena = (indice: number) =>
    ({ servico: 'AGNES', contendo: episodio.cenas[indice]?.tomadas[0]?.prompt }) as const
  simulador.falhar({ tipo: 'html', contendo: '/content' })
  simulador.falhar({ tipo: 'cortar', ...daCena(1) })
  simulador.falhar({ tipo: 'silencio', ...daCena(2) })
  simulador.falhar({ tipo: 'status', status: 402, ...daCena(3) })
  await botao(pagina, '🎬 Gerar 5 com Agnes + 0 locais e continuar').click()
  await pagina.getByText('5 animações Agnes (18.5 s estimados)').waitFor()
  await foto(pagina, '3-confirmar')
  await botao(pagina, 'Confirmar e iniciar').click()
  await numerada(1)
  await matar()
  await foto(pagina, '4-morto')
  await botao(pagina, '🎬 Iniciar execução automática').click()

  await botao(pagina, '🎬 Retomar Agnes com segurança').waitFor({ timeout: 120_000 })
  await expect
    .poll(async () => (await itens()).map(({ status }) => status))
    .toEqual(['completed', 'uncertain', 'uncertain', 'pending', 'reserved'])
  await foto(pagina, '5-decidir')
  for (const _ of [2, 3]) {
    await botao(pagina, 'Verificar resultado Agnes').click()
    await botao(pagina, 'Confirmar fallback para FFmpeg').click()
    await botao(pagina, 'Animar neste computador').click()
    await pagina.getByText('Fallback local concluído e registrado.').waitFor()
    await botao(pagina, 'Fechar').click()
  }
  await botao(pagina, '🎬 Retomar Agnes com segurança').click()
  await numerada(5)
  await matar()
  await botao(pagina, '🎬 Iniciar execução automática').click()
  await botao(pagina, '🎬 Continuar para edição').waitFor({ timeout: 120_000 })
  await foto(pagina, '6-fim')
  expect((await itens()).map(({ status }) => status)).toEqual([
    'completed',
    'fallback_completed',
    'fallback_completed',
    'completed',
    'completed',
  ])
  expect(filmagens()).toBe(5)

  const { relatorio } = await pedir(`${servidor.url}/api/quorvel/rebuild-timeline`, { slug })
  console.log(JSON.stringify(relatorio).slice(0, 1500))
  await copyFile(path.join(pasta, 'projetos', slug, 'export/visual_master_with_audio.mp4'), '/tmp/lumora/filme.mp4')
}, 600_000)
