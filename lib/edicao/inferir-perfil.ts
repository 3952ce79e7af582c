import { randomUUID } from 'node:crypto'
import type { NivelSfx, PerfilEdicao } from '@/comum/perfis-edicao'
import type { AnaliseVideoReferencia } from '@/comum/referencias'

/** The value that stands most often; among equals the one that came first. */
function voto<T>(valores: T[], padrao: T): T {
  const vezes = new Map<T, number>()
  for (const valor of valores) vezes.set(valor, (vezes.get(valor) ?? 0) + 1)
  const maximo = Math.max(...vezes.values())
  return [...vezes].find(([, quantas]) => quantas === maximo)?.[0] ?? padrao
}

function media(valores: (number | null)[], padrao: number): number {
  const numeros = valores.filter((valor) => valor !== null && Number.isFinite(valor)) as number[]
  return numeros.length ? numeros.reduce((soma, valor) => soma + valor, 0) / numeros.length : padrao
}

const nivel = (valor: number): NivelSfx => (valor >= 4 ? 'intenso' : valor >= 2 ? 'moderado' : 'discreto')

function inferirMarcaDagua(analises: AnaliseVideoReferencia[]) {
  const marcas = analises.flatMap(({ marcaDagua }) => marcaDagua ?? [])
  const [primeira] = marcas
  if (!primeira) {
    return { marcaDaguaPosicao: null, marcaDaguaTamanho: null, marcaDaguaOpacidade: null, marcaDaguaConfianca: null }
  }
  return {
    marcaDaguaPosicao: voto(
      marcas.map(({ posicao }) => posicao),
      primeira.posicao,
    ),
    marcaDaguaTamanho: 12,
    marcaDaguaOpacidade: 30,
    marcaDaguaConfianca: Math.round(
      media(
        marcas.map(({ confianca }) => confianca),
        0,
      ),
    ),
  }
}

/** A style of editing that is common to some films. */
export function inferirPerfil(analises: AnaliseVideoReferencia[], nome: string): PerfilEdicao {
  const campo = <C extends keyof AnaliseVideoReferencia>(nome: C) => analises.map((analise) => analise[nome])
  const agora = new Date().toISOString()
  const comCartao = campo('cartaoInicialDetectado').filter(Boolean).length
  const duracao = media(campo('aberturaDuracaoSegEstimada'), 4)
  const musicaIntensidade = voto(campo('musicaIntensidade'), 'media')
  return {
    id: randomUUID(),
    nome: nome.trim() || 'Perfil sem nome',
    origem: 'inferido',
    criadoEm: agora,
    atualizadoEm: agora,
    baseadoEmVideos: campo('nome'),
    aberturaAtiva: analises.length > 0 && comCartao >= analises.length / 2,
    aberturaDuracaoSeg: Math.round(Math.min(6, Math.max(3, duracao))),
    aberturaTituloDigitado: true,
    ritmoInicial: voto(campo('ritmoInicial'), 'moderado'),
    sfxPrimeiros30s: nivel(media(campo('sfxEventosPrimeiros30s'), 2)),
    sfxApos30s: nivel(
      media(
        campo('sfxEventosPorMinutoApos30s').map((porMinuto) => porMinuto / 2),
        1,
      ),
    ),
    transicoesModo: voto(campo('transicaoDominante'), 'discretas'),
    musicaModoMixagem: musicaIntensidade === 'alta' ? 'ducking' : 'constante',
    musicaIntensidade,
    ...inferirMarcaDagua(analises),
  }
}
