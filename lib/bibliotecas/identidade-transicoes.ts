/*
 * Picks two clips from the library's transitions that can mark strong moments of a film, and gives
 * a reason for each clip it turns down. A clip first passes cheap rules on its stored data, and
 * only then are its frames examined by detectarTecnica. The verdicts are stored in one JSON file
 * and the choice made from them in another, because they age differently: verdicts follow the
 * index of the library, while a choice that holds a clip stands until a recalculation is asked
 * for. Recalculating forces a new analysis and then chooses from its result.
 */
import path from 'node:path'
import type {
  ItemAnaliseTransicao,
  ItemBibliotecaEdicao,
  RelatorioAnaliseTransicoes,
  TecnicaTransicao,
  TransicaoIdentidade,
  TransicoesIdentidade,
} from '@/comum/biblioteca-edicao'
import { escreverJsonAtomico } from '@/lib/base/json'
import { diretorioDadosApp } from '@/lib/storage/paths'
import { carregarEscolha, examinarBiblioteca, termoBloqueado } from './identidade'
import { detectarTecnica } from './tecnica-transicao'

const arquivoDaAnalise = () => path.join(diretorioDadosApp(), 'transicoes-pack-analise.json')
const arquivoDaEscolha = () => path.join(diretorioDadosApp(), 'transicoes-identidade.json')

/**
 * termoBloqueado folds the file name to lower case without accents but takes the terms as they
 * stand, so a new term has to be written in that form. A term also matches inside a longer word:
 * "text" catches "texture".
 */
const TERMOS_BLOQUEADOS = [
  ...['meme', 'text', 'texto', 'logo', 'watermark', 'marca dagua', 'subscribe', 'inscreva', 'like', 'share'],
  ...['compartilhe', 'intro template', 'outro', 'countdown', 'sponsor', 'tiktok', 'instagram', 'youtube logo'],
  ...['call to action', 'cta'],
]

/**
 * The limit itself passes: a clip 960 wide is kept, one of 958 is not.
 */
const MENOR_LARGURA = 960
/**
 * Both ends are allowed, so clips of exactly 0.15 s or 2.5 s pass.
 */
const DURACAO_SEG = { min: 0.15, max: 2.5 }

/** The first rule that a clip breaks before its frames are looked at. */
function motivoPelosDados(item: ItemBibliotecaEdicao): string | null {
  const { nome, largura, duracaoSeg } = item
  // Readability comes first so that a file without measures gets its read error as the reason, not
  // a low resolution. The `||` also replaces an empty message, which matters because examinar
  // takes an empty reason for approval.
  if (!item.compativelFFmpeg) return item.erro || 'Arquivo inválido/ilegível pelo FFmpeg.'
  const termo = termoBloqueado(nome, TERMOS_BLOQUEADOS)
  if (termo) return `Nome contém termo bloqueado ("${termo}") — provável meme/marca/UI, não documental.`
  if (!largura || largura < MENOR_LARGURA) return `Resolução baixa (${largura ?? '?'}px de largura).`
  // A missing or zero duration is refused here as well, so the test below works on a real number.
  if (!duracaoSeg || duracaoSeg > DURACAO_SEG.max) {
    return `Duração de ${duracaoSeg?.toFixed(2) ?? '?'}s — esconderia a tela por tempo demais (máx. ${DURACAO_SEG.max}s).`
  }
  if (duracaoSeg < DURACAO_SEG.min) {
    return `Duração de ${duracaoSeg.toFixed(2)}s — curta demais pra qualquer técnica de composição confiável.`
  }
  return null
}

/**
 * A null means that the technique is usable and the clip is approved. The Record type demands an
 * entry for each technique, so a new one can't be added without deciding this.
 */
const MOTIVO_PELA_TECNICA: Record<ItemAnaliseTransicao['tecnica'], string | null> = {
  'flash-tela-preta': null,
  'matte-luma': null,
  chromakey:
    'Fundo verde (chroma key) — exigiria composição em duas etapas (key + preenchimento), risco alto de artefato/vazamento de cor.',
  indefinida:
    'Não foi possível confirmar uma técnica de composição segura (nem flash em preto, nem matte preto/branco) — provavelmente um efeito de blur/desfoque aplicado direto no plano, não um overlay.',
}

