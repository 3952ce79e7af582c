import { readFile } from 'node:fs/promises'
import path from 'node:path'
import { expect, onTestFinished } from 'vitest'
import type { CenaIlustrada } from '@/comum/contratos/bravelo'
import type { ArquivoCusto } from '@/comum/custo'
import type { TelemetriaEpisodio } from '@/comum/telemetria'
import { pastasEm } from '@/scripts/servidor-simulado'
import { iniciarServidor, pedir, test } from './estrada'

const slug = 'brv-video-a-vida-de-um-faroleiro'
/** Each route takes what it needs; `forcarFallback` asks for the premium voice. */
const EPISODIO = { titulo_episodio: 'A vida de um faroleiro', duracao_minutos: 1, slug, forcarFallback: true }

interface Passo {
  rota: string
  /** What the server is waiting for each time it is killed; of pictures, two are made at once. */
  mortes: string[]
  juntos?: number
  /** What the episode says of it to the page that is opened next. */
  aviso?: string
}

const PASSOS: Passo[] = [
  { rota: 'gerar-roteiro-video', mortes: ['fatos_reais', 'roteirista-chefe', 'nota_hook'] },
  { rota: 'sortear-personagem-video', mortes: ['figurinista'] },
  { rota: 'gerar-audio-video', mortes: ['/audio/status/'], aviso: 'já está paga' },
  { rota: 'gerar-cenas-video', mortes: ['wardrobe_context'] },
  { rota: 'gerar-imagens-video', mortes: ['/images/generations'], juntos: 2 },
  // The two whose order was cut off are ordered again, and are the last to be looked at.
  { rota: 'gerar-imagens-video', mortes: ['gemini-flash-latest'], juntos: 2 },
]

test('a server that is killed in each step of a monologue pays once more only for what it was waiting for', async ({
  pasta,
  simulador,
}) => {
  let servidor = await iniciarServidor(pasta, simulador.env)
  onTestFinished(() => void servidor.processo.kill())
  const fazer = (rota: string, corpo: object = EPISODIO) => pedir(`${servidor.url}/api/bravelo/${rota}`, corpo)
  const aEspera = (texto = '') =>
    simulador.pedidos().filter((p) => !p.status && `${p.caminho}\n${p.conteudo}`.includes(texto)).length

  let cenas: CenaIlustrada[] = []
  for (const { rota, mortes, juntos = 1, aviso } of PASSOS) {
    for (const contendo of mortes) {
      simulador.falhar({ tipo: 'segurar', contendo, vezes: 'sempre' })
      const cortado = fazer(rota).catch(() => 'killed')
      await expect.poll(() => aEspera(contendo), { interval: 20 }).toBe(juntos)
      servidor.processo.kill('SIGKILL')
      expect(await cortado).toBe('killed')
      simulador.soltar()
      await expect.poll(aEspera).toBe(0)
      servidor = await iniciarServidor(pasta, simulador.env)
    }
    if (aviso) expect((await pedir(`${servidor.url}/api/bravelo/retomar/${slug}`)).tarefas[0].falha).toContain(aviso)
    const feito = await fazer(rota)
    expect(feito).toMatchObject({ status: 200, slug })
    if (feito.character) await fazer('aprovar-personagem-video', feito)
    cenas = feito.cenas
  }
  expect(cenas.filter(({ falhouGeracao, qcStatus }) => falhouGeracao || qcStatus !== 'verified')).toEqual([])

  const doEpisodio = path.join(pastasEm(pasta).LUMORA_PROJECTS_DIR, 'bravelo', slug, 'audio-first')
  const ler = async <T>(nome: string): Promise<T> => JSON.parse(await readFile(path.join(doEpisodio, nome), 'utf8'))
  const { eventos } = await ler<ArquivoCusto>('custo.json')
  const anotados = (...etapas: string[]) => eventos.filter(({ etapa }) => etapas.includes(etapa)).length
  const pagos = (servico: string) => simulador.pedidos().filter((p) => p.pago && p.servico === servico).length
  expect(pagos('DORERAVIZOV')).toBe(anotados('tts'))
  expect(pagos('TOGETHER')).toBe(anotados('imagens'))
  expect(pagos('TOGETHER')).toBe(cenas.length + 2)
  // Nobody knows what became of a model's answer that was awaited: five texts, and a look at two pictures.
  expect(pagos('GEMINI')).toBe(anotados('roteiro', 'personagem', 'qc_visual') + 7)
  const telemetria = await ler<TelemetriaEpisodio>('telemetria.json')
  expect(telemetria.cenas.map(({ tentativasQC }) => tentativasQC)).toEqual(cenas.map(() => 1))

  const refeita = await fazer('regenerar-imagem-cena', { slug, indice: 1, prompt: 'a quiet bay' })
  expect(refeita).toMatchObject({ status: 200, prompt: 'a quiet bay', imagemUrl: expect.stringContaining('.jpg?t=') })
  expect((await fetch(servidor.url + refeita.imagemUrl)).headers.get('content-type')).toBe('image/jpeg')
  const retomada = await pedir(`${servidor.url}/api/bravelo/retomar/${slug}`)
  expect(retomada).toMatchObject({ fase: 'imagens', totalImagens: cenas.length, tarefas: [] })
  expect(retomada.cenas[1].prompt).toBe('a quiet bay')
})
