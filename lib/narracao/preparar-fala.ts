import { carregarProjectNarrationSettings } from './config-projeto'
import { carregarDicionarioPronuncia } from './dicionario-pronuncia'
import { normalizarTextoParaFala } from './normalizacao'
import { comAjustesDoProjeto } from './perfil-narrativo'
import { gerarPlanoEmocional } from './plano-emocional'

/** A script as a voice of Azure is to speak it for a project: its text in words and its emotional plan. */
export async function prepararFala(roteiro: string, slug: string, voz: string) {
  const { textoNormalizado, substituicoesPronuncia } = normalizarTextoParaFala(
    roteiro.trim(),
    await carregarDicionarioPronuncia(),
  )
  const plano = gerarPlanoEmocional(textoNormalizado, { substituicoesPronuncia })
  const config = await carregarProjectNarrationSettings(slug)
  return { texto: textoNormalizado, plano: comAjustesDoProjeto(plano, config, voz) }
}
