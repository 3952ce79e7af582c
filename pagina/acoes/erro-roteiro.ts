import {
  type CategoriaErroAmigavel,
  classificarErroBruto,
  type DadosErroAmigavel,
  type ErroClassificado,
  montarErroAmigavel,
} from '@/comum/erro-amigavel'
import { comoNumero, comoTexto } from '@/comum/registro'
import { consultaMotoresRoteiro } from '@/pagina/api/chaves'
import { ErroApi } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { usePreferencias } from '@/pagina/estado/preferencias'
import { lojaDoProjeto } from '@/pagina/estado/projeto-aberto'
import { configurarChave } from '@/pagina/estado/tela'

/** Why the last script could not be written; it stands where the user asked for it. */
export const useErroRoteiro = lojaDoProjeto<{ erro: DadosErroAmigavel | null }>(() => ({ erro: null }))

/** Leads to the key of the service that writes the script; GitHub Models has no field. */
export function configurarRoteiro(): void {
  const { motorRoteiro } = usePreferencias.getState()
  configurarChave(motorRoteiro === 'github' ? 'gemini' : motorRoteiro)
}

const CATEGORIA_POR_STATUS: Record<number, CategoriaErroAmigavel> = {
  401: 'roteiro-nao-autorizado',
  403: 'roteiro-nao-autorizado',
  404: 'roteiro-encerrado',
  410: 'roteiro-encerrado',
  429: 'roteiro-limite-provedor',
}

/** The chosen service, when it has no key: then it was never asked, and no other try helps. */
function motorSemChave(): string | undefined {
  const { motorRoteiro } = usePreferencias.getState()
  const comChave = consultas.getQueryData(consultaMotoresRoteiro.queryKey)
  return comChave?.[motorRoteiro] === false ? motorRoteiro : undefined
}

/** The script service's own refusal lies in the answer's fields; a service that never answered is judged by the message. */
export function mostrarErroRoteiro(erro: unknown, aplicar: (mudanca: () => void) => void): void {
  const dados = erro instanceof ErroApi ? erro.dados : null
  const statusHttp = comoNumero(dados?.statusHttp)
  const semChave = dados && motorSemChave()
  const julgado: Partial<ErroClassificado> = semChave
    ? { categoria: 'chave-nao-configurada', provider: semChave }
    : statusHttp
      ? { categoria: CATEGORIA_POR_STATUS[statusHttp] ?? null }
      : {}
  const amigavel = montarErroAmigavel(
    classificarErroBruto(erro, {
      provider: comoTexto(dados?.provider) || undefined,
      retryAfterSeconds: comoNumero(dados?.retryAfterSeconds),
      statusHttp,
      ...julgado,
    }),
  )
  // Beside another project's script it would speak of the wrong one; its own tells it when it is opened.
  aplicar(() => useErroRoteiro.setState({ erro: amigavel }))
}
