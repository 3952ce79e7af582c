import type { Page } from 'playwright-core'
import { expect, onTestFinished } from 'vitest'
import type { EstadoProducaoHibrida } from '@/comum/contratos/hibrido'
import { criarProjetoComCenas, iniciarServidor, irParaAvancado, pedir, test, trocarPara } from './estrada'

const ROTEIRO =
  'No fundo do oceano, a luz desaparece por completo. Ali vivem criaturas que poucos viram. Elas brilham no escuro e caçam em silêncio. Cada descida revela formas novas de vida. Até a próxima viagem ao abismo.'

const botao = (pagina: Page, name: string | RegExp) => pagina.getByRole('button', { name })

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
        { interval: 100 },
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
  simulador.falhar({ tipo: 'html', contendo: '/arquivos/AGNES' })
  simulador.falhar({ tipo: 'segurar', ...daCena(1) })
  simulador.falhar({ tipo: 'silencio', ...daCena(2) })
  simulador.falhar({ tipo: 'status', status: 402, ...daCena(3) })
  await botao(pagina, '🎬 Gerar 5 com Agnes + 0 locais e continuar').click()
  await pagina.getByText(/5 animações Agnes \(\d+\.0 s estimados\)/).waitFor()
  await botao(pagina, 'Confirmar e iniciar').click()
  // The first clip is under way and the second order has left when the server is killed: its answer comes to nobody.
  await expect.poll(() => simulador.pedidos().filter(({ caminho }) => caminho === '/v1/videos')).toHaveLength(2)
  await matar()
  simulador.soltar()
  await botao(pagina, '🎬 Iniciar execução automática').click()

  await botao(pagina, '🎬 Retomar Agnes com segurança').waitFor()
  await expect
    .poll(async () => (await itens()).map(({ status }) => status))
    .toEqual(['completed', 'uncertain', 'uncertain', 'pending', 'reserved'])
  for (const _ of [2, 3]) {
    const semClipe = botao(pagina, 'Confirmar fallback para FFmpeg')
    const verificar = async () => {
      if (!(await semClipe.isVisible())) await botao(pagina, 'Verificar resultado Agnes').click({ timeout: 2000 })
      return semClipe.isVisible()
    }
    await expect.poll(() => verificar().catch(() => false), { interval: 1000 }).toBe(true)
    await semClipe.click()
    await botao(pagina, 'Animar neste computador').click()
    await pagina.getByText('Fallback local concluído e registrado.').waitFor()
    await botao(pagina, 'Fechar').click()
  }
  await botao(pagina, '🎬 Retomar Agnes com segurança').click()
  await numerada(5)
  await matar()
  await botao(pagina, '🎬 Iniciar execução automática').click()
  await botao(pagina, '🎬 Continuar para edição').waitFor()
  expect((await itens()).map(({ status }) => status)).toEqual([
    'completed',
    'fallback_completed',
    'fallback_completed',
    'completed',
    'completed',
  ])
  expect(filmagens()).toBe(5)

  const filme = await pedir(`${servidor.url}/api/quorvel/rebuild-timeline`, { slug })
  expect(filme).toMatchObject({ clipsNormalized: 5, validation: { isValid: true } })
})

test('where Agnes reads the pictures is set, tried and removed beside her key', async ({ pagina, simulador }) => {
  const { AGNES_R2_ACCESS_KEY_ID: chave = '', AGNES_R2_SECRET_ACCESS_KEY: segredo = '' } = simulador.env
  await irParaAvancado(pagina)
  await pagina.getByTitle('Configurações de APIs').click()
  await pagina.getByText('Upload temporário para animações').click()
  await pagina.getByLabel('Armazenamento').selectOption('Cloudflare R2 — recomendado')
  const salvar = pagina.locator('details', { hasText: 'Upload temporário' }).getByRole('button', { name: 'Salvar' })
  await salvar.click()
  await pagina.getByText('Account ID do R2 inválido.').waitFor()
  await pagina.getByLabel('Account ID').fill('0123456789abcdef0123456789abcdef')
  await pagina.getByLabel('Bucket privado').fill('lumora-teste')
  await pagina.getByLabel('Access Key ID').fill(chave)
  await pagina.getByLabel('Secret Access Key').fill(segredo)
  await salvar.click()
  await pagina.getByText('Configuração salva com os segredos protegidos.').waitFor()
  expect(await pagina.getByLabel('Access Key ID').getAttribute('placeholder')).toContain(`****${chave.slice(-4)}`)
  await botao(pagina, 'Testar armazenamento').click()
  await pagina.getByText('Conexão com o armazenamento confirmada.').waitFor()
  await botao(pagina, 'Remover configuração').click()
  await pagina.getByText('Configuração removida.').waitFor()
  expect(await botao(pagina, 'Testar armazenamento').isDisabled()).toBe(true)
})