async function examinar(item: ItemBibliotecaEdicao): Promise<ItemAnaliseTransicao> {
  const { caminho, nome, extensao, largura, altura, fps, duracaoSeg, proporcao, compativelFFmpeg } = item
  const pelosDados = motivoPelosDados(item)
  // A clip refused by its data is recorded as 'indefinida' without its frames being examined. Its
  // reason is still the one from the data, because `pelosDados` takes precedence over the table
  // below.
  const visto = pelosDados
    ? { tecnica: 'indefinida' as const, taxaPretoPct: null }
    : await detectarTecnica(caminho, duracaoSeg ?? 0, fps)
  const motivoRejeicao = pelosDados ?? MOTIVO_PELA_TECNICA[visto.tecnica]
  return {
    ...{ caminho, nome, extensao, largura, altura, fps, duracaoSeg, proporcao, compativelFFmpeg },
    ...visto,
    aprovada: !motivoRejeicao,
    motivoRejeicao,
  }
}

/** Which clips of the library can mark a moment of a film, and why the others can't. */
export async function analisarTransicoesPack(forcar = false): Promise<RelatorioAnaliseTransicoes> {
  // Without `forcar`, stored verdicts are reused while the index is unchanged, and also when the
  // disk is away. With it, an absent disk makes the call fail.
  const itens = await examinarBiblioteca(arquivoDaAnalise(), ['transicoes'], examinar, forcar)
  return {
    totalAnalisadas: itens.length,
    aprovadas: itens.filter(({ aprovada }) => aprovada),
    rejeitadas: itens.filter(({ aprovada }) => !aprovada),
  }
}

/**
 * These fields are null together when a moment has no clip, and comClipe fills them together.
 */
const SEM_CLIPE = { caminho: null, nome: null, tecnica: null, duracaoSeg: null }

/** Each moment as it is without a clip. */
const MOMENTOS = {
  discreta: {
    ...SEM_CLIPE,
    categoria: 'discreta',
    intensidade: 'baixa',
    motivo:
      "Nenhum arquivo do pack de Transições é curto/discreto o bastante sem exigir chroma key ou blur pesado — forçar um pick ruim violaria a regra de 'nunca usar uma transição só porque está disponível'.",
    regrasDeUso: 'Mudanças normais entre blocos visuais relacionados, quando o corte simples não é suficiente.',
    fallback:
      "Dissolve curto já aprovado do sistema atual (lib/transicoes-video, modo 'discretas', fade ~0,28s) — nunca um corte forçado nem um asset arriscado.",
  },
  revelacao: {
    ...SEM_CLIPE,
    categoria: 'revelacao',
    intensidade: 'media',
    motivo:
      'Nenhum candidato aprovado com técnica de flash em preto — categoria fica sem transição do pack até o próximo recálculo manual.',
    regrasDeUso: 'Informação surpreendente, revelação, entrada de imagem importante, mudança de intensidade narrativa.',
    fallback: 'Sem flash — permanece corte seco.',
  },
  mudancaBloco: {
    ...SEM_CLIPE,
    categoria: 'mudancaBloco',
    intensidade: 'alta',
    motivo:
      'Nenhum candidato aprovado com técnica de matte de wipe — categoria fica sem transição do pack até o próximo recálculo manual.',
    regrasDeUso:
      'Troca forte de assunto, passagem para nova parte do roteiro, mudança de local/época/contexto. Uso raro.',
    fallback: 'Sem matte — permanece corte seco.',
  },
} as const satisfies Record<string, TransicaoIdentidade>

/**
 * Without a clip the moment goes back unchanged, with its own text on why it is empty. With one,
 * the clip's data and a new reason replace those fields, while category, intensity, usage rules
 * and fallback stay.
 */
