import { ROTULOS_CAMPOS_SNAPSHOT } from '@/comum/canais/campos-snapshot'
import type { PerfilOperacionalCanal } from '@/comum/canais/perfil-operacional'
import { api, comArquivo, textoDoErro } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { antesDoVideo } from '@/pagina/api/salvar-config'
import { criarCanalCustom, definirCanalAtivo, obterCanal } from '@/pagina/estado/canais'
import { mudarPreferencias, usePreferencias } from '@/pagina/estado/preferencias'
import { useProjeto } from '@/pagina/estado/projeto'
import { abrirSobreposicao, mostrarErro, perguntar } from '@/pagina/estado/tela'
import { reverNarrador } from './narrador'

/** The page works with this channel from now on. The list of recent channels is a help that may fail. */
export function trabalharComCanal(channelId: string | null): void {
  mudarPreferencias({ channelId })
  try {
    definirCanalAtivo(channelId)
  } catch (erro) {
    console.warn('[canais]', erro)
  }
}

/** Links a saved project to a channel, whose settings it freezes as they are now, or to none. */
export async function guardarCanal(slug: string, channelId: string | null): Promise<void> {
  await api('POST /api/projetos/<slug>/canal', { slug, corpo: { channelId } }).catch((erro) =>
    mostrarErro(textoDoErro(erro)),
  )
}

/** A project's channel is changing: whoever makes a video or narrates waits, and the page reads its settings again. */
async function comOutroCanal(slug: string, mudanca: Promise<unknown>): Promise<void> {
  if (slug === useProjeto.getState().slugSalvo) reverNarrador(mudanca)
  await antesDoVideo(mudanca)
  // What was asked meanwhile may still have been answered for the channel before.
  consultas.invalidateQueries({ predicate: ({ queryKey }) => queryKey.includes(slug) })
}

/** Gives a channel this logo, and its next projects an opening that shows it: where it was off, nobody would see it. */
export async function darLogoAoCanal(channelId: string, arquivo: File): Promise<void> {
  await api('POST /api/channel-branding/<channelId>/marca-dagua/upload', { channelId, corpo: comArquivo(arquivo) })
  const corpo = { branding: { openingLogoEnabled: true } }
  await api('PATCH /api/canais-operacionais/<channelId>', { channelId, corpo })
}

/** Gives the open project another channel, or none. */
export async function mudarCanalProjeto(channelId: string | null): Promise<void> {
  trabalharComCanal(channelId)
  const { slugSalvo: slug } = useProjeto.getState()
  if (slug) await comOutroCanal(slug, guardarCanal(slug, channelId))
  else reverNarrador()
}

/** Gives a project its channel's settings as they are now. */
export const atualizarSnapshotCanal = (slug: string, channelId: string): Promise<void> =>
  comOutroCanal(slug, api('POST /api/projetos/<slug>/canal', { slug, corpo: { channelId, forcarNovoSnapshot: true } }))

/** What the page shows or will do by a channel's profile is read again. Projects keep the copy that they have. */
export function relerCanal(channelId: string): void {
  for (const nome of ['snapshot-canal', 'edicao', 'voz-do-projeto']) consultas.invalidateQueries({ queryKey: [nome] })
  if (!useProjeto.getState().slugSalvo && usePreferencias.getState().channelId === channelId) reverNarrador()
}

/** Makes a channel of the user's own out of one that has no profile. The project keeps the channel that it has. */
export async function criarPerfilDeCanalLegado(legadoId: string, nome: string): Promise<void> {
  const id = `${legadoId}-canal`
  const pergunta = {
    titulo: 'Criar perfil de canal',
    mensagem: `Criar um novo perfil de canal a partir de "${nome}"? Isso cria uma identidade nova e independente — o canal legado "${nome}" e os projetos que já usam ele continuam exatamente como estão.`,
    confirmar: 'Criar perfil',
  }
  if (!obterCanal(id)) {
    if (!(await perguntar(pergunta))) return
    try {
      criarCanalCustom({ id, name: nome })
    } catch (erro) {
      return mostrarErro(textoDoErro(erro))
    }
  }
  abrirSobreposicao('meus-canais')
}

interface DiferencaCampoSnapshot {
  rotulo: string
  antes: string
  depois: string
}

const ROTULOS_ARQUIVOS = { imagem: "Imagem da marca-d'água e da logo", som: 'Som de teclado' }

function formatarValor(valor: unknown): string {
  if (valor === null || valor === undefined || valor === '') return '(nenhum)'
  if (typeof valor === 'boolean') return valor ? 'sim' : 'não'
  return String(valor)
}

const lerCampo = (perfil: PerfilOperacionalCanal, caminho: string): unknown =>
  caminho.split('.').reduce<unknown>((objeto, nome) => (objeto as Record<string, unknown> | undefined)?.[nome], perfil)

/** What a project's frozen copy of its channel no longer shares with the channel. */
export async function diferencasSnapshotCanal(slug: string, channelId: string): Promise<DiferencaCampoSnapshot[]> {
  const [{ snapshotProfile: congelado, arquivosMudados }, { perfil: atual }] = await Promise.all([
    api('GET /api/projetos/<slug>/canal', { slug }),
    api('GET /api/canais-operacionais/<channelId>', { channelId }),
  ])
  if (!congelado || !atual) return []
  const arquivos = arquivosMudados.map(({ qual, antes, depois }) => ({
    rotulo: ROTULOS_ARQUIVOS[qual],
    antes: antes ? 'arquivo anterior' : formatarValor(null),
    depois: depois ? 'arquivo novo' : formatarValor(null),
  }))
  const campos = Object.entries(ROTULOS_CAMPOS_SNAPSHOT).flatMap(([caminho, rotulo]) => {
    const [antes, depois] = [lerCampo(congelado, caminho), lerCampo(atual, caminho)]
    if (JSON.stringify(antes) === JSON.stringify(depois)) return []
    return [{ rotulo, antes: formatarValor(antes), depois: formatarValor(depois) }]
  })
  return [...campos, ...arquivos]
}
