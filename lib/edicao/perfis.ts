import path from 'node:path'
import type { RespostaDe } from '@/comum/contratos/rotas'
import { FAIXAS_ABERTURA, type IntensidadeSfx, MARCA_DAGUA_POSICOES, type MarcaDaguaConfig } from '@/comum/edicao'
import { naFaixa } from '@/comum/numeros'
import { INTENSIDADES_MUSICA, NIVEIS_SFX, type NivelSfx, type PerfilEdicao, RITMOS } from '@/comum/perfis-edicao'
import { comoNumero, comoRegistro, comoTexto, type Registro } from '@/comum/registro'
import { aparar } from '@/comum/texto'
import { TRANSICAO_MODOS } from '@/comum/transicoes'
import { carregarConfig } from '@/lib/ajustes/stores'
import { ErroApp } from '@/lib/base/erro-app'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { analisarReferencias } from '@/lib/bibliotecas/referencia-analise'
import { slugDoPedido } from '@/lib/storage/pasta-projeto'
import { diretorioDadosApp } from '@/lib/storage/paths'
import { umDe } from './entrada'
import { inferirPerfil } from './inferir-perfil'
import { aplicarNoProjeto } from './presets'

interface Guardados {
  itens?: PerfilEdicao[]
}

const arquivo = () => path.join(diretorioDadosApp(), 'perfis-edicao.json')

export const listarPerfis = async (): Promise<PerfilEdicao[]> =>
  (await lerJsonSeguro<Guardados>(arquivo(), {})).itens ?? []

async function mudarPerfis(fn: (itens: PerfilEdicao[]) => PerfilEdicao[]): Promise<PerfilEdicao[]> {
  const { itens } = await atualizarJson<Guardados, { itens: PerfilEdicao[] }>(arquivo(), {}, (atual) => ({
    ...atual,
    itens: fn(atual.itens ?? []),
  }))
  return itens
}

/** A share in percent, or nothing where the style leaves it to the project. */
const porcentoOuNulo = (valor: unknown, min: number, max: number): number | null =>
  comoNumero(valor) === undefined ? null : naFaixa(valor, { min, max, padrao: max })

/** A profile as a request may set it. */
function lerPerfil(valor: unknown): PerfilEdicao {
  const perfil = comoRegistro(valor)
  const id = comoTexto(perfil.id)
  const nome = aparar(perfil.nome)
  if (!id || !nome) throw new ErroApp(400, "Parâmetro 'perfil' inválido (precisa de 'id' e 'nome').")
  const agora = new Date().toISOString()
  return {
    id,
    nome,
    origem: perfil.origem === 'manual' ? 'manual' : 'inferido',
    criadoEm: comoTexto(perfil.criadoEm) || agora,
    atualizadoEm: agora,
    baseadoEmVideos: Array.isArray(perfil.baseadoEmVideos) ? perfil.baseadoEmVideos : [],
    aberturaAtiva: Boolean(perfil.aberturaAtiva),
    aberturaDuracaoSeg: naFaixa(Number(perfil.aberturaDuracaoSeg) || null, FAIXAS_ABERTURA.duracaoSeg),
    aberturaTituloDigitado: perfil.aberturaTituloDigitado !== false,
    ritmoInicial: umDe(RITMOS, perfil.ritmoInicial, 'moderado'),
    sfxPrimeiros30s: umDe(NIVEIS_SFX, perfil.sfxPrimeiros30s, 'moderado'),
    sfxApos30s: umDe(NIVEIS_SFX, perfil.sfxApos30s, 'discreto'),
    transicoesModo: umDe(TRANSICAO_MODOS, perfil.transicoesModo, 'discretas'),
    musicaModoMixagem: perfil.musicaModoMixagem === 'ducking' ? 'ducking' : 'constante',
    musicaIntensidade: umDe(INTENSIDADES_MUSICA, perfil.musicaIntensidade, 'media'),
    marcaDaguaPosicao: umDe([...MARCA_DAGUA_POSICOES, null], perfil.marcaDaguaPosicao, null),
    marcaDaguaTamanho: porcentoOuNulo(perfil.marcaDaguaTamanho, 4, 30),
    marcaDaguaOpacidade: porcentoOuNulo(perfil.marcaDaguaOpacidade, 5, 100),
    marcaDaguaConfianca: comoNumero(perfil.marcaDaguaConfianca) ?? null,
  }
}

