import {
  type CategoriaErroAmigavel,
  classificarErroBruto,
  type DadosErroAmigavel,
  type ErroClassificado,
  montarErroAmigavel,
} from '@/comum/erro-amigavel'
import { MOTORES_ROTEIRO } from '@/comum/roteiro'
import { nomeDaVoz } from '@/comum/vozes'
import { consultaMotoresRoteiro } from '@/pagina/api/chaves'
import { api, ErroApi } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { vozesAzureConhecidas } from '@/pagina/api/vozes'
import { estimativas } from '@/pagina/estado/derivados'
import { usePreferencias } from '@/pagina/estado/preferencias'
import { mudarProjeto, useProjeto } from '@/pagina/estado/projeto'
import { lojaDoProjeto } from '@/pagina/estado/projeto-aberto'
import { mostrarErro, mostrarSucesso, recusar } from '@/pagina/estado/tela'
import { cabeNoWizard } from '@/pagina/estado/tela-ativa'
import { narrarESegmentar } from './cenas'
import { executarTarefa } from './executar-tarefa'

/** Why the last script could not be written; it stands where the user asked for it. */
export const useErroRoteiro = lojaDoProjeto<{ erro: DadosErroAmigavel | null }>(() => ({ erro: null }))

const CATEGORIA_POR_STATUS: Record<number, CategoriaErroAmigavel> = {
  401: 'roteiro-nao-autorizado',
  403: 'roteiro-nao-autorizado',
  429: 'roteiro-limite-provedor',
}

/** The chosen service, when it has no key: then it was never asked, and no other try helps. */
function motorSemChave(): string | undefined {
  const { motorRoteiro } = usePreferencias.getState()
  const comChave = consultas.getQueryData(consultaMotoresRoteiro.queryKey)
  return comChave?.[motorRoteiro] === false ? motorRoteiro : undefined
}

const se = <T>(valor: unknown, tipo: 'string' | 'number') => (typeof valor === tipo ? (valor as T) : undefined)

/** The script service's own refusal lies in the answer's fields; a service that never answered is judged by the message. */
function mostrarErroRoteiro(erro: unknown, aplicar: (mudanca: () => void) => boolean): void {
  const dados = erro instanceof ErroApi ? erro.dados : null
  const statusHttp = se<number>(dados?.statusHttp, 'number')
  const semChave = dados && motorSemChave()
  const julgado: Partial<ErroClassificado> = semChave
    ? { categoria: 'chave-nao-configurada', provider: semChave }
    : statusHttp
      ? { categoria: CATEGORIA_POR_STATUS[statusHttp] ?? null }
      : {}
  const amigavel = montarErroAmigavel(
    classificarErroBruto(erro, {
      provider: se<string>(dados?.provider, 'string'),
      retryAfterSeconds: se<number>(dados?.retryAfterSeconds, 'number'),
      statusHttp,
      ...julgado,
    }),
  )
  // Beside another project's script it would speak of the wrong one.
  if (!aplicar(() => useErroRoteiro.setState({ erro: amigavel }))) mostrarErro(amigavel.mensagem)
}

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
