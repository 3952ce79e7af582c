import { PALAVRAS_POR_MINUTO_NARRADOR } from '@/comum/constantes'
import type { RespostaEpisodio } from '@/comum/contratos/formatos'
import { contarPalavras } from '@/comum/texto'
import { api, textoDoErro } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { consultaManifesto } from '@/pagina/api/imagens'
import { usePreferencias } from '@/pagina/estado/preferencias'
import { useProjeto } from '@/pagina/estado/projeto'
import { numeroDoProjeto } from '@/pagina/estado/projeto-aberto'
import { tarefaDoTipo } from '@/pagina/estado/tarefas'
import { mostrarErro, mostrarSucesso, perguntar, recusar } from '@/pagina/estado/tela'
import { trabalharComCanal } from './canal'
import { executarTarefa } from './executar-tarefa'
import { garantirProjetoSalvo } from './projeto'
import { receberCenas } from './receber-cenas'
import { salvar } from './salvar'

interface Pedido {
  roteiro: string
  slug: string
  jobId: string
}

interface TipoDeRoteiro {
  semTexto: string
  mensagem: string
  falha: string
  prontas: string
  pedir: (corpo: Pedido, sinal: AbortSignal) => Promise<RespostaEpisodio>
}

/** The server puts the pictures of earlier scenes aside: the user agrees before. */
async function podeTrocarCenas(slug: string): Promise<boolean> {
  if (!useProjeto.getState().episodio) return true
  const manifesto = await consultas.fetchQuery({ ...consultaManifesto(slug), staleTime: 0 }).catch(() => null)
  if (manifesto?.carregadas === 0) return true
  const imagens = manifesto ? `As ${manifesto.carregadas} imagens` : 'As imagens'
  return perguntar({
    titulo: 'Trocar as cenas deste projeto?',
    mensagem: `${imagens} das cenas atuais, com seus clipes, vão para a pasta "_versoes_anteriores" do projeto. As cenas novas precisarão de outras.`,
    confirmar: 'Gerar cenas novas',
  })
}

/** Has a finished script cut into scenes that need no narration. A project without a name is called as its episode. */
async function criarCenas(tipo: TipoDeRoteiro): Promise<void> {
  const { roteiro, nomeProjeto } = useProjeto.getState()
  if (!roteiro.trim()) return void recusar(tipo.semTexto)
  // The picture under way would end up in the place of another scene.
  if (tarefaDoTipo('imagens')) {
    return void recusar('Espere as imagens terminarem, ou cancele a geração delas, antes.')
  }
  const numero = numeroDoProjeto()
  const slug = await garantirProjetoSalvo()
  if (!slug || !(await podeTrocarCenas(slug)) || numero !== numeroDoProjeto()) return
  const { nomeProjeto: provisorio } = useProjeto.getState()
  await executarTarefa(
    {
      tipo: 'cenas',
      slug,
      mensagem: tipo.mensagem,
      comJob: true,
      aoFalhar: (erro, aplicar) => aplicar(() => mostrarErro(textoDoErro(erro, tipo.falha))),
    },
    async (contexto) => {
      const { episodio } = await tipo.pedir({ roteiro, slug, jobId: contexto.jobId }, contexto.sinal)
      if (!(await receberCenas(slug, episodio, contexto))) return
      mostrarSucesso(tipo.prontas)
      const semNome = !nomeProjeto.trim() && useProjeto.getState().nomeProjeto === provisorio
      if (semNome && episodio.titulo) await salvar({ nome: episodio.titulo }, numero)
    },
  )
}

/** Turns the pasted finance script into scenes with captions and charts. */
export async function criarCenasFinancas(): Promise<void> {
  const { slugSalvo, roteiro } = useProjeto.getState()
  if (!slugSalvo && roteiro.trim()) trabalharComCanal(null) // finance belongs to none, unless the user says so later
  await criarCenas({
    semTexto: 'Cole o roteiro de finanças primeiro.',
    mensagem: 'Processando roteiro de finanças...',
    falha: 'Erro ao gerar cenas de finanças.',
    prontas: "Cenas prontas — clique em 'Gerar imagens' para continuar.",
    pedir: (pedido, sinal) => {
      const { motorRoteiro } = usePreferencias.getState()
      return api('POST /api/gerar-financas', { corpo: { ...pedido, motorRoteiro, segPorImagem: 5 }, sinal })
    },
  })
}

/** Turns the pasted script about Bitcoin into the scenes of its channel. */
export const criarCenasYrvana = (): Promise<void> =>
  criarCenas({
    semTexto: 'Cole o roteiro completo do Yrvana.',
    mensagem: 'Gerando Yrvana...',
    falha: 'Erro ao gerar cenas Yrvana.',
    prontas: "Cenas Yrvana prontas — clique em 'Gerar imagens' para continuar.",
    pedir: (pedido, sinal) => {
      const totalSeg = Math.round((contarPalavras(pedido.roteiro) * 60) / PALAVRAS_POR_MINUTO_NARRADOR)
      return api('POST /api/gerar-yrvana', { corpo: { ...pedido, totalSeg }, sinal })
    },
  })
