import type { BibliotecaMusica, BibliotecaSfx } from '@/comum/contratos/bibliotecas'
import type { PosicaoMarcaDagua, ResumoEdicao, SecoesEdicao } from '@/comum/edicao'
import { ESTILOS_LEGENDA } from '@/comum/legendas'
import { ROTULOS_TRANSICOES } from '@/comum/transicoes'
import { obterCanal } from '@/pagina/estado/canais'

// What the film will have, in one sentence for each part of its settings.

export const ROTULOS_POSICOES: Record<PosicaoMarcaDagua, string> = {
  'superior-esquerda': 'Sup. esq.',
  'superior-direita': 'Sup. dir.',
  'inferior-esquerda': 'Inf. esq.',
  'inferior-direita': 'Inf. dir.',
}
export const MODOS_DA_MUSICA = { desligada: 'desligada', manual: 'manual', automatica: 'automática' }

export const ORIGENS_DO_CANAL = {
  snapshot: 'snapshot salvo do projeto',
  'ao-vivo': 'perfil atual do canal',
  nenhum: undefined,
}

export function fraseCanal({ canal: { id, origemPerfil } }: ResumoEdicao): string {
  const origem = ORIGENS_DO_CANAL[origemPerfil]
  return `Canal: ${id ? (obterCanal(id)?.name ?? id) : 'Sem canal'}${origem ? ` (${origem})` : ''}`
}

/** The logo and the sound of the typed title are parts of the opening: without it the film has neither, nor misses it. */
export function daAbertura({ secoes, logo, sfxTeclado }: ResumoEdicao): Pick<ResumoEdicao, 'logo' | 'sfxTeclado'> {
  if (secoes.abertura.ativada) return { logo, sfxTeclado }
  const sem = { ativado: false, aviso: null }
  return { logo: { ...logo, ...sem }, sfxTeclado: { ...sfxTeclado, ...sem } }
}

export const fraseLogo = ({ ativado, arquivoEncontrado }: ResumoEdicao['logo']): string =>
  ativado ? `ativa — arquivo ${arquivoEncontrado ? 'encontrado' : 'ausente'}` : 'desligada'

export const fraseTeclado = ({ ativado, encontrado }: ResumoEdicao['sfxTeclado']): string =>
  ativado ? `ativo — ${encontrado ? 'encontrado' : 'nenhum arquivo encontrado'}` : 'desligado'

export const fraseIntroducao = ({ secoes: { abertura } }: ResumoEdicao): string =>
  `Introdução: ${abertura.ativada ? `ativa (${abertura.duracaoSeg}s)` : 'desligada'}`

export const fraseSfx = ({ secoes: { sfx } }: ResumoEdicao): string =>
  `SFX: ${sfx.ativado ? `ativo (${sfx.intensidade})` : 'desligado'}`

export function fraseMarcaDagua({ secoes, marcaDagua }: ResumoEdicao): string {
  if (!secoes.marcaDagua.ativado) return "Marca-d'água: desligada"
  return `Marca-d'água: ativa — arquivo ${marcaDagua.arquivoEncontrado ? 'encontrado' : 'ausente'}`
}

export const fraseTransicoes = ({ secoes }: ResumoEdicao): string =>
  `Transições: ${ROTULOS_TRANSICOES[secoes.transicoes.modo]}`

export function fraseMusica({ secoes: { musica }, musica: { nomeFaixa } }: ResumoEdicao): string {
  const modo = `Música: ${MODOS_DA_MUSICA[musica.modo]}`
  if (musica.modo === 'desligada') return modo
  const ducking = musica.modoMixagem === 'ducking' ? 'ativo' : 'inativo'
  return `${modo}${nomeFaixa ? ` — ${nomeFaixa}` : ''} · ganho ${musica.volume}% · ducking ${ducking}`
}

/** What the film will lack although its switch is on: no library has it. */
export const avisoSemMusicas = ({ total, pasta }: Pick<BibliotecaMusica, 'total' | 'pasta'>): string | null =>
  total ? null : `Nenhuma música encontrada em ${pasta} (e subpastas).`

export const avisoSemSfx = ({ total }: Pick<BibliotecaSfx, 'total'>): string | null =>
  total ? null : 'Nenhum SFX encontrado (raiz + subpastas) — compilará normalmente sem efeitos.'

/** The opening's title is the film's: a project that was renamed late may bear another name. */
export const tituloDoFilme = (edicao: ResumoEdicao | undefined, nome: string): string =>
  edicao?.secoes.abertura.titulo.trim() || nome || '—'

export function fraseMarcaDoPerfil(posicao: PosicaoMarcaDagua | null, marca: SecoesEdicao['marcaDagua']): string {
  if (!posicao) return 'Não inferida — configure manualmente se quiser'
  return marca.ativado ? ROTULOS_POSICOES[marca.posicao] : 'Desativada'
}

export function fraseLegendas({ secoes: { legenda } }: ResumoEdicao): string {
  if (!legenda.ativado) return 'Sem legendas no vídeo'
  return `${legenda.modo === 'speed' ? 'Palavra por palavra' : ESTILOS_LEGENDA[legenda.estilo].nome}, ${legenda.cor}`
}
