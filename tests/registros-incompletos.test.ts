import { mkdir, readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect } from 'vitest'
import type { Projeto } from '@/comum/projeto'
import { pedir, test } from './estrada'

const CENA = { numero: 1, narracao: 'Um farol.', tomadas: [{ prompt: 'A lighthouse' }], inicioSeg: 0, fimSeg: 3 }

/** Projects as earlier versions, other programs and a hand in the file leave them. */
const PROJETOS: Record<string, object> = {
  'sem-nada': {},
  'sem-cenas': { nome: 'Sem cenas', episodio: { titulo: 'Costa' } },
  'so-cenas': { nome: 'Só cenas', episodio: { cenas: [CENA] }, imagensFeitas: null },
  tortas: { nome: 'Tortas', episodio: { cenas: [null, { tomadas: [null] }, CENA], srt: 7, personagem: null } },
}

const REGISTROS = {
  'export/preview-60s/previa.json': { resultado: { previewPath: 'previa_60s_1.mp4' } },
  'export/preview-60s/previa_60s_1.mp4': 'video',
  'export/filme.mp4': 'video',
  'qv/metadata/sync_report.json': {
    generatedAt: '2026',
    filme: { caminho: 'export/filme.mp4', bytes: 7, feitoDe: {} },
  },
  'qv/metadata/narration_alignment.json': { words: [null, { word: 'Um' }], sentences: null },
}

const CONSULTAS = [
  'api/projetos/:slug',
  'api/projetos/:slug/qv-state',
  'api/projetos/:slug/imagens/manifesto',
  'api/projetos/:slug/animacoes-locais',
  'api/projetos/:slug/producao-hibrida',
  'api/projetos/:slug/video-final',
  'api/edicao-profissional/resumo?slug=:slug',
  'api/restaurar-prompts-qv?slug=:slug',
]

async function criarProjetos(pasta: string) {
  for (const [slug, projeto] of Object.entries(PROJETOS)) {
    for (const [nome, conteudo] of Object.entries({ 'projeto.json': projeto, ...REGISTROS })) {
      const arquivo = path.join(pasta, 'projetos', slug, nome)
      await mkdir(path.dirname(arquivo), { recursive: true })
      await writeFile(arquivo, JSON.stringify(conteudo))
    }
  }
}

test('projects with incomplete records are read, shown, changed and stored whole', async ({
  servidor,
  pasta,
  pagina,
}) => {
  await criarProjetos(pasta)
  for (const slug of Object.keys(PROJETOS)) {
    for (const consulta of CONSULTAS) {
      const { status } = await fetch(`${servidor}/${consulta.replace(':slug', slug)}`)
      expect([consulta, slug, status < 500]).toEqual([consulta, slug, true])
    }
  }
  const { filme, previa, relatorio } = await pedir(`${servidor}/api/projetos/so-cenas/video-final`)
  expect([filme.mudancas[0], previa.mudancas[0], relatorio.log]).toEqual([
    'O vídeo é de uma versão anterior do projeto.',
    'A prévia é de uma versão anterior do projeto.',
    [],
  ])

  for (const nome of ['Tortas', 'Só cenas', 'Sem cenas', 'sem-nada']) {
    await pagina.goto('/')
    await pagina.getByRole('listitem').getByText(nome, { exact: true }).click()
    await pagina.getByText(`Projeto "${nome}" aberto.`).waitFor()
  }

  const registro = async (slug: string): Promise<Projeto> =>
    JSON.parse(await readFile(path.join(pasta, 'projetos', slug, 'projeto.json'), 'utf8'))
  const salvar = (corpo: object) => pedir(`${servidor}/api/projetos`, { nome: 'Farol', ...corpo })
  const episodio = { titulo: 'Farol' }
  const { projeto } = await salvar({ episodio, projetoAberto: null })
  expect((await registro(projeto.slug)).episodio).toMatchObject({ ...episodio, cenas: [], srt: '', personagem: {} })
  // What brings no scenes takes none away.
  expect(await salvar({ episodio, projetoAberto: 'so-cenas' })).toMatchObject({ status: 200 })
  expect((await registro('so-cenas')).episodio).toMatchObject({ ...episodio, cenas: [CENA] })
})
