import type { ConfigGravada, ConfigLida } from '@/comum/contratos/edicao'
import type { RespostaDe } from '@/comum/contratos/rotas'
import type { SecaoEdicao, SecoesEdicao } from '@/comum/edicao'
import type { FontesDaLegenda } from '@/comum/legendas'
import { comoRegistro, ehRegistro, type Registro } from '@/comum/registro'
import { TRANSICAO_DESCRICOES } from '@/comum/transicoes'
import { srtDisponivel } from '@/lib/ajustes/legenda'
import { alterarConfigCrua, carregarConfig, HERDADOS, notarFixados } from '@/lib/ajustes/stores'
import { copiarParaBiblioteca } from '@/lib/bibliotecas/marcas-dagua'
import { validarArquivoAudio, validarArquivoMarcaDagua } from '@/lib/ffmpeg/sondas'
import { faltaDosTempos } from '@/lib/narracao/word-timings'
import { estaDentroDeProjetos, slugDoPedido } from '@/lib/storage/pasta-projeto'
import { ENTRADAS } from './entrada'
import { salvarScriptEdit1PadraoGlobal } from './padrao-global'
import { resolvedEditingConfig } from './resolver'
import { soConhecidos } from './valores-conhecidos'

/** A section as the project's video takes it. */
export async function lerSecao<S extends SecaoEdicao>(secao: S, pedido: Request): Promise<ConfigLida<S>> {
  const slug = slugDaConsulta(pedido)
  return { slug, config: (await resolvedEditingConfig(slug))[secao] }
}

/** Some changed fields, laid over what holds for the project by now. What it only inherits stays inherited. */
function comMudanca<S extends SecaoEdicao>(
  secao: S,
  mudanca: Registro,
  resolvida: SecoesEdicao[S],
  crua: Partial<SecoesEdicao[S]>,
): Partial<SecoesEdicao[S]> {
  const atual = soConhecidos(secao, crua)
  const config: Partial<SecoesEdicao[S]> = ENTRADAS[secao]({ ...resolvida, ...atual, ...mudanca }, atual)
  for (const campo of HERDADOS as (keyof typeof config)[]) {
    if (!(campo in mudanca) && !(campo in atual)) delete config[campo]
  }
  return config
}

/**
 * Stores a section as a request sets or changes it. From then on the project decides every field of it, until it is given
 * another channel: then those that the user has not set follow that one.
 */
export async function gravarSecao<S extends SecaoEdicao>(secao: S, corpo: Registro): Promise<ConfigGravada<S>> {
  const slug = slugDoPedido(corpo.slug)
  const { [secao]: resolvida } = await resolvedEditingConfig(slug)
  const { mudanca } = corpo
  const gravada = await alterarConfigCrua(slug, secao, async (atual) => {
    const nova = ehRegistro(mudanca)
      ? comMudanca(secao, mudanca, resolvida, atual)
      : ENTRADAS[secao](comoRegistro(corpo.config), atual)
    const doUsuario = ehRegistro(mudanca) ? mudanca : nova
    const fixados = Object.entries(nova).filter(([campo]) => !(campo in atual) && !(campo in doUsuario))
    await notarFixados(slug, secao, Object.fromEntries(fixados), doUsuario)
    return nova
  })
  return { ok: true, slug, config: { ...resolvida, ...gravada } }
}

const slugDaConsulta = (pedido: Request): string => slugDoPedido(new URL(pedido.url).searchParams.get('slug'))

export async function lerMusica(pedido: Request): Promise<RespostaDe<'GET /api/musica/config'>> {
  const lida = await lerSecao('musica', pedido)
  const { arquivoManual } = lida.config
  return { ...lida, arquivoManualDisponivel: arquivoManual ? (await validarArquivoAudio(arquivoManual)).valido : null }
}