function comClipe(momento: TransicaoIdentidade, clipe: ItemAnaliseTransicao | undefined): TransicaoIdentidade {
  if (!clipe) return momento
  // The rate is a fraction despite its name: 0.4 s of black in a clip of 0.6 s is 0.667 and is
  // shown as 67.
  const preto = ((clipe.taxaPretoPct ?? 0) * 100).toFixed(0)
  const formato = `${clipe.largura}x${clipe.altura}@${clipe.fps ?? '?'}fps`
  // The cast holds because escolher passes in only flash and matte clips. For the same reason the
  // text for "not a flash" can speak of a matte.
  return {
    ...momento,
    caminho: clipe.caminho,
    nome: clipe.nome,
    tecnica: clipe.tecnica as TecnicaTransicao,
    duracaoSeg: clipe.duracaoSeg,
    motivo:
      clipe.tecnica === 'flash-tela-preta'
        ? `Começa e termina em preto (${preto}% da duração em preto) — composição por soma aditiva (blend screen) sem artefato, ${formato}.`
        : `Matte preto/branco bem definido, preto cresce até ${preto}% do quadro — composição por máscara de luminância (wipe), ${formato}.`,
  }
}

/** The shortest flash and the matte that gets the blackest. */
function escolher({ totalAnalisadas, aprovadas, rejeitadas }: RelatorioAnaliseTransicoes): TransicoesIdentidade {
  // A clip without a duration counts as 99 s and so goes last. Sorting works on the array that
  // `filter` made, so the report keeps its order. With no candidate, `flash` is undefined, which
  // comClipe accepts.
  const [flash] = aprovadas
    .filter(({ tecnica }) => tecnica === 'flash-tela-preta')
    .sort((a, b) => (a.duracaoSeg ?? 99) - (b.duracaoSeg ?? 99))
  // The order is descending here, and a missing rate counts as 0, so it goes last.
  const [matte] = aprovadas
    .filter(({ tecnica }) => tecnica === 'matte-luma')
    .sort((a, b) => (b.taxaPretoPct ?? 0) - (a.taxaPretoPct ?? 0))
  // carregarEscolha compares `geradaEm` with the time of the index as plain text. That works
  // because both are ISO strings in UTC, which sort by time.
  const agora = new Date().toISOString()
  return {
    versao: 1,
    geradaEm: agora,
    ultimaAtualizacaoIndicePack: agora,
    transicaoDiscretaOficial: MOMENTOS.discreta,
    transicaoRevelacaoOficial: comClipe(MOMENTOS.revelacao, flash),
    transicaoMudancaBlocoOficial: comClipe(MOMENTOS.mudancaBloco, matte),
    totalAnalisadas,
    rejeitadas: rejeitadas.map(({ nome, caminho, motivoRejeicao }) => ({
      ...{ nome, caminho },
      motivo: motivoRejeicao ?? '',
    })),
  }
}

/** Chooses anew, from clips that are looked at anew. */
export async function recalcularTransicoesIdentidade(): Promise<TransicoesIdentidade> {
  // If the disk is away this throws before anything is written, so the stored choice survives.
  const transicoes = escolher(await analisarTransicoesPack(true))
  await escreverJsonAtomico(arquivoDaEscolha(), transicoes)
  return transicoes
}

/** The transitions that mark the strong moments of every film. */
export const carregarTransicoesIdentidade = (): Promise<TransicoesIdentidade> =>
  carregarEscolha({
    arquivo: arquivoDaEscolha(),
    // One clip is enough for the choice to stand. The discreet transition isn't asked, since
    // escolher gives it no file. With neither clip, the choice is made again once the index is
    // newer.
    temArquivos: ({ transicaoRevelacaoOficial, transicaoMudancaBlocoOficial }) =>
      Boolean(transicaoRevelacaoOficial.caminho || transicaoMudancaBlocoOficial.caminho),
    // Used when the disk is away and nothing is stored. Going through escolher gives it the same
    // shape as a real choice, and carregarEscolha doesn't store it.
    vazia: () => escolher({ totalAnalisadas: 0, aprovadas: [], rejeitadas: [] }),
    recalcular: recalcularTransicoesIdentidade,
  })

/**
 * The two awaits run in this order: loading the choice may itself renew the analysis, and the
 * report then reads the result.
 */
export const abrirIdentidadeTransicoes = async () => ({
  identidade: await carregarTransicoesIdentidade(),
  relatorio: await analisarTransicoesPack(),
})

/** Looks at the clips anew; `escolherDeNovo` also chooses anew. */
export async function renovarIdentidadeTransicoes(escolherDeNovo: boolean) {
  // Either branch forces the analysis once, so the reopening below can use the verdicts just
  // stored.
  if (escolherDeNovo) await recalcularTransicoesIdentidade()
  else await analisarTransicoesPack(true)
  return abrirIdentidadeTransicoes()
}
