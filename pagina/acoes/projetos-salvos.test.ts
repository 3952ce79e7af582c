import { expect, test } from 'vitest'
import { consultas } from '@/pagina/api/consultas'
import { consultaProjetos } from '@/pagina/api/projetos'
import { usePergunta } from '@/pagina/estado/tela'
import { confirmarExclusaoProjeto } from './projetos-salvos'

test('of two projects with one name, the question tells whose folder would go', () => {
  const resumo = { slug: 'mar', nome: 'Mar', atualizadoEm: '', channelId: null, totalCenas: 0 }
  const projetos = [resumo, { ...resumo, slug: 'mar-2' }, { ...resumo, slug: 'gelo', nome: 'Gelo' }]
  consultas.setQueryData(consultaProjetos.queryKey, projetos as never)
  const pastas = projetos.map(({ slug, nome }) => {
    confirmarExclusaoProjeto(slug, nome)
    return /Pasta: (.+)/.exec(usePergunta.getState()?.mensagem ?? '')?.[1]
  })
  expect(pastas).toEqual(['mar', 'mar-2', undefined])
})