/** A track that cannot be played is kept all the same, and told. */
export async function gravarMusica(corpo: Registro): Promise<RespostaDe<'POST /api/musica/config'>> {
  const gravada = await gravarSecao('musica', corpo)
  const { arquivoManual } = gravada.config
  const som = arquivoManual ? await validarArquivoAudio(arquivoManual) : null
  return { ...gravada, avisoArquivo: som && !som.valido ? som.erro || 'Arquivo de música inválido.' : null }
}

export async function lerMarcaDagua(pedido: Request): Promise<RespostaDe<'GET /api/marca-dagua/config'>> {
  const lida = await lerSecao('marcaDagua', pedido)
  const { arquivo } = lida.config
  return { ...lida, arquivoDisponivel: arquivo ? (await validarArquivoMarcaDagua(arquivo)).valido : null }
}

/** The user's default outlives the project: an image that lies in its folder is copied to the library. */
async function imagemParaTodos(arquivo: string | null): Promise<string | null> {
  if (!arquivo || !estaDentroDeProjetos(arquivo)) return arquivo
  return copiarParaBiblioteca(arquivo).catch(() => arquivo)
}

/** An image that cannot be shown is kept all the same, and told. It can also become the user's default. */
export async function gravarMarcaDagua(corpo: Registro): Promise<RespostaDe<'POST /api/marca-dagua/config'>> {
  const gravada = await gravarSecao('marcaDagua', corpo)
  const { arquivo } = gravada.config
  const imagem = arquivo ? await validarArquivoMarcaDagua(arquivo) : null
  const salvoComoPadrao = Boolean(corpo.salvarComoPadrao)
  if (salvoComoPadrao) {
    await salvarScriptEdit1PadraoGlobal({ marcaDagua: { ...gravada.config, arquivo: await imagemParaTodos(arquivo) } })
  }
  return {
    ...gravada,
    avisoArquivo: imagem && !imagem.valido ? imagem.erro || 'Arquivo inválido.' : null,
    salvoComoPadrao,
  }
}

/** The logo after the opening, and whether it is the project's own or its channel's. */
export async function lerAssinatura(pedido: Request): Promise<RespostaDe<'GET /api/assinatura/config'>> {
  const slug = slugDaConsulta(pedido)
  const [{ assinatura: config, origemPerfilCanal }, doProjeto] = await Promise.all([
    resolvedEditingConfig(slug),
    carregarConfig(slug, 'assinatura'),
  ])
  const origem = doProjeto.arquivo ? 'projeto' : config.arquivo ? 'canal' : 'nenhuma'
  return { slug, config, origemPerfilCanal, origem }
}

/** What the project's subtitles can be made of: blocks of text, or single words. */
export async function fontesDaLegenda(slug: string): Promise<FontesDaLegenda> {
  const [temSrt, motivo] = await Promise.all([srtDisponivel(slug), faltaDosTempos(slug)])
  return { srtDisponivel: temSrt, speedDisponivel: motivo === null, speedIndisponivelMotivo: motivo }
}

/** What the project has stored of its subtitles, and what can be shown. */
export async function lerLegendas(pedido: Request): Promise<RespostaDe<'GET /api/legendas/config'>> {
  const slug = slugDaConsulta(pedido)
  const [config, fontes] = await Promise.all([carregarConfig(slug, 'legenda'), fontesDaLegenda(slug)])
  return { slug, config, ...fontes }
}

/** What the project has stored of its final mix. */
export async function lerPreMix(pedido: Request): Promise<RespostaDe<'GET /api/pre-mix/config'>> {
  const slug = slugDaConsulta(pedido)
  return { slug, config: await carregarConfig(slug, 'preMix') }
}

/** The transitions that the video is made with, and what each choice means. */
export const lerTransicoes = async (pedido: Request): Promise<RespostaDe<'GET /api/transicoes/config'>> => ({
  ...(await lerSecao('transicoes', pedido)),
  descricoes: TRANSICAO_DESCRICOES,
})
