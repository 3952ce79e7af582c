import type { ReferenciasCanal } from '@/comum/canais/perfil-operacional'
import { ErroApp } from '@/lib/base/erro-app'
import { removerMarcaDaguaCanal } from './marca-dagua'
import { contarReferenciasCanal, excluirPerfilOperacionalFisicamente } from './perfil-operacional'
import { removerSfxTecladoCanal } from './sfx-teclado'

/** Deletes a channel with its image and sound, unless a project still reads them from the channel itself. */
export async function excluirCanalComSeguranca(channelId: string): Promise<ReferenciasCanal> {
  const referencias = await contarReferenciasCanal(channelId)
  if (referencias.semSnapshot) {
    throw new ErroApp(
      409,
      `${referencias.semSnapshot} projeto(s) real(is) ainda dependem do perfil ao vivo deste canal — arquive em vez de excluir, ou aguarde esses projetos serem finalizados/removidos.`,
      { dados: { bloqueado: true, referencias } },
    )
  }
  await Promise.all([
    excluirPerfilOperacionalFisicamente(channelId),
    removerMarcaDaguaCanal(channelId),
    removerSfxTecladoCanal(channelId),
  ])
  return referencias
}
