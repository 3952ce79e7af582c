import { existsSync } from 'node:fs'
import { type MusicaConfig, type ResumoEdicao, SEM_LOGO, type SecaoEdicao } from '@/comum/edicao'
import { type LegendaConfig, oQueFaltaALegenda } from '@/comum/legendas'
import { caminhoConfig } from '@/lib/ajustes/stores'
import { ultimoComponente } from '@/lib/base/pastas'
import { carregarBibliotecaConfig, temFaixaTipo } from '@/lib/bibliotecas/sfx'
import { resolverPerfilCanalCruDoProjeto } from '@/lib/canais/canal-do-projeto'
import { validarArquivoAudio } from '@/lib/ffmpeg/sondas'
import { carregarProjeto } from '@/lib/storage/projetos'
import { resolvedEditingConfig } from './resolver'
import { fontesDaLegenda } from './secoes'

/** The sections that count as a choice of the project, in the order in which they are shown. */
const ROTULOS: [SecaoEdicao, string][] = [
  ['abertura', 'Introdução'],
  ['assinatura', 'Logo'],
  ['legenda', 'Legenda'],
  ['marcaDagua', "Marca-d'água"],
  ['musica', 'Música'],
  ['sfx', 'SFX'],
  ['transicoes', 'Transições'],
]

const AVISOS = {
  titulo: 'Não encontramos um título para a introdução. Informe o título antes de gerar o vídeo.',
  marcaDagua:
    "Marca-d'água ativa, mas nenhum arquivo configurado — envie uma imagem em Identidade do Canal ou nos Ajustes avançados do projeto.",
  logo: SEM_LOGO,
  teclado: 'Não encontramos o som de digitação configurado. Escolha outro SFX de teclado ou continue sem ele.',
  semMusica: 'Nenhum arquivo de música selecionado no modo Manual.',
  musica: 'Arquivo de música não encontrado ou inválido — compilando só com a narração.',
}

/** An image that a section shows: a missing one matters only while the section is on. */
function conferirImagem(ativado: boolean, arquivo: string | null, obrigatoria: boolean, aviso: string) {
  const arquivoEncontrado = ativado && !!arquivo && existsSync(arquivo)
  return { ativado, arquivoEncontrado, obrigatoria, aviso: ativado && !arquivoEncontrado ? aviso : null }
}

async function conferirTeclado(ativado: boolean, doCanal: string | null): Promise<ResumoEdicao['sfxTeclado']> {
  const { pasta } = await carregarBibliotecaConfig()
  const origem = doCanal ? 'canal' : (await temFaixaTipo('teclado')) ? 'biblioteca' : null
  return {
    ativado,
    encontrado: origem !== null,
    origem,
    pastaConfigurada: pasta,
    aviso: ativado && !origem ? AVISOS.teclado : null,
  }
}

function nomeDaFaixa({ modo, arquivoManual, ultimaFaixaAutomatica }: MusicaConfig): string | null {
  if (modo === 'desligada') return null
  return ultimoComponente((modo === 'manual' ? arquivoManual : ultimaFaixaAutomatica) ?? '') || null
}

/** Why the film would have no music although some is wanted. */
async function faltaDaMusica({ modo, arquivoManual }: MusicaConfig): Promise<string | null> {
  if (modo !== 'manual') return null
  if (!arquivoManual) return AVISOS.semMusica
  return (await validarArquivoAudio(arquivoManual)).valido ? null : AVISOS.musica
}

const faltaDaLegenda = async (slug: string, { ativado, modo }: LegendaConfig): Promise<string | null> =>
  ativado ? oQueFaltaALegenda(modo, await fontesDaLegenda(slug)) : null

/** What a render of this project will use, and what it misses. It changes no setting. */
export async function resumirEdicao(slug: string): Promise<ResumoEdicao> {
  const [projeto, config, perfil] = await Promise.all([
    carregarProjeto(slug),
    resolvedEditingConfig(slug),
    resolverPerfilCanalCruDoProjeto(slug),
  ])
  const { arquivoTecladoCanal, origemPerfilCanal, avisoLogoDesatualizadaNoSnapshot: _, ...secoes } = config
  const { abertura, assinatura, musica } = secoes
  const obrigatoria = perfil?.branding?.watermarkRequired ?? false
  const marcaDagua = conferirImagem(
    secoes.marcaDagua.ativado,
    secoes.marcaDagua.arquivo,
    obrigatoria,
    AVISOS.marcaDagua,
  )
  const logo = conferirImagem(assinatura.ativada, assinatura.arquivo, obrigatoria, AVISOS.logo)
  const tituloEncontrado = abertura.titulo.trim() !== ''
  const [sfxTeclado, avisoDaLegenda, avisoDaMusica] = await Promise.all([
    conferirTeclado(secoes.sfx.ativado, arquivoTecladoCanal),
    faltaDaLegenda(slug, secoes.legenda),
    faltaDaMusica(musica),
  ])
  return {
    slug,
    fluxo: projeto?.tipoConteudo || 'documentario',
    canal: { id: projeto?.channelId ?? null, origemPerfil: origemPerfilCanal },
    abertura: { tituloEncontrado, aviso: abertura.ativada && !tituloEncontrado ? AVISOS.titulo : null },
    marcaDagua: { ...marcaDagua, caminho: secoes.marcaDagua.arquivo },
    logo,
    sfxTeclado,
    legenda: { ativado: secoes.legenda.ativado, aviso: avisoDaLegenda },
    musica: {
      modo: musica.modo,
      modoMixagem: musica.modoMixagem,
      duckingAtivo: musica.modo !== 'desligada' && musica.modoMixagem === 'ducking',
      volume: musica.volume,
      nomeFaixa: nomeDaFaixa(musica),
      aviso: avisoDaMusica,
    },
    overridesAtivos: ROTULOS.filter(([secao]) => existsSync(caminhoConfig(slug, secao))).map(([, rotulo]) => rotulo),
    bloqueadoPorBrandingObrigatorio: obrigatoria && (marcaDagua.aviso !== null || logo.aviso !== null),
    secoes,
  }
}
