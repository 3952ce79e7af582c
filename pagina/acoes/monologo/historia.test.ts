import { expect, test, vi } from 'vitest'
import { mudarMonologo } from '@/pagina/estado/monologo'
import { usePergunta } from '@/pagina/estado/tela'
import { gerarRoteiroBRV } from './historia'

test('whoever would write an episode anew is asked, also where the title has other accents and the queue made it', async () => {
  const historico: object[] = []
  const pedidos: string[] = []
  vi.stubGlobal('fetch', async (url: string) => {
    pedidos.push(url)
    return Response.json(url.endsWith('/historico') ? { historico } : {}, {
      status: url.endsWith('/historico') ? 200 : 500,
    })
  })
  mudarMonologo({ titulo: 'Sua vida como MÉDICO!' })
  await gerarRoteiroBRV()
  expect(pedidos.at(-1)).toContain('gerar-roteiro-video')

  historico.push({ slug: 'brv-video-sua-vida-como-medico', titulo: 'Sua vida como medico' })
  gerarRoteiroBRV()
  await expect.poll(() => usePergunta.getState()?.titulo).toBe('Escrever este episódio de novo?')
  expect(pedidos.at(-1)).toContain('historico')
})
