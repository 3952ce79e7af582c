/*
 * Runs the film job against a real episode folder and watches it through the same two calls the
 * routes use, iniciarAnimacaoBRV and consultarAnimacaoBRV. It covers when a stored record still
 * blocks a new start, how the reasons for a failure are reported and kept, and what is left when
 * an episode is deleted during the work.
 */
import { existsSync } from 'node:fs'
import { mkdir, rm } from 'node:fs/promises'
import path from 'node:path'
import { beforeEach, expect, test } from 'vitest'
import { escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { lembrarPastas } from '@/lib/base/pastas-do-pedido'
import { pastaBaseBRV, pastaDoEpisodio } from '@/lib/storage/pasta-episodio'
import { haTarefa } from '@/lib/storage/tarefas'
import { criarEpisodio } from '@/scripts/bench/episodio'
import { excluirEpisodioBRV } from '../historico'
import { consultarAnimacaoBRV, iniciarAnimacaoBRV } from './job-animacao'

const slug = 'brv-video-a'
const em = (nome: string) => path.join(pastaDoEpisodio(slug), nome)
const JOB = em('agnes/animacao-lote-job.json')
/**
 * A start is answered long before the work is over, so a test that needs the outcome has to poll
 * the record until it no longer says executando.
 */
const fim = () => expect.poll(async () => (await consultarAnimacaoBRV(slug)).job?.status).not.toBe('executando')

beforeEach(async () => {
  await rm(pastaDoEpisodio(slug), { recursive: true, force: true })
  await mkdir(em('agnes'), { recursive: true })
})

test.each([
  ['another server that was heard of lately', 10, process.ppid, true],
  ['a server that nobody names', 170, undefined, true],
  ['a server that fell silent', 190, process.ppid, false],
  ['this server before its restart', 10, process.pid, false],
  ['a server that is gone', 10, 2 ** 30, false],
])('a film under way in %s, %i s ago', async (_, segundos, pid, ativo) => {
  const atualizadoEm = new Date(Date.now() - segundos * 1000).toISOString()
  const job = { jobId: 'antes', status: 'executando', iniciadoEm: atualizadoEm, atualizadoEm, pid }
  await escreverJsonAtomico(JOB, job)
  expect((await consultarAnimacaoBRV(slug)).job?.status).toBe(ativo ? 'executando' : 'falhou')
  const resposta = await iniciarAnimacaoBRV({ slug, jobId: 'agora' })
  expect(resposta).toEqual({
    ...{ ok: true, status: 'executando', jobId: ativo ? 'antes' : 'agora' },
    ...(ativo && { reaproveitado: true }),
  })
  // A job that was really begun must end first, or it could still write into the folder while the
  // next row clears it.
  if (!ativo) await fim()
})

test('why no film can be made is told, and stays known', async () => {
  const comecar = async () => {
    await iniciarAnimacaoBRV({ slug, jobId: 'a' })
    await fim()
    return (await consultarAnimacaoBRV(slug)).job?.erro
  }
  expect(await comecar()).toMatch('O arquivo script.json deste episódio não existe')
  await escreverJsonAtomico(em('script.json'), { estagios: [] })
  await escreverJsonAtomico(em('audio_meta.json'), { audioPath: 'a.mp3', durationMs: 1000, roteiroCompleto: '' })
  expect(await comecar()).toMatch('Este episódio ainda não tem imagens.')
  await escreverJsonAtomico(em('cenas_com_imagem.json'), [{ imagemPath: '1.jpg', duracao: 1 }, null])
  expect(await comecar()).toBe('1 cena(s) sem imagem — corrija antes de renderizar.')
  // This entry names its picture and is still counted as having none: what is new here are the
  // feitoDe marks of the two files.
  await escreverJsonAtomico(em('cenas.json'), [{ duracao: 1, feitoDe: 'an earlier narration' }])
  await escreverJsonAtomico(em('cenas_com_imagem.json'), [{ imagemPath: '1.jpg', duracao: 1, feitoDe: 'its scene' }])
  expect(await comecar()).toBe('1 cena(s) sem imagem — corrija antes de renderizar.')
  // Read straight from disk, since consultarAnimacaoBRV can also report falhou for a record that
  // still says executando.
  expect(await lerJsonSeguro(JOB, null)).toMatchObject({ jobId: 'a', status: 'falhou' })
})

test('an episode that is deleted while its film is made stays away', async () => {
  await criarEpisodio(process.env.LUMORA_PROJECTS_DIR ?? '', slug, { estagios: [['Um.', 'Dois.', 'Três.']] })
  await lembrarPastas(() => iniciarAnimacaoBRV({ slug, jobId: 'a' }))
  // Waits until the work has reached its clips, so that the deletion meets it midway and not
  // before its start.
  await expect.poll(() => existsSync(em('_clipes_tmp'))).toBe(true)
  await excluirEpisodioBRV(slug)
  // The folder is looked at only after the task has ended, because a late write could have brought
  // it back.
  await expect.poll(() => haTarefa('animacao')).toBe(false)
  expect(existsSync(pastaBaseBRV(slug))).toBe(false)
})
