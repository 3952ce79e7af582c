import {
  ABERTURA_ANO_MANUAL_MAX_CHARS,
  FAIXAS_ABERTURA,
  FAIXAS_ASSINATURA,
  MARCA_DAGUA_POSICOES,
  MUSICA_MODOS,
  MUSICA_MODOS_MIXAGEM,
  type SecaoEdicao,
  type SecoesEdicao,
  SFX_INTENSIDADES,
  SFX_TIPOS,
} from '@/comum/edicao'
import { LEGENDA_CORES_VALIDAS, LEGENDA_ESTILOS_VALIDOS, LEGENDA_MODOS_VALIDOS } from '@/comum/legendas'
import { type Faixa, numerosNaFaixa } from '@/comum/numeros'
import { comoNumero, comoRegistro, comoTexto, type Registro } from '@/comum/registro'
import { aparar } from '@/comum/texto'
import { TRANSICAO_MODOS } from '@/comum/transicoes'

/** What the fields of few choices choose from. */
export const ESCOLHAS = {
  abertura: { anoModo: ['automatico', 'manual'] },
  legenda: { estilo: LEGENDA_ESTILOS_VALIDOS, modo: LEGENDA_MODOS_VALIDOS, cor: LEGENDA_CORES_VALIDAS },
  marcaDagua: { posicao: MARCA_DAGUA_POSICOES },
  musica: { modo: MUSICA_MODOS, modoMixagem: MUSICA_MODOS_MIXAGEM },
  sfx: { intensidade: SFX_INTENSIDADES },
  transicoes: { modo: TRANSICAO_MODOS },
} satisfies { [S in SecaoEdicao]?: { [C in keyof SecoesEdicao[S]]?: readonly SecoesEdicao[S][C][] } }

const porcento = (padrao: number): Faixa => ({ min: 0, max: 100, padrao })

export const FAIXAS_MARCA_DAGUA = { tamanho: porcento(4), opacidade: porcento(30), margem: porcento(2) }

/** The value when it is one of the list. */
export const umDe = <T>(lista: readonly T[], valor: unknown, padrao: T): T =>
  lista.includes(valor as T) ? (valor as T) : padrao

/** A switch that is on until somebody turns it off. */
const ligado = (valor: unknown): boolean => valor === undefined || Boolean(valor)

function lerAnoManual(valor: unknown): string | null {
  const texto = aparar(typeof valor === 'number' ? String(comoNumero(valor) ?? '') : valor)
  return texto.slice(0, ABERTURA_ANO_MANUAL_MAX_CHARS) || null
}

/** The files chosen by hand, for the kinds of effects that there are. */
function lerEscolhaManual(valor: unknown): SecoesEdicao['sfx']['escolhaManual'] {
  const pedida = comoRegistro(valor)
  return Object.fromEntries(SFX_TIPOS.map((tipo) => [tipo, aparar(pedida[tipo])]).filter(([, arquivo]) => arquivo))
}

/**
 * Each section as a request may set it: whatever a field cannot hold becomes its default or its nearest limit. `atual`
 * is what the project has set so far.
 */
export const ENTRADAS: {
  [S in SecaoEdicao]: (config: Registro, atual: Partial<SecoesEdicao[S]>) => SecoesEdicao[S]
} = {
  abertura: (config) => ({
    ativada: Boolean(config.ativada),
    titulo: comoTexto(config.titulo).slice(0, 80),
    subtitulo: comoTexto(config.subtitulo).slice(0, 120),
    anoModo: config.anoModo === 'manual' ? 'manual' : 'automatico',
    anoManual: lerAnoManual(config.anoManual),
    ...numerosNaFaixa(config, FAIXAS_ABERTURA),
  }),
  assinatura: (config) => ({
    ativada: Boolean(config.ativada),
    arquivo: aparar(config.arquivo) || null,
    ...numerosNaFaixa(config, FAIXAS_ASSINATURA),
    sincronizadoComSfx: config.sincronizadoComSfx !== false,
  }),
  legenda: (config) => ({
    ativado: Boolean(config.ativado),
    estilo: umDe(ESCOLHAS.legenda.estilo, config.estilo, 'documentario'),
    modo: umDe(ESCOLHAS.legenda.modo, config.modo, 'normal'),
    cor: umDe(ESCOLHAS.legenda.cor, config.cor, 'branco'),
    exportarSrtSeparado: Boolean(config.exportarSrtSeparado),
  }),
  marcaDagua: (config) => ({
    ativado: Boolean(config.ativado),
    arquivo: aparar(config.arquivo) || null,
    posicao: umDe(ESCOLHAS.marcaDagua.posicao, config.posicao, 'inferior-direita'),
    ...numerosNaFaixa(config, FAIXAS_MARCA_DAGUA),
    fadeIn: Boolean(config.fadeIn),
    duracaoSeg: Math.max(0, comoNumero(config.duracaoSeg) ?? 0) || null,
  }),
  // How fast music gives way and whether it is repeated has no control: the channel decides it again.
  musica: (config, atual) => ({
    modo: umDe(ESCOLHAS.musica.modo, config.modo, 'desligada'),
    modoMixagem: umDe(ESCOLHAS.musica.modoMixagem, config.modoMixagem, 'constante'),
    arquivoManual: aparar(config.arquivoManual) || null,
    ...numerosNaFaixa(config, { volume: porcento(12), duckingIntensidade: porcento(70) }),
    fadeIn: ligado(config.fadeIn),
    fadeOut: ligado(config.fadeOut),
    ignorarSilencioInicial: Boolean(config.ignorarSilencioInicial),
    ultimaFaixaAutomatica: atual.ultimaFaixaAutomatica ?? null,
    ultimaFaixaAutomaticaOrigem: atual.ultimaFaixaAutomaticaOrigem ?? null,
    ultimaFaixaAutomaticaMotivo: atual.ultimaFaixaAutomaticaMotivo ?? null,
  }),
  preMix: (config) => ({
    limiterAtivado: ligado(config.limiterAtivado),
    exportarStems: Boolean(config.exportarStems),
  }),
  sfx: (config) => ({
    ativado: Boolean(config.ativado),
    intensidade: umDe(ESCOLHAS.sfx.intensidade, config.intensidade, 'media'),
    ...numerosNaFaixa(config, { volume: porcento(100) }),
    escolhaManual: lerEscolhaManual(config.escolhaManual),
  }),
  transicoes: (config) => ({ modo: umDe(ESCOLHAS.transicoes.modo, config.modo, 'desligadas') }),
}
