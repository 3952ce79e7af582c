import type { EstadoRetomadaBRV } from '@/comum/contratos/bravelo'
import type { TarefaDoProjeto } from '@/comum/projeto'
import { sairDoInicio } from '@/pagina/acoes/abrir-projeto'
import { acompanhar } from '@/pagina/acoes/acompanhar'
import { api, SEM_CONEXAO, textoDoErro } from '@/pagina/api/cliente'
import { carregarHistoricoBRV } from '@/pagina/api/monologo'
import { comoGuardado, limparEstadoBRV, mudarEscolha, mudarMonologo, useMonologo } from '@/pagina/estado/monologo'
import { mostrarErro, perguntar } from '@/pagina/estado/tela'
import { acompanharAnimacaoBRV, gerarPreviaEconomicaBRV } from './filme'
import { darPasso, mostrarErroBRV } from './passo'

/** All but what was just written lies on the disk: only that is worth a question. */
const podeDeixar = async (): Promise<boolean> =>
  !useMonologo.getState().promptsMudados ||
  perguntar({
    titulo: 'Descartar os prompts editados?',
    mensagem:
      'Você mudou prompts deste episódio e ainda não gerou as imagens. Se sair agora, essas mudanças se perdem.',
    confirmar: 'Descartar',
    perigo: true,
  })

/** The user begins another episode; the one in hand waits in the history, and what runs for it goes on. */
export async function comecarEpisodioBRV(): Promise<void> {
  if (!(await podeDeixar())) return
  // Its title would write that same one anew.
  if (useMonologo.getState().slug) mudarMonologo({ titulo: '' })
  limparEstadoBRV()
  await sairDoInicio('bravelo')
}

/** Waits for a step that an earlier page has begun, and takes what it has made from the disk. */
function seguirPasso(slug: string, { tipo, jobId }: TarefaDoProjeto): Promise<void> {
  const lerFim = (estado: EstadoRetomadaBRV) => {
    const tarefa = estado.tarefas.find((uma) => uma.tipo === tipo)
    if (tarefa?.falha) throw new Error(tarefa.falha)
    return tarefa ? undefined : estado
  }
  return darPasso({ tipo, slug, jobId, retomada: true }, async ({ sinal }) => {
    const ler = () => api('GET /api/bravelo/retomar/<slug>', { slug, sinal })
    const fim = await acompanhar(ler, lerFim, sinal)
    if (!fim) throw new Error(SEM_CONEXAO)
    return comoGuardado(fim)
  })
}

function retomarTarefa(slug: string, tarefa: TarefaDoProjeto): void {
  const { tipo, falha } = tarefa
  if (falha) {
    if (tipo === 'previa') mudarMonologo({ erroPrevia: falha })
    else mostrarErroBRV(new Error(falha))
  } else if (tipo === 'animacao') acompanharAnimacaoBRV(slug)
  // Whoever asks while it is made gets the same preview.
  else if (tipo === 'previa') gerarPreviaEconomicaBRV()
  else seguirPasso(slug, tarefa)
}

/** Goes on with an episode where its files end; what runs for it goes on in sight. A failure changes nothing. */
export async function retomarEpisodioBRV(slug: string): Promise<void> {
  if (useMonologo.getState().abrindo || !(await podeDeixar())) return
  useMonologo.setState({ abrindo: true, erro: null, mensagem: '' })
  try {
    const estado = await api('GET /api/bravelo/retomar/<slug>', { slug })
    limparEstadoBRV()
    for (const qual of ['motorImagens', 'motorAnimacao'] as const) {
      mudarEscolha(qual, { escolhido: null, trocando: false, erro: null })
    }
    mudarMonologo(comoGuardado(estado))
    for (const tarefa of estado.tarefas) retomarTarefa(estado.slug, tarefa)
  } catch (erro) {
    mostrarErroBRV(erro, 'Erro ao carregar episódio.')
  } finally {
    useMonologo.setState({ abrindo: false })
  }
}

/** The same from another screen, where the episode may still be in hand. */
export async function continuarEpisodioBRV(slug: string): Promise<void> {
  await sairDoInicio('bravelo')
  if (useMonologo.getState().slug !== slug) await retomarEpisodioBRV(slug)
}

export async function excluirEpisodioBRV(slug: string): Promise<void> {
  const sim = await perguntar({
    titulo: 'Excluir episódio?',
    mensagem: 'Excluir este episódio do Bravelo? Essa ação não pode ser desfeita.',
    confirmar: 'Excluir',
    perigo: true,
  })
  if (!sim) return
  await api('DELETE /api/bravelo/historico', { consulta: { slug } }).catch((erro) => mostrarErro(textoDoErro(erro)))
  carregarHistoricoBRV()
}
