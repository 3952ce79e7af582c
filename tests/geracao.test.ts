import { readFile } from 'node:fs/promises'
import path from 'node:path'
import { expect, onTestFinished } from 'vitest'
import { comPrompt, mudarTomadas } from '@/comum/edicoes-de-prompt'
import type { Episodio } from '@/comum/episodio'
import { tomadasDoEpisodio } from '@/comum/imagens/chave'
import type { Simulador } from '@/simulador/iniciar'
import { iniciarServidor, pedir, test } from './estrada'

const ROTEIRO = `Debaixo do gelo da Antártida existe um lago que nunca viu a luz do sol. A água continua líquida porque o calor da Terra sobe pela rocha.
Em 1996, um radar mostrou a margem escondida sob quatro quilômetros de gelo. Os pesquisadores baixaram uma sonda por um poço estreito.
Quando a broca tocou a água, ela subiu pelo poço e congelou. Naquele gelo novo havia bactérias que ninguém conhecia.
Hoje, outras sondas esperam no porto pelo próximo verão. O lago guarda o ar de um mundo que já não existe.
No escuro, a vida aprendeu a comer pedra. Talvez a mesma coisa aconteça agora debaixo do gelo de uma lua distante.`

/** Which scenes the text model was asked to write, and how often it was asked to read the whole script. */
function perguntas(simulador: Simulador) {
  const textos = simulador.pedidos().map(({ conteudo }) => conteudo.replaceAll('\\', ''))
  const cenas = textos.flatMap((texto) => [...texto.matchAll(/SCENE QV(\d+) /g)].map(([, numero]) => Number(numero)))
  return { cenas, inteiro: textos.filter((texto) => /"centralTheme"|"narrationText"/.test(texto)).length }
}

test('a generation that was killed goes on with the scene that it was at', async ({ pasta, simulador }) => {
  const primeiro = await iniciarServidor(pasta, simulador.env)
  await pedir(`${primeiro.url}/api/projetos`, { nome: 'Lago', roteiro: ROTEIRO, projetoAberto: null })
  simulador.falhar({ tipo: 'silencio', contendo: 'SCENE QV003' })
  const pedido = { slug: 'lago', roteiro: ROTEIRO, titulo: 'Lago' }
  const caiu = pedir(`${primeiro.url}/api/gerar-quorvel`, pedido).catch(() => 'caiu')
  await expect.poll(() => perguntas(simulador).cenas).toContain(3)
  expect(await pedir(`${primeiro.url}/api/gerar-quorvel`, { ...pedido, titulo: 'outro' })).toMatchObject({
    status: 409,
  })
  primeiro.processo.kill('SIGKILL')
  expect(await caiu).toBe('caiu')

  simulador.limpar()
  const { url, processo } = await iniciarServidor(pasta, simulador.env)
  onTestFinished(() => void processo.kill())
  expect(await pedir(`${url}/api/checkpoint?slug=lago`)).toMatchObject({
    existe: true,
    canal: 'quorvel',
    totalLotes: 0,
  })
  const restaurado = await pedir(`${url}/api/restaurar-de-checkpoint`, { slug: 'lago' })
  expect(restaurado).toMatchObject({ status: 200, ok: true, slug: 'lago', cenasConcluidas: 2 })
  const escritas = (episodio: Episodio) =>
    episodio.cenas.filter(({ tomadas }) => tomadas.every(({ prompt }) => prompt)).map(({ numero }) => numero)
  expect(escritas(restaurado.episodio)).toEqual([1, 2])
  expect(perguntas(simulador)).toEqual({ cenas: [], inteiro: 0 })

  const { episodio, ...resposta } = await pedir(`${url}/api/gerar-quorvel`, {
    ...pedido,
    retomar: true,
    jobId: 'job-q',
  })
  expect(resposta).toMatchObject({ status: 200, cenasComErro: [], completadoComErros: false, scenesReady: false })
  const todas = episodio.cenas.map(({ numero }: { numero: number }) => numero)
  expect(escritas(episodio)).toEqual(todas)
  expect(perguntas(simulador)).toEqual({ cenas: todas.slice(2), inteiro: 0 })
  expect(episodio.cenas.slice(0, 2)).toEqual(restaurado.episodio.cenas.slice(0, 2))
  expect(await pedir(`${url}/api/progresso/job-q`)).toMatchObject({ status: 'concluido' })
  expect(await pedir(`${url}/api/checkpoint?slug=lago`)).toEqual({ status: 200, existe: false })
  expect(await pedir(`${url}/api/restaurar-de-checkpoint`, { slug: 'lago' })).toMatchObject({ status: 422 })
})

