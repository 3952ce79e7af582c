import type { ResultadoTesteRapido } from '@/comum/ambiente'
import { api, ErroApi } from '@/pagina/api/cliente'
import { definirPreparando, useTela } from '@/pagina/estado/tela'

/** Whether something has changed since this installation was prepared. A server that does not say counts as no. */
export async function conferirPreparacao(): Promise<void> {
  if (useTela.getState().preparando) return
  const onboarding = await api('GET /api/onboarding/estado').catch(() => null)
  if (onboarding?.motivoNovaVerificacao) definirPreparando(true)
}

/** Makes a short video on this computer. A failed test is a result, too; so is none. */
export async function testarVideo(): Promise<ResultadoTesteRapido> {
  const resultado = await api('POST /api/onboarding/teste-rapido').catch((erro) =>
    erro instanceof ErroApi && 'etapas' in erro.dados ? (erro.dados as unknown as ResultadoTesteRapido) : null,
  )
  if (!resultado) return { ok: false, mensagem: '', etapas: [] }
  await api('POST /api/onboarding/estado', { corpo: { localTestPassed: resultado.ok } }).catch(() => {})
  return resultado
}

/** The assistant is done, with or without all of its steps. */
export async function concluirPreparacao(): Promise<void> {
  await api('POST /api/onboarding/estado', { corpo: { completed: true } }).catch(() => {})
  definirPreparando(false)
}
