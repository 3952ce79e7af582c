import { MOTORES_ROTEIRO } from '@/comum/roteiro'
import { nomeDaVoz } from '@/comum/vozes'
import { api } from '@/pagina/api/cliente'
import { vozesAzureConhecidas } from '@/pagina/api/vozes'
import { estimativas } from '@/pagina/estado/derivados'
import { usePreferencias } from '@/pagina/estado/preferencias'
import { mudarProjeto, useProjeto } from '@/pagina/estado/projeto'
import { mostrarSucesso, recusar } from '@/pagina/estado/tela'
import { cabeNoWizard } from '@/pagina/estado/tela-ativa'
import { narrarESegmentar } from './cenas'
import { mostrarErroRoteiro, useErroRoteiro } from './erro-roteiro'
import { executarTarefa } from './executar-tarefa'

/** Each screen has its own button that goes on with the script. */
function prontoParaRevisao(): string {
  const { modoSimples, tipoConteudo } = usePreferencias.getState()
  return modoSimples && cabeNoWizard(tipoConteudo)
    ? 'Roteiro pronto para revisão — edite se quiser, depois clique em "Salvar roteiro e continuar".'
    : 'Roteiro pronto para revisão — edite se quiser, depois clique em "Preparar dublagem".'
}

/** Writes a script on the theme. Only its text is kept: the scenes follow from the narration. */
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

  const escrito = await executarTarefa(
    {
      tipo: 'roteiro',
      mensagem: `Criando o roteiro com ${motor?.rotulo ?? motorRoteiro}...`,
      comJob: true,
      aoFalhar: mostrarErroRoteiro,
    },
    async ({ sinal, jobId, aplicar }) => {
      const { episodio } = await api('POST /api/gerar-documentario', {
        corpo: {
          tema,
          numCenas: estimativaCenas,
          segPorImagem: 5,
          modo: '2d',
          motorRoteiro,
          estiloPrompt: tipoConteudo === 'whiteboard' ? 'sticks' : 'padrao',
          jobId,
        },
        sinal,
      })
      const partes = episodio.cenas.map(({ narracao }) => narracao.trim()).filter(Boolean)
      if (!partes.length) throw new Error('O roteiro gerado ficou vazio — tente novamente.')
      return aplicar(() => {
        const { nomeProjeto } = useProjeto.getState()
        mudarProjeto({
          roteiro: partes.join('\n\n'),
          nomeProjeto: nomeProjeto.trim() ? nomeProjeto : episodio.titulo,
          episodio: null,
          duracaoPedidaSeg: duracaoReferenciaSeg,
          roteiroReaberto: true,
        })
        mostrarSucesso(prontoParaRevisao())
      })
    },
  )
  if (!escrito || !dublagemAutomatica) return
  const { provedorNarracao, vozAzure, vozDoreRavizov } = useProjeto.getState()
  const voz = provedorNarracao === 'azureSpeech' ? vozAzure : vozDoreRavizov
  const nome = nomeDaVoz(voz, vozesAzureConhecidas())
  await narrarESegmentar(`Preferência de dublagem automática ativa — dublando agora com a voz ${nome}...`)
}
