import { copyFile } from 'node:fs/promises'
import path from 'node:path'
import { SEM_LOGO } from '@/comum/edicao'
import { ETAPAS_PREVIA, type EtapaPrevia, type ResultadoPrevia60s } from '@/comum/previa'
import { descartar, remover, trocarArquivo } from '@/lib/base/pastas'
import { resolvedEditingConfig } from '@/lib/edicao/resolver'
import { medirDuracaoMidiaSeg } from '@/lib/ffmpeg/duracao'
import type { Etapa, Filme, Obra, Relato } from '@/lib/render/etapa'
import { introducao } from '@/lib/render/etapas/introducao/etapa'
import { criarDirTempAbertura } from '@/lib/render/etapas/introducao/montar'
import { legendasEMarcaDagua } from '@/lib/render/etapas/legendas-e-marca-dagua/etapa'
import { musica } from '@/lib/render/etapas/musica'
import { planoDeEdicao } from '@/lib/render/etapas/plano-edicao/etapa'
import { sfx } from '@/lib/render/etapas/sfx/etapa'
import { acabar, fazerImagem } from '@/lib/render/montar'
import { comNumerosFixos } from '@/lib/storage/numeros-das-cenas'
import { carregarProjeto } from '@/lib/storage/projetos'
import { origemDoFilme } from './filme'
import { etapasDaPrevia, type SoDaPrevia } from './preview-edit'
import { guardarPrevia, pastaDasPrevias } from './preview-files'
import { exportarStemsDaPrevia } from './preview-stems'
import { prepararJanela } from './preview-window'

/** A film may do without these; a preview shall show them, or say why it can't. */
const essencial = (etapa: Etapa): Etapa => ({ ...etapa, essencial: true })

const comAviso = (etapa: Etapa, inicio: string): Etapa => ({ ...etapa, avisar: (motivo) => `${inicio}: ${motivo}` })

/** The film's own stages, in its order, with what only a preview has between them. */
const etapas = ({ cortesPretos, sons }: ReturnType<typeof etapasDaPrevia>) => ({
  antesDoSom: [essencial(introducao)],
  acabamento: [
    comAviso(planoDeEdicao, 'Motor contextual da Biblioteca de Edição não pôde ser aplicado'),
    cortesPretos,
    essencial(musica),
    essencial(sfx),
    ...sons,
    essencial(legendasEMarcaDagua),
  ],
})

/** What the introduction of a preview was made with; without one all of it is nothing. */
function descreverIntroducao({ introducao: intro }: Filme, titulo = '') {
  const abertura = intro?.aberturaRender
  return {
    aberturaDuracaoSeg: abertura?.duracaoSeg ?? 0,
    aberturaArquivoTeclado: abertura?.tecladoArquivo ?? null,
    aberturaNumCaracteres: intro ? titulo.trim().length : 0,
    aberturaNumCliques: abertura?.cliquesReais ?? 0,
    aberturaCliquesDoPool: abertura?.cliquesDoPool ?? false,
    aberturaTemImpacto: Boolean(abertura?.audioPath),
    assinatura: intro?.assinaturaInfo ?? { aplicada: false, duracaoSeg: 0, motivo: null },
    ganchosColdOpen: intro?.coldOpen ?? null,
  }
}

/** What the film's stages have reported, as a preview tells it. */
function descreverAcabamento({ camadas, inicioMs }: Filme, relato: Relato, { opcoes, narracao }: Obra) {
  const { transicoes = { aplicadas: [], falhas: [] }, overlays = { aplicados: [], falhas: [] } } = camadas ?? {}
  return {
    sfxEventos: (relato.sfxEventos ?? []).filter(({ atMs }) => atMs <= inicioMs + narracao.audioDurationMs),
    sfxAviso: relato.sfxAviso ?? null,
    musicaAplicada: Boolean(relato.visualMasterWithMusicPath),
    musicaAviso: relato.musicaAviso ?? null,
    legendaAplicada: Boolean(relato.visualMasterWithSubtitlesPath),
    legendaAviso: relato.legendaErro ?? null,
    transicoesModo: opcoes.transicoes?.modo ?? 'desligadas',
    marcaDaguaAplicada: Boolean(relato.marcaDaguaAplicada),
    marcaDaguaAviso: relato.marcaDaguaAviso ?? null,
    transicoesIdentidade: { ativado: true as const, aplicadas: transicoes.aplicadas, falhas: transicoes.falhas },
    motorSemantico: { ativado: true as const, aplicados: overlays.aplicados, falhas: overlays.falhas },
  }
}

