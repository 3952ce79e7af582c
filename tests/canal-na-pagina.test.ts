import type { Page } from 'playwright-core'
import sharp from 'sharp'
import { expect } from 'vitest'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { irParaAvancado, pedir, serPedido, test, trocarPara } from './estrada'

const ROTEIRO = 'No fundo do oceano, a luz desaparece. Ali vivem criaturas que poucos viram.'
const VOZ = 'pt-BR-ElzaNeural'

const desenhar = (background: string) =>
  sharp({ create: { width: 64, height: 64, channels: 4, background } })
    .png()
    .toBuffer()
const [imagem, outraImagem] = await Promise.all([desenhar('#f0f'), desenhar('#0ff')])
const som = (await executarFfmpeg(['-f', 'lavfi', '-i', 'sine=d=0.3', '-f', 'wav', '-'])).stdout

/** The dialog that lies on top, by what its buttons and fields are called. */
const noDialogo = (pagina: Page) => {
  const dialogo = pagina.getByRole('dialog')
  return {
    dialogo,
    clicar: (name: string) => dialogo.getByRole('button', { name, exact: true }).click(),
    marcar: (name: string) => dialogo.getByLabel(name).check(),
    escolher: (rotulo: string, label: string) => dialogo.getByLabel(rotulo).selectOption({ label }),
  }
}

test('a channel gives its videos voice, logo, sound and subtitles, and an old one its changes when asked to', async ({
  pagina,
  servidor,
  simulador,
}) => {
  const { dialogo, clicar, marcar, escolher } = noDialogo(pagina)
  const avancar = () => clicar('Avançar →')
  await pagina.goto('/')
  await pagina.getByText('Criar documentário').click()
  await pagina.getByText('Sem canal').click()
  await pagina.getByText('+ Criar perfil de canal').click()
  await clicar('+ Criar meu primeiro canal')
  await dialogo.getByLabel('Nome do canal *').fill('Oceano Vivo')
  await avancar()
  await marcar("Usar marca-d'água neste canal")
  expect(await dialogo.getByRole('button', { name: 'Avançar →' }).isDisabled()).toBe(true)
  const arquivo = (name: string, mimeType: string, buffer: Buffer) => ({ name, mimeType, buffer })
  await dialogo.getByLabel('Imagem do canal').setInputFiles(arquivo('logo.png', 'image/png', imagem))
  await marcar('Usar logo de abertura neste canal')
  await marcar('Usar SFX de teclado próprio neste canal')
  await dialogo.getByLabel('SFX de teclado do canal').setInputFiles(arquivo('tecla.wav', 'audio/wav', som))
  await avancar()
  await escolher('Provedor', 'Azure Speech')
  await dialogo.getByLabel('Voz preferida').fill('élza') // the service knows it by another name
  await avancar()
  await escolher('Estilo de legenda', 'Minimalista')
  await avancar()
  await marcar('Sem música')
  await avancar()

  // The server refuses the last of the requests: a second click finishes the same channel.
  const cheio = { status: 500, json: { ok: false, erro: 'Disco cheio.' } }
  await pagina.route('**/api/canais-operacionais', (rota) => rota.fulfill(cheio), { times: 1 })
  await clicar('✅ Salvar canal')
  await dialogo.getByText('Disco cheio.').waitFor()
  await clicar('✅ Salvar canal')
  await clicar('Editar')
  await clicar('Cancelar')
  await clicar('Fechar')

  // Chosen before the first save, it speaks already.
  await pagina.getByText('Sem canal').click()
  await pagina.getByRole('menuitemradio', { name: 'Oceano Vivo' }).click()
  await pagina.getByText('Colar roteiro pronto').click()
  await pagina.getByLabel('Roteiro', { exact: true }).fill(ROTEIRO)
  await pagina.getByText('Salvar roteiro e continuar').click()
  await pagina.getByRole('button', { name: 'Gerar narração' }).click()
  await pagina.getByRole('button', { name: 'Aceitar duração real e continuar' }).click()
  await serPedido(simulador, VOZ)
  await pagina.getByRole('button', { name: 'Continuar para imagens' }).click() // once there are scenes

  const slug = 'novo-projeto-01'
  const projeto = `${servidor}/api/projetos/${slug}`
  const { nome, episodio } = (await pedir(projeto)).projeto
  const aprovado = { ...episodio, aprovadoParaImagens: true }
  await pedir(`${servidor}/api/projetos`, { nome, episodio: aprovado, projetoAberto: slug })
  await pedir(`${projeto}/imagens/gerar-lote`, { engine: 'together', custoConfirmado: true, tamanhoLote: 10 })
  for (const { numero } of episodio.cenas) await pedir(`${projeto}/animacoes-locais`, { numeroCena: numero })
  const filme = await pedir(`${servidor}/api/quorvel/rebuild-timeline`, { slug })
  expect(filme).toMatchObject({ aberturaAplicada: true, assinaturaAplicada: true, marcaDaguaAplicada: true })
  const lerResumo = () => pedir(`${servidor}/api/edicao-profissional/resumo?slug=${slug}`)
  const doCanal = {
    marcaDagua: { ativado: true, arquivoEncontrado: true },
    logo: { ativado: true, arquivoEncontrado: true },
    sfxTeclado: { encontrado: true, origem: 'canal' },
    secoes: { musica: { modo: 'desligada' }, legenda: { estilo: 'minimalista' } },
  }
  expect(await lerResumo()).toMatchObject(doCanal)

  // The channel changes. The filmed project does not, until its user says so.
  await irParaAvancado(pagina)
  await trocarPara(pagina, 'Novo Projeto 01')
  await pagina.getByRole('button', { name: 'Meus canais' }).click()
  await clicar('Editar')
  await avancar()
  await dialogo.getByText('logo.png').waitFor()
  await dialogo.getByLabel('Imagem do canal').setInputFiles(arquivo('nova.png', 'image/png', outraImagem))
  await avancar()
  await avancar()
  await escolher('Estilo de legenda', 'Documentário')
  await avancar()
  await avancar()
  await clicar('✅ Salvar canal')
  await clicar('Fechar')
  expect(await lerResumo()).toMatchObject(doCanal)
  await pagina.getByText('🔄 Atualizar com os padrões atuais do canal (2)').click()
  await pagina.getByText('Confirmar atualização').click()
  await expect.poll(async () => (await lerResumo()).secoes.legenda.estilo).toBe('documentario')
})
