import { readFile } from 'node:fs/promises'
import path from 'node:path'
import { expect, onTestFinished } from 'vitest'
import type { CenaComImagemBRV } from '@/comum/bravelo'
import type { CenaIlustrada } from '@/comum/contratos/bravelo'
import type { ArquivoCusto } from '@/comum/custo'
import { pastasEm } from '@/scripts/servidor-simulado'
import { iniciarServidor, pedir, test } from './estrada'

test('a server that is killed among the pictures of a monologue goes on with the missing ones', async ({
  pasta,
  simulador,
}) => {
  const primeiro = await iniciarServidor(pasta, simulador.env)
  const noPrimeiro = (rota: string, corpo: object) => pedir(`${primeiro.url}/api/bravelo/${rota}`, corpo)
  const titulo = { titulo_episodio: 'A vida de um faroleiro', duracao_minutos: 1, tom: 'neutro' }
  const { slug } = await noPrimeiro('gerar-roteiro-video', titulo)
  const { character } = await noPrimeiro('sortear-personagem-video', { slug })
  await noPrimeiro('aprovar-personagem-video', { slug, character })
  const voz = { selectedVoiceId: 'ravel', provider: 'doreRavizov', useChannelDefault: false }
  await pedir(`${primeiro.url}/api/narracao/projeto/brv-${slug}`, voz)
  await noPrimeiro('gerar-audio-video', { slug })
  const { totalCenas } = await noPrimeiro('gerar-cenas-video', { slug })

  const { cenas: vistas } = await noPrimeiro('preview-prompts-video', { slug })
  const prompts = vistas.map(({ indice, prompt, negativo }: CenaIlustrada) => ({ indice, prompt, negativo }))
  prompts[0].prompt = 'my own words, a lighthouse in a storm'
  expect(prompts).toHaveLength(totalCenas)
  const pagos = () => simulador.pedidos().filter(({ servico, pago }) => servico === 'TOGETHER' && pago).length
  const ilustrar = (servidor: string) => pedir(`${servidor}/api/bravelo/gerar-imagens-video`, { slug, prompts })
  const cortada = ilustrar(primeiro.url).catch(() => 'killed')
  await expect.poll(pagos).toBeGreaterThan(4)
  primeiro.processo.kill('SIGKILL')
  expect(await cortada).toBe('killed')

  const doEpisodio = path.join(pastasEm(pasta).LUMORA_PROJECTS_DIR, 'bravelo', slug, 'audio-first')
  const ler = async <T>(nome: string): Promise<T> => JSON.parse(await readFile(path.join(doEpisodio, nome), 'utf8'))
  const prontas = (await ler<(CenaComImagemBRV | null)[]>('cenas_com_imagem.json')).filter(Boolean)
  expect(prontas.length).toBeGreaterThan(2)

  const { url, processo } = await iniciarServidor(pasta, simulador.env)
  onTestFinished(() => void processo.kill())
  const emDuvida = ({ falhouGeracao }: CenaIlustrada) => falhouGeracao
  let { cenas } = await ilustrar(url)
  const duvidas = cenas.filter(emDuvida).length
  if (duvidas) cenas = (await ilustrar(url)).cenas // what may have been charged is told first
  expect(cenas).toHaveLength(totalCenas)
  expect(cenas.some(emDuvida)).toBe(false)
  expect(cenas[0].prompt).toBe('my own words, a lighthouse in a storm')
  expect(pagos()).toBeLessThanOrEqual(totalCenas + duvidas)
  const { eventos } = await ler<ArquivoCusto>('custo.json')
  const anotadas = eventos.filter(({ etapa }) => etapa === 'imagens').length
  expect(pagos() - anotadas).toBeLessThanOrEqual(2) // no more than were under way

  for (const { imagemUrl } of cenas)
    expect((await fetch(url + imagemUrl)).headers.get('content-type')).toBe('image/jpeg')
  const refeita = await pedir(`${url}/api/bravelo/regenerar-imagem-cena`, { slug, indice: 1, prompt: 'a quiet bay' })
  expect(refeita).toMatchObject({ status: 200, prompt: 'a quiet bay', imagemUrl: expect.stringContaining('.jpg?t=') })
  const retomada = await pedir(`${url}/api/bravelo/retomar/${slug}`)
  expect(retomada).toMatchObject({ fase: 'imagens', totalImagens: totalCenas })
  expect(retomada.cenas[1].prompt).toBe('a quiet bay')
})
