import { MOTORES_ROTEIRO } from '@/comum/roteiro'
import { nomeDaVoz } from '@/comum/vozes'
import { api } from '@/pagina/api/cliente'
import { vozesAzureConhecidas } from '@/pagina/api/vozes'
import { estimativas } from '@/pagina/estado/derivados'
import { usePreferencias } from '@/pagina/estado/preferencias'
import { mudarProjeto, useProjeto } from '@/pagina/estado/projeto'
import { lojaDoProjeto, numeroDoProjeto } from '@/pagina/estado/projeto-aberto'
import { mostrarErro, mostrarSucesso, recusar } from '@/pagina/estado/tela'
import { cabeNoWizard } from '@/pagina/estado/tela-ativa'
import { narrarESegmentar } from './cenas'
import { mostrarErroRoteiro, useErroRoteiro } from './erro-roteiro'
import { executarTarefa } from './executar-tarefa'
import { relerProjeto } from './ler-projeto'
import { garantirProjetoSalvo } from './projeto'

/** Each screen has its own button that goes on with the script. */
function prontoParaRevisao(): string {
  const { modoSimples, tipoConteudo } = usePreferencias.getState()
  return modoSimples && cabeNoWizard(tipoConteudo)
    ? 'Roteiro pronto para revisão — edite se quiser, depois clique em "Salvar roteiro e continuar".'
    : 'Roteiro pronto para revisão — edite se quiser, depois clique em "Preparar dublagem".'
}

/** The theme that stands for the open project's name. */
const useNomeEmprestado = lojaDoProjeto(() => ({ nome: '' }))

/** Until its script brings a title, a project without a name is called after its theme, also after another one's. */
function chamarPeloTema(tema: string): void {
  const { nomeProjeto } = useProjeto.getState()
  if (nomeProjeto.trim() && nomeProjeto !== useNomeEmprestado.getState().nome) return
  useNomeEmprestado.setState({ nome: tema })
  mudarProjeto({ nomeProjeto: tema })
}

/** Has a script written on the theme, in a project of its own. Only its text is kept: the scenes follow from the narration. */
export async function gerarRoteiroDocumentario(): Promise<void> {
  const { temaDocumentario: tema } = useProjeto.getState()
  if (!tema.trim()) return void recusar('Digite o tema do documentário.')
  const preferencias = usePreferencias.getState()
  const { motorRoteiro, tipoConteudo, dublagemAutomatica } = preferencias
  const { estimativaCenas, duracaoReferenciaSeg } = estimativas(
    useProjeto.getState(),
    { ...preferencias, aba: 'documentario' },
    null,
  )
  const motor = MOTORES_ROTEIRO.find(({ id }) => id === motorRoteiro)
  useErroRoteiro.setState({ erro: null })
  const numero = numeroDoProjeto()
  chamarPeloTema(tema.trim())
  const slug = await garantirProjetoSalvo()
  if (!slug || numero !== numeroDoProjeto()) return

  const escrito = await executarTarefa(
    {
      tipo: 'roteiro',
      slug,
      mensagem: `Criando o roteiro com ${motor?.rotulo ?? motorRoteiro}...`,
      comJob: true,
      aoFalhar: mostrarErroRoteiro,
    },
    async ({ sinal, jobId, aplicar }) => {
      const { guardado, aviso } = await api('POST /api/gerar-documentario', {
        corpo: {
          tema,
          numCenas: estimativaCenas,
          segPorImagem: 5,
          modo: '2d',
          motorRoteiro,
          estiloPrompt: tipoConteudo === 'whiteboard' ? 'sticks' : 'padrao',
          jobId,
          slug,
          duracaoPedidaSeg: duracaoReferenciaSeg,
        },
        sinal,
      })
      await relerProjeto(slug)
      const naPagina = aplicar(() => {
        mudarProjeto({ roteiroReaberto: true })
        if (guardado) mostrarSucesso([aviso, prontoParaRevisao()].filter(Boolean).join(' '))
        else mostrarErro('O texto do roteiro mudou enquanto outro era escrito. O texto atual foi mantido.')
      })
      return naPagina && guardado
    },
  )
  if (!escrito || !dublagemAutomatica) return
  const { provedorNarracao, vozAzure, vozDoreRavizov } = useProjeto.getState()
  const voz = provedorNarracao === 'azureSpeech' ? vozAzure : vozDoreRavizov
  const nome = nomeDaVoz(voz, vozesAzureConhecidas())
  await narrarESegmentar(`Preferência de dublagem automática ativa — dublando agora com a voz ${nome}...`)
}
