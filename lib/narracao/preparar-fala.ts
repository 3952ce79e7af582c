import { carregarDicionarioPronuncia } from './dicionario-pronuncia'
import { normalizarTextoParaFala } from './normalizacao'
import { gerarPlanoEmocional } from './plano-emocional'

/** A script as Azure is to speak it: its text in words and its emotional plan. */
export async function prepararFala(roteiro: string) {
  const { textoNormalizado, substituicoesPronuncia } = normalizarTextoParaFala(
    roteiro.trim(),
    await carregarDicionarioPronuncia(),
  )
  return { texto: textoNormalizado, plano: gerarPlanoEmocional(textoNormalizado, { substituicoesPronuncia }) }
}