type Relatar = (etapa: EtapaPrevia, mensagem: string) => void

async function renderizar(
  slug: string,
  { janelaSeg, referencia, pasta }: { janelaSeg: number; referencia: string | null; pasta: string },
  anunciar: (etapa: EtapaPrevia) => void,
): Promise<ResultadoPrevia60s> {
  anunciar('preparando-cenas')
  const episodio = (await carregarProjeto(slug))?.episodio
  if (!episodio) throw new Error(`Projeto ou episódio não encontrado: "${slug}".`)
  const janela = await prepararJanela(slug, episodio, janelaSeg, pasta)

  anunciar('script-edit-1')
  const ajustes = await resolvedEditingConfig(slug)
  const feitoDe = await origemDoFilme(slug, ajustes)
  const { legenda: legendas, avisoLogoDesatualizadaNoSnapshot: logoAntiga, origemPerfilCanal, ...secoes } = ajustes
  const semPedido = origemPerfilCanal === 'nenhum' ? SEM_LOGO : null // nobody misses what nobody has asked for
  const obra: Obra = {
    ...{ slug, ...janela, opcoes: { ...secoes, legendas }, pastaExport: pasta, pastaDeTrabalho: pasta },
    registrar: (linha) => console.log(`[preview-60s] ${linha}`),
  }
  const soDaPrevia: SoDaPrevia = {
    ganchosPlanejados: { fonte: 'nenhuma', ganchos: [], aplicados: [] },
    sfxReferenciaEventos: [],
    timelineSfxReferenciaId: null,
  }
  const relato: Relato = {}
  const imagem = await fazerImagem(obra)
  const { filme, avisos } = await acabar(imagem, obra, etapas(etapasDaPrevia(soDaPrevia, referencia)), relato)

  anunciar('renderizando')
  const previewPath = path.join(pastaDasPrevias(slug), `previa_60s_${Date.now()}.mp4`)
  await trocarArquivo(previewPath, (arquivo) => copyFile(filme.video, arquivo))
  const acabamento = descreverAcabamento(filme, relato, obra)
  const efeitos = { ...acabamento, ...soDaPrevia }
  const sons = await exportarStemsDaPrevia(filme, obra, efeitos, path.join(pastaDasPrevias(slug), 'stems'))
  const { audioDurationSec } = janela.narracao
  const resultado: ResultadoPrevia60s = {
    slug,
    janelaSeg: audioDurationSec,
    previewPath,
    offsetMs: filme.inicioMs,
    duracaoRealSeg: await medirDuracaoMidiaSeg(previewPath).catch(() => audioDurationSec + filme.inicioMs / 1000),
    ...descreverIntroducao(filme, ajustes.abertura.titulo),
    ...acabamento,
    ...soDaPrevia,
    stems: sons.stems,
    avisos: [
      logoAntiga,
      ...(filme.introducao?.avisos ?? []),
      relato.assinaturaAviso && relato.assinaturaAviso !== semPedido && `Assinatura de logo: ${relato.assinaturaAviso}`,
      ...avisos,
      relato.legendaErro && `Legendas não puderam ser aplicadas: ${relato.legendaErro}`,
      ...sons.avisos,
    ].flatMap((aviso) => aviso || []),
  }
  const nomes = [...janela.clipes.values()].map((clipe) => path.basename(clipe))
  try {
    await guardarPrevia(resultado, feitoDe, nomes)
  } catch (erro) {
    await remover(previewPath)
    throw erro
  }
  return resultado
}

/**
 * Makes the beginning of a project's film by the film's own stages, in a folder of its own: what the project has of its
 * film stays as it is, and of a preview that fails nothing is left.
 */
export async function renderizarPrevia60s(
  slug: string,
  janelaSeg: number,
  referencia: string | null,
  relatar: Relatar,
): Promise<ResultadoPrevia60s> {
  const anunciar = (etapa: EtapaPrevia) => {
    console.log(`[preview-60s] ${ETAPAS_PREVIA[etapa]}`)
    relatar(etapa, ETAPAS_PREVIA[etapa])
  }
  const pasta = await criarDirTempAbertura()
  try {
    return await comNumerosFixos(slug, () => renderizar(slug, { janelaSeg, referencia, pasta }, anunciar))
  } finally {
    await descartar(pasta)
  }
}
