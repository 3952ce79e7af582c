import type { ResumoProjeto } from '@/comum/projeto'
import type { Preferencias } from './preferencias'

/** The saved projects of the channel that is worked with; without one, those of the same kind that have none either. */
export const projetosDoCanal = (
  projetos: ResumoProjeto[],
  { channelId, tipoConteudo }: Pick<Preferencias, 'channelId' | 'tipoConteudo'>,
): ResumoProjeto[] =>
  projetos.filter((projeto) =>
    channelId
      ? projeto.channelId === channelId
      : !projeto.channelId && (projeto.tipoConteudo ?? 'documentario') === tipoConteudo,
  )
