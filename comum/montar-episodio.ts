import { SEGUNDOS_POR_IMAGEM } from './constantes'
import {
  type Cena,
  type ConfigCenaCanal,
  type DadosGrafico,
  type Episodio,
  type EstiloPrompt,
  estimarDuracaoCena,
  getCanalConfig,
  type Tomada,
} from './episodio'
import { comoNumero, comoRegistro, comoTexto, type Registro } from './registro'
import { gerarSRT } from './srt'
import { arredondar, encurtar } from './texto'

const lista = (valor: unknown): unknown[] => (Array.isArray(valor) ? valor : [])
const registros = (valor: unknown): Registro[] => lista(valor).map(comoRegistro)
const listaOuNada = (valor: unknown): unknown[] | undefined => (Array.isArray(valor) ? valor : undefined)

const texto = (valor: unknown): string => String(valor ?? '')
const aparado = (valor: unknown): string => texto(valor).trim()
const comeco = (valor: string): string => encurtar(valor, 120)

/** A number, also one written as text; undefined for everything else. */
function numero(valor: unknown): number | undefined {
  return comoNumero(typeof valor === 'string' && valor.trim() ? Number(valor) : valor)
}

/** Seconds count only above 0. */
function duracao(valor: unknown): number | undefined {
  const segundos = numero(valor)
  return segundos && segundos > 0 ? segundos : undefined
}

/** Each idea becomes a scene, between the openers and the closers of the answer. */
function comIdeias(cenas: Registro[], ideias: Registro[]): Registro[] {
  const posicao = (cena: Registro) => numero(cena.numero) ?? Number.NaN
  return [
    ...cenas.filter((cena) => cena.tipo === 'abertura' || posicao(cena) <= 1),
    ...ideias.map((ideia) => ({
      narracao: ideia.titulo_curto ? `${ideia.titulo_curto}: ${texto(ideia.narracao)}` : ideia.narracao,
      imagem_a: ideia.imagem_a,
      imagem_b: ideia.imagem_b,
      imagem_c: ideia.imagem_c,
      descricao_imagem: ideia.descricao_imagem,
      duracao_segundos: ideia.duracao_segundos,
    })),
    // The numbers up to the last idea are the ideas' own places.
    ...cenas.filter((cena) => cena.tipo === 'fechamento' || posicao(cena) > ideias.length + 1),
  ]
}

const deProcessada = (cena: Registro): Registro => ({
  narracao: aparado(cena.texto_original || cena.narracao),
  imagem_a: cena.imagem_a,
  imagem_b: cena.imagem_b,
  imagem_c: cena.imagem_c,
  descricao_imagem: cena.prompt_imagem,
  duracao_segundos: cena.duracao,
})

/** The scenes of an answer, whichever of its forms it has. */
function cenasDaResposta(resposta: Registro): Registro[] {
  const processadas = registros(resposta.cenas_processadas)
  if (processadas.length) return processadas.map(deProcessada)
  const cenas = registros(resposta.cenas)
  const ideias = registros(resposta.ideias)
  return ideias.length ? comIdeias(cenas, ideias) : cenas
}

const EM_PORTUGUES = /^-?(?:[1-9]\d{0,2}(?:\.\d{3})+|\d+)(?:,\d+)?$/

/** A chart's figure, also one that the model copied as the script writes it: "R$ 1.037,50", "12,5%". */
function valorDoPonto(valor: unknown): number | undefined {
  if (typeof valor !== 'string') return numero(valor) ?? 0
  const escrito = valor.replace(/R\$|US\$|[%\s]/g, '')
  return numero(EM_PORTUGUES.test(escrito) ? escrito.replaceAll('.', '').replace(',', '.') : escrito)
}

/** A point that can't be read is left out: drawn as 0, it would tell the viewer something false. */
function grafico(tipo: unknown, valor: unknown): DadosGrafico | undefined {
  const dados = comoRegistro(valor)
  const pontos = registros(dados.pontos).flatMap(({ label, valor }) => {
    const lido = valorDoPonto(valor)
    return texto(label) && lido !== undefined ? { label: texto(label), valor: lido } : []
  })
  if (tipo !== 'GRAFICO' || !pontos.length) return undefined
  return {
    tipo: dados.tipo === 'barra' ? 'barra' : 'linha',
    rotulo_y: comoTexto(dados.rotulo_y),
    unidade: comoTexto(dados.unidade),
    pontos,
  }
}

const CONTINUACOES = [
  '',
  ', next sequential moment, action has advanced forward in time, medium close-up',
  ', final beat of scene, emotional peak or consequence, extreme close-up or wide reaction shot',
]