test('a page that leaves pauses the generation, and the next one takes it up at once', async ({
  servidor,
  simulador,
}) => {
  const pedido = { slug: 'pausa', roteiro: ROTEIRO }
  simulador.falhar({ tipo: 'segurar', contendo: 'SCENE QV002' })
  const pagina = new AbortController()
  const fim = expect(pedir(`${servidor}/api/gerar-quorvel`, pedido, { signal: pagina.signal })).rejects.toThrow()
  await expect.poll(() => perguntas(simulador).cenas).toContain(2)
  pagina.abort()
  await fim
  const retomada = pedir(`${servidor}/api/gerar-quorvel`, { ...pedido, retomar: true, jobId: 'job-r' })
  await expect.poll(async () => (await pedir(`${servidor}/api/progresso/job-r`)).status).toBe('processando')
  simulador.soltar()
  const { status, episodio } = await retomada
  expect(status).toBe(200)
  const todas = episodio.cenas.map(({ numero }: { numero: number }) => numero)
  expect(perguntas(simulador).cenas).toEqual(todas)
})

test('damaged prompts are written anew, each once, around those of the user', async ({ pasta, simulador }) => {
  const primeiro = await iniciarServidor(pasta, simulador.env)
  const { episodio: inteiro } = await pedir(`${primeiro.url}/api/gerar-quorvel`, { roteiro: ROTEIRO })
  const estragado = mudarTomadas(inteiro, (tomada, chave) =>
    chave.endsWith('-1') ? { ...tomada, prompt: '' } : tomada,
  )
  const salvar = (url: string, episodio: Episodio, projetoAberto: string | null = 'estragado') =>
    pedir(`${url}/api/projetos`, { nome: 'Estragado', episodio, projetoAberto })
  await salvar(primeiro.url, estragado, null)
  const contar = (url: string) => pedir(`${url}/api/restaurar-prompts-qv?slug=estragado`)
  const cenas = inteiro.cenas.length
  expect(await contar(primeiro.url)).toMatchObject({ tomadasCorrompidas: cenas, cenasAfetadas: cenas })

  // The server dies while the third scene is being written.
  simulador.limpar()
  const pedidas = () =>
    simulador.pedidos().flatMap(({ conteudo }) => {
      const texto = conteudo.replaceAll('\\', '')
      return [...texto.matchAll(/\{"numero":(\d+),"narracao"/g)].map(([, numero]) => Number(numero))
    })
  simulador.falhar({ tipo: 'silencio', contendo: 'numero\\":3,' })
  const pedido = { slug: 'estragado', cenesPorlote: 1 }
  const caiu = pedir(`${primeiro.url}/api/restaurar-prompts-qv`, pedido).catch(() => 'caiu')
  await expect.poll(pedidas).toContain(3)
  primeiro.processo.kill('SIGKILL')
  expect(await caiu).toBe('caiu')
  expect(pedidas()).toEqual([1, 2, 3])

  simulador.limpar()
  const { url, processo } = await iniciarServidor(pasta, simulador.env)
  onTestFinished(() => void processo.kill())
  simulador.falhar({ tipo: 'segurar', contendo: 'numero\\":4,' })
  const { projeto: aberto } = await pedir(`${url}/api/projetos/estragado`)
  const restauracao = pedir(`${url}/api/restaurar-prompts-qv`, pedido)
  await expect.poll(pedidas).toContain(4)
  // A page that knows nothing of it stores the damaged episode again, with one prompt of the user's.
  const meu = 'my own lake'
  const editado = mudarTomadas(aberto.episodio, (tomada, chave) => (chave === '4-1' ? comPrompt(tomada, meu) : tomada))
  expect(await salvar(url, editado)).toMatchObject({ status: 200 })
  simulador.soltar()
  expect(await restauracao).toMatchObject({ sucesso: true, tomadasRestauradas: cenas - 3 })
  expect(pedidas()).toEqual(inteiro.cenas.map(({ numero }: { numero: number }) => numero).slice(2))
  const { projeto } = await pedir(`${url}/api/projetos/estragado`)
  expect(projeto.episodio.cenas[3].tomadas[1].prompt).toBe(meu)
  expect(tomadasDoEpisodio(projeto.episodio).filter(({ tomada }) => !tomada.prompt)).toEqual([])
  expect(projeto.episodio.cenas[2].tomadas[0]).toEqual(inteiro.cenas[2].tomadas[0])
  const registro = JSON.parse(await readFile(path.join(pasta, 'projetos/estragado/projeto.json'), 'utf8'))
  expect(registro.projeto).toEqual({ visualPromptSchemaVersion: '2.0', ultimaRestauracaoQV: expect.any(String) })
})