/** Stores a profile in the place of the one with its id, else at the end. */
export async function salvarPerfil(corpo: Registro): Promise<RespostaDe<'POST /api/perfis-edicao'>> {
  const perfil = lerPerfil(corpo.perfil)
  const itens = await mudarPerfis((atuais) =>
    atuais.some(({ id }) => id === perfil.id)
      ? atuais.map((atual) => (atual.id === perfil.id ? perfil : atual))
      : [...atuais, perfil],
  )
  return { ok: true, perfil, itens }
}

/** Projects keep what a profile has set in them. */
export async function excluirPerfil(corpo: Registro): Promise<RespostaDe<'DELETE /api/perfis-edicao'>> {
  const excluido = aparar(corpo.id)
  if (!excluido) throw new ErroApp(400, "Parâmetro 'id' obrigatório.")
  return { ok: true, itens: await mudarPerfis((atuais) => atuais.filter(({ id }) => id !== excluido)) }
}

const INTENSIDADE_SFX: Record<NivelSfx, IntensidadeSfx> = { discreto: 'leve', moderado: 'media', intenso: 'forte' }
const VOLUME_MUSICA: Record<PerfilEdicao['musicaIntensidade'], number> = { baixa: 8, media: 14, alta: 22 }

const maisForte = (niveis: NivelSfx[]): NivelSfx => NIVEIS_SFX.findLast((nivel) => niveis.includes(nivel)) ?? 'discreto'

const marcaDaguaDe = (perfil: PerfilEdicao, posicao: MarcaDaguaConfig['posicao']): Partial<MarcaDaguaConfig> => ({
  posicao,
  ...(perfil.marcaDaguaTamanho !== null && { tamanho: perfil.marcaDaguaTamanho }),
  ...(perfil.marcaDaguaOpacidade !== null && { opacidade: perfil.marcaDaguaOpacidade }),
})

/** Writes a profile into the project's own settings, and gives them as they are then. */
async function aplicarPerfilNoProjeto(slug: string, perfilId: string) {
  const perfil = (await listarPerfis()).find(({ id }) => id === perfilId)
  if (!perfil) throw new ErroApp(400, 'Perfil de edição não encontrado.')
  const posicao = perfil.marcaDaguaPosicao
  const ajustadas = await aplicarNoProjeto(
    slug,
    { perfilEdicaoId: perfilId },
    {
      abertura: { ativada: perfil.aberturaAtiva, duracaoSeg: perfil.aberturaDuracaoSeg },
      transicoes: { modo: perfil.transicoesModo },
      sfx: { ativado: true, intensidade: INTENSIDADE_SFX[maisForte([perfil.sfxPrimeiros30s, perfil.sfxApos30s])] },
      musica: { modoMixagem: perfil.musicaModoMixagem, volume: VOLUME_MUSICA[perfil.musicaIntensidade] },
      ...(posicao && { marcaDagua: marcaDaguaDe(perfil, posicao) }),
    },
  )
  return { ...ajustadas, marcaDagua: await carregarConfig(slug, 'marcaDagua') }
}

export async function aplicarPerfil(corpo: Registro): Promise<RespostaDe<'POST /api/perfis-edicao/aplicar'>> {
  const slug = slugDoPedido(corpo.slug)
  const perfilId = aparar(corpo.perfilId)
  if (!perfilId) throw new ErroApp(400, "Parâmetro 'perfilId' obrigatório.")
  return { ok: true, slug, perfilId, configs: await aplicarPerfilNoProjeto(slug, perfilId) }
}

/** Watches films and gives the style that they have in common, to be stored or not. */
export async function inferirDosVideos(corpo: Registro): Promise<RespostaDe<'POST /api/perfis-edicao/inferir'>> {
  const resultados = await analisarReferencias(corpo.caminhos)
  const analises = resultados.flatMap((resultado) => (resultado.ok ? resultado.analise : []))
  const erros = resultados.flatMap((resultado) =>
    resultado.ok ? [] : { caminho: resultado.caminho, erro: resultado.erro },
  )
  if (!analises.length) throw new ErroApp(400, 'Nenhum dos vídeos pôde ser analisado.', { dados: { erros } })
  const nome = aparar(corpo.nome) || `Perfil (${analises.length} vídeo${analises.length > 1 ? 's' : ''})`
  return { perfil: inferirPerfil(analises, nome), analises, erros }
}