/** The first form of images that the scene has gives its shots. */
function montarTomadas(cena: Registro): Tomada[] {
  const narracao = texto(cena.narracao)

  const imagens = lista(cena.imagens)
  if (imagens.length) {
    const duracoes = lista(cena.duracoes_shots)
    return imagens
      .filter((imagem): imagem is string => typeof imagem === 'string' && imagem.trim() !== '')
      .map((imagem, k) => ({
        prompt: imagem.trim(),
        descricao: comeco(narracao),
        durationSec: duracao(duracoes[k]),
      }))
  }

  if (cena.imagem_a) {
    const a = cena.imagem_a
    const b = cena.imagem_b || a
    const c = cena.imagem_c || b
    const descricao = comeco(narracao || texto(a))
    return [
      { prompt: aparado(a), descricao, chartData: grafico(cena.imagem_a_tipo, cena.imagem_a_dados) },
      { prompt: aparado(b), descricao, chartData: grafico(cena.imagem_b_tipo, cena.imagem_b_dados) },
      { prompt: aparado(c), descricao, chartData: grafico(cena.imagem_c_tipo, cena.imagem_c_dados) },
    ]
  }

  if (cena.descricao_imagem && !Array.isArray(cena.tomadas)) {
    const prompt = aparado(cena.descricao_imagem)
    return CONTINUACOES.map((continuacao) => ({
      prompt: prompt + continuacao,
      descricao: comeco(narracao || prompt),
    }))
  }

  const tomadas = registros(cena.tomadas)
    .slice(0, 2)
    .map((tomada) => {
      const prompt = aparado(tomada.prompt || tomada.descricao)
      return { prompt: prompt === narracao.trim() ? '' : prompt, descricao: aparado(tomada.descricao) }
    })
  while (tomadas.length < 2) tomadas.push({ prompt: '', descricao: comeco(narracao) })
  return tomadas
}

/** Puts a stick figure's description before each prompt that does not begin to give it. */
const comPersonagem = (tomadas: Tomada[], descricaoVisual: string): Tomada[] =>
  tomadas.map((tomada) =>
    tomada.prompt && !tomada.prompt.includes(descricaoVisual.slice(0, 40))
      ? { ...tomada, prompt: `${descricaoVisual}, ${tomada.prompt}` }
      : tomada,
  )

const montarCena = (cena: Registro, i: number, tomadas: Tomada[]): Omit<Cena, 'inicioSeg' | 'fimSeg'> => ({
  numero: i + 1,
  narracao: aparado(cena.narracao),
  tomadas,
  duracaoSegundos: duracao(cena.duracao_segundos) ?? duracao(cena.duracaoSegundos),
  estimatedDurationSec: duracao(cena.estimatedDurationSec) ?? duracao(cena.estimated_duration_sec),
  promptAnimacao: aparado(cena.animation_prompt || cena.prompt_animacao) || undefined,
  visualNotes: aparado(cena.visualNotes || cena.visual_notes) || undefined,
  visualBrief: cena.visual_brief || undefined,
  sceneClarityScore: numero(cena.scene_clarity_score),
  legenda: aparado(cena.legenda) || undefined,
})

function duracaoDaCena(cena: Omit<Cena, 'inicioSeg' | 'fimSeg'>, canal: ConfigCenaCanal, segPorImagem: number): number {
  const { tomadas, duracaoSegundos, estimatedDurationSec, narracao } = cena
  if (canal.useNarrationDuration) {
    const pedida = estimatedDurationSec ?? duracaoSegundos ?? estimarDuracaoCena(narracao, canal)
    return Math.max(pedida, canal.minSceneDurationSec)
  }
  if (duracaoSegundos) return duracaoSegundos
  return tomadas.length
    ? tomadas.reduce((soma, { durationSec = segPorImagem }) => soma + durationSec, 0)
    : 2 * segPorImagem
}

/** The episode of a model's answer, in whichever of its forms it came. What is missing takes a default; it never fails. */
export function montarEpisodio(
  resposta: unknown,
  estilo: string,
  origem: Episodio['origem'],
  segPorImagem: number = SEGUNDOS_POR_IMAGEM,
  estiloPrompt: EstiloPrompt = 'padrao',
  channelId?: string,
): Episodio {
  const dados = comoRegistro(resposta)
  const personagem = comoRegistro(dados.personagem)
  const descricaoVisual = aparado(personagem.descricaoVisual)
  const canal = getCanalConfig(channelId)

  let fim = 0
  const cenas = cenasDaResposta(dados).map((entrada, i): Cena => {
    const tomadas = montarTomadas(entrada)
    const comFigura = estiloPrompt === 'sticks' && descricaoVisual
    const cena = montarCena(entrada, i, comFigura ? comPersonagem(tomadas, descricaoVisual) : tomadas)
    const segundos = duracaoDaCena(cena, canal, segPorImagem)
    const inicioSeg = fim
    fim = arredondar(fim + segundos, 2) // the next scene starts at the rounded end
    if (canal.useNarrationDuration) cena.estimatedDurationSec = segundos
    return { ...cena, inicioSeg, fimSeg: fim }
  })

  return {
    titulo: aparado(dados.titulo) || 'Episódio sem título',
    estilo,
    personagem: { nome: aparado(personagem.nome) || 'Protagonista', descricaoVisual },
    cenas,
    origem,
    srt: gerarSRT(cenas),
    duracaoSeg: fim,
    segPorImagem,
    fontes: listaOuNada(dados.fontes),
    hashtags: listaOuNada(dados.hashtags),
    palavrasChave: listaOuNada(dados.palavras_chave),
    estiloPrompt,
    channelId,
  }
}
