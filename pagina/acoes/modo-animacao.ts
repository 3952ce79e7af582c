import { useQuery } from '@tanstack/react-query'
import type { ModoAnimacao } from '@/comum/animacao'
import { consultaModoAnimacao } from '@/pagina/api/animacao'
import { api, textoDoErro } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { mudarPreferencias, usePreferencias } from '@/pagina/estado/preferencias'
import { useProjeto } from '@/pagina/estado/projeto'
import { mostrarErro } from '@/pagina/estado/tela'

// A saved project has its own mode; until then the user's last choice stands for it.

export function useModoAnimacao(): ModoAnimacao {
  const preferido = usePreferencias((preferencias) => preferencias.politicaAnimacao)
  const { data } = useQuery(consultaModoAnimacao(useProjeto((projeto) => projeto.slugSalvo)))
  return data ?? preferido
}

export const modoAnimacaoDe = (slug: string): Promise<ModoAnimacao> =>
  consultas.ensureQueryData(consultaModoAnimacao(slug)).catch(() => usePreferencias.getState().politicaAnimacao)

/** Shows a project's mode at once and stores it; then the page shows what is stored. */
export async function guardarModoAnimacao(slug: string, modoAnimacao: ModoAnimacao): Promise<void> {
  const consulta = consultaModoAnimacao(slug)
  consultas.setQueryData(consulta.queryKey, modoAnimacao)
  try {
    await api('PATCH /api/projetos/<slug>/agnes-producao', { slug, corpo: { modoAnimacao } })
  } catch (erro) {
    mostrarErro(textoDoErro(erro))
  }
  consultas.invalidateQueries(consulta) // it may have been read just before it was stored
}

export function escolherModoAnimacao(politicaAnimacao: ModoAnimacao): void {
  mudarPreferencias({ politicaAnimacao })
  const { slugSalvo } = useProjeto.getState()
  if (slugSalvo) guardarModoAnimacao(slugSalvo, politicaAnimacao)
}
