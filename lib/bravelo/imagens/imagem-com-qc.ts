/*
 * Takes one scene from its request to a stored record. `gerarImagemComQC` makes or resumes the
 * picture, `examinar` has it judged, and while it is rejected `corrigir` turns the defects into a
 * new attempt whose result goes through `examinar` again. One `telemetriaQC` object is shared by
 * all these steps and changed in place, and its `tentativas` decides when to simplify and when to
 * stop. The loop also ends when nobody can judge the picture, when the budget refuses a
 * replacement or when making one fails; the last picture obtained is then stored.
 */
import type { CenaBRV, CenaComImagemBRV, TelemetriaQCCena } from '@/comum/bravelo'
import { mensagemDe } from '@/lib/base/erro-app'
import { registrarCusto } from '@/lib/storage/custo'
import { porCartaoCinza } from './desenhar-cena'
import {
  type CenaPedida,
  type Estudio,
  fazerImagem,
  type ImagemFeita,
  registroDaCena,
  retomarImagem,
  sortearSeed,
  TAMANHO_NORMAL,
  type Tentativa,
} from './estudio'
import {
  type AvaliacaoImagemCena,
  avaliarImagemCena,
  type CategoriaEmocao,
  defeitosDe,
  reforcoDirecionado,
} from './verificar-imagem'

/**
 * Counts examinations, not replacements. A new scene that fails each time is examined at 1,
 * redone, examined at 2, redone in simpler form, examined at 3 and then kept as it is.
 */
const AVALIACOES = 3

/**
 * Spread into a record when the budget refuses a picture. `imagensValidas` treats a record marked
 * this way as having no picture, so the scene is made again in a later run.
 */
const SEM_VERBA = {
  pausadoPorOrcamento: true,
  motivo: 'O limite de custo das imagens deste episódio foi atingido.',
}

const SUFIXO_SIMPLIFICACAO =
  'simple waist-up medium shot, plain background with a few large shapes, hands at rest or out of frame, one character only'

export const SEM_EXAME: Readonly<TelemetriaQCCena> = {
  tentativas: 0,
  duplicadoDetectado: 0,
  characterFalhou: 0,
  textoFalhou: 0,
  anatomiaFalhou: 0,
  emocaoFalhou: 0,
  barbaFalhou: 0,
  wardrobeFalhou: 0,
  usouFallbackPro: false,
}

/**
 * With undefined, `perguntasSobre` leaves out the question about the expression.
 */
const EMOCOES: Record<NonNullable<CenaBRV['humorRole']>, CategoriaEmocao | undefined> = {
  setup: 'comica',
  punchline: 'comica',
  callback: 'comica',
  emocional: 'dramatica',
  none: undefined,
}

/** What a scene's picture has to show: in a key moment the character may be far away, or seen from behind. */
const exigenciasDa = ({ cena, personagem }: CenaPedida) => ({
  personagem: cena.keyMoment === true ? undefined : personagem,
  emocao: EMOCOES[cena.humorRole ?? 'none'],
})

interface Exame {
  laudo: Pick<CenaComImagemBRV, 'qcStatus' | 'qcWarning' | 'qcReason'>
  /** What has to be mended; absent when nothing has, or nobody can tell. */
  reprovada?: AvaliacaoImagemCena
}

/** Has a picture looked at. An earlier one's defects are remembered when nobody can look at this one. */
async function examinar(
  { bytes, mime }: ImagemFeita,
  pedida: CenaPedida,
  telemetriaQC: TelemetriaQCCena,
  { total, coletor }: Estudio,
  anterior?: Exame,
): Promise<Exame> {
  const { personagem, emocao } = exigenciasDa(pedida)
  // Raised before the call, so an examination that turns out to be unavailable uses up a turn as
  // well.
  const vez = ++telemetriaQC.tentativas
  const rotulo = `[audio-first] QC VISUAL — cena ${pedida.indice + 1}/${total}, avaliação ${vez}:`
  const resultado = await avaliarImagemCena(bytes, mime, personagem, emocao)
  if (resultado.tipo === 'indisponivel') {
    console.warn(`${rotulo} indisponível (${resultado.motivo}), a imagem fica sem verificação.`)
    // The spread comes first: earlier warnings survive, but the status becomes `unverified`.
    // Without `reprovada` the caller's loop ends here.
    return { laudo: { ...anterior?.laudo, qcStatus: 'unverified', qcReason: 'qc_provider_unavailable' } }
  }
  if (coletor) await registrarCusto(coletor, 'qc_visual', 'gemini-vision', 'chamada', 1)
  const { avaliacao } = resultado
  console.log(`${rotulo} ${JSON.stringify(avaliacao)}`)
  const defeitos = defeitosDe(avaliacao)
  if (!defeitos.length) return { laudo: { qcStatus: 'verified' } }
  console.error(`${rotulo} REPROVADA — ${defeitos.map(({ nome }) => nome).join(' + ')}`)
  // Adds up over examinations: the same defect found in two pictures counts twice.
  for (const { contador } of defeitos) telemetriaQC[contador]++
  const avisos = defeitos.flatMap(({ aviso }) => (aviso ? [[aviso, true]] : []))
  const qcWarning = avisos.length ? Object.fromEntries(avisos) : undefined
  // `verified` says that the picture was looked at, not that it passed; `ficar` may still change
  // it.
  return { laudo: { qcStatus: 'verified', qcWarning }, reprovada: avaliacao }
}

