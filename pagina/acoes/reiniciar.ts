import { consultas } from '@/pagina/api/consultas'
import { consultaProjetos } from '@/pagina/api/projetos'
import { trabalhoEmCurso, useTodasAsTarefas } from '@/pagina/estado/tarefas'
import { perguntar } from '@/pagina/estado/tela'
import { limparProjeto } from './abrir-projeto'
import { garantirProjetoSalvo, guardarEdicao } from './projeto'
import { decidirRascunho } from './rascunho'

/** Whether work runs, in this page or, begun before it was last loaded, in the server. */
async function haTrabalho(): Promise<boolean> {
  if (Object.values(useTodasAsTarefas.getState()).some(({ emAndamento }) => emAndamento.length)) return true
  const projetos = await consultas.fetchQuery({ ...consultaProjetos, staleTime: 0 }).catch(() => [])
  return projetos.some(trabalhoEmCurso)
}

const interromper = () =>
  perguntar({
    titulo: 'Há trabalho em andamento',
    mensagem: 'Reiniciar a Lumora interrompe o que está sendo feito agora. O que já ficou pronto continua salvo.',
    confirmar: 'Reiniciar mesmo assim',
    perigo: true,
  })

/** Whether Lumora may restart: asks about running work and about what was never saved. */
export async function podeReiniciar(): Promise<boolean> {
  if ((await haTrabalho()) && !(await interromper())) return false
  const decisao = await decidirRascunho(async () => !!(await garantirProjetoSalvo()))
  if (decisao === 'ficar' || !(await guardarEdicao())) return false
  if (decisao === 'descartar') await limparProjeto() // the window would ask about it once more
  return true
}
