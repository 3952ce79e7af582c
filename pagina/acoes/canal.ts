import { ROTULOS_CAMPOS_SNAPSHOT } from '@/comum/canais/campos-snapshot'
import type { PerfilOperacionalCanal } from '@/comum/canais/perfil-operacional'
import { api, comArquivo, textoDoErro } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { antesDoVideo } from '@/pagina/api/salvar-config'
import { definirCanalAtivo } from '@/pagina/estado/canais'
import { mudarPreferencias } from '@/pagina/estado/preferencias'
import { useProjeto } from '@/pagina/estado/projeto'
import { mostrarErro } from '@/pagina/estado/tela'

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
  if (!slug) return
  await antesDoVideo(guardarCanal(slug, channelId))
  // What was asked meanwhile may still have been answered for the channel before.
  consultas.invalidateQueries({ predicate: ({ queryKey }) => queryKey.includes(slug) })
}

interface DiferencaCampoSnapshot {
  rotulo: string
  antes: string
  depois: string
}

function formatarValor(valor: unknown): string {
  if (valor === null || valor === undefined || valor === '') return '(nenhum)'
  if (typeof valor === 'boolean') return valor ? 'sim' : 'não'
  return String(valor)
}

const lerCampo = (perfil: PerfilOperacionalCanal, caminho: string): unknown =>
  caminho.split('.').reduce<unknown>((objeto, nome) => (objeto as Record<string, unknown> | undefined)?.[nome], perfil)

/** What a project's frozen copy of its channel no longer shares with the channel. */
export async function diferencasSnapshotCanal(slug: string, channelId: string): Promise<DiferencaCampoSnapshot[]> {
  const [{ snapshotProfile: congelado }, { perfil: atual }] = await Promise.all([
    api('GET /api/projetos/<slug>/canal', { slug }),
    api('GET /api/canais-operacionais/<channelId>', { channelId }),
  ])
  if (!congelado || !atual) return []
  return Object.entries(ROTULOS_CAMPOS_SNAPSHOT).flatMap(([caminho, rotulo]) => {
    const [antes, depois] = [lerCampo(congelado, caminho), lerCampo(atual, caminho)]
    if (JSON.stringify(antes) === JSON.stringify(depois)) return []
    return [{ rotulo, antes: formatarValor(antes), depois: formatarValor(depois) }]
  })
}