/** Asks for the same scene once more, against these defects; the last time for a simpler picture. */
function corrigir(pedida: CenaPedida, reprovada: AvaliacaoImagemCena, ultima: boolean, estudio: Estudio): Tentativa {
  const { personagem, emocao } = exigenciasDa(pedida)
  const { promptFinal, negativo } = estudio.variar(pedida)
  const reforco = reforcoDirecionado(reprovada, personagem, pedida.cena.wardrobeContext, emocao)
  // `filter(Boolean)` drops the `false` that stands in for the suffix before the last attempt, and
  // an empty reinforcement too.
  return {
    promptFinal: [promptFinal, reforco, ultima && SUFIXO_SIMPLIFICACAO].filter(Boolean).join(', '),
    negativo,
    seed: sortearSeed(),
    simplificada: ultima,
    pro: pedida.motor === 'together',
  }
}

/** Makes the picture of a scene, has it looked at, and at most twice replaces one that is no good. */
export async function gerarImagemComQC(pedida: CenaPedida, estudio: Estudio): Promise<void> {
  const { indice, seed, promptFinal, negativo, feita } = pedida
  const nome = `cena ${indice + 1}/${estudio.total}`
  // A copy, because `examinar` raises the counters in place; those of a resumed picture carry on
  // from where they were.
  const telemetriaQC = { ...SEM_EXAME, ...feita?.telemetriaQC }
  estudio.relatar(`Gerando imagem da ${nome}...`)
  console.log(`[audio-first] ETAPA 4 — ${nome}: ${JSON.stringify({ seed, promptFinal, negativo })}`)
  let atual = feita
    ? await retomarImagem(feita, telemetriaQC)
    : await fazerImagem(pedida, pedida, telemetriaQC, estudio)
  if (!atual) {
    const cartao = await porCartaoCinza(estudio.pasta, indice, TAMANHO_NORMAL)
    const registro = registroDaCena(pedida, pedida, cartao, telemetriaQC)
    return estudio.guardar(indice, { ...registro, simplificada: false, ...SEM_VERBA })
  }

  let pausa: Partial<typeof SEM_VERBA> = {}
  let exame = await examinar(atual, pedida, telemetriaQC, estudio)
  while (exame.reprovada) {
    const { laudo, reprovada } = exame
    // Changes the very `laudo` that `exame` holds, so the new status reaches the record stored at
    // the end.
    const ficar = (motivo: string) => {
      if (defeitosDe(reprovada).some(({ grave }) => grave)) laudo.qcStatus = 'requer_revisao'
      console.warn(`[audio-first] QC VISUAL — ${nome}: ${motivo}, a última imagem fica. ${JSON.stringify(laudo)}`)
    }
    const { tentativas } = telemetriaQC
    if (tentativas === AVALIACOES) {
      ficar('reprovada pela última vez')
      break
    }
    const ultima = tentativas === AVALIACOES - 1
    if (ultima) console.warn(`[audio-first] ${nome}: simplificação automática na última tentativa.`)
    // Only a replacement is covered. When the first picture fails there is nothing to keep, and
    // the error goes to the caller.
    try {
      const nova = await fazerImagem(pedida, corrigir(pedida, reprovada, ultima, estudio), telemetriaQC, estudio)
      if (!nova) {
        pausa = SEM_VERBA
        break
      }
      atual = nova
    } catch (erro) {
      ficar(`a regeneração falhou (${mensagemDe(erro)})`) // what there is has been paid for: better than none
      break
    }
    exame = await examinar(atual, pedida, telemetriaQC, estudio, exame)
  }
  // Order matters: the verdict overrides the fields of the record, and the pause marks override
  // both.
  await estudio.guardar(indice, { ...atual.registro, ...exame.laudo, ...pausa })
}
