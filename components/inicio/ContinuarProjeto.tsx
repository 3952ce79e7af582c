import { useQuery } from '@tanstack/react-query'
import { CartaoDeAcao } from '@/components/ui/CartaoDeAcao'
import { abrirProjeto } from '@/pagina/acoes/abrir-projeto'
import { continuarEpisodioBRV } from '@/pagina/acoes/monologo/episodio'
import { consultaHistoricoBRV } from '@/pagina/api/monologo'
import { consultaProjetos } from '@/pagina/api/projetos'

/** Leads back to the last project or, for whoever makes only monologues, to the last of these. */
export function ContinuarProjeto() {
  const { data: projetos } = useQuery(consultaProjetos)
  const projeto = projetos?.[0]
  const { data: historico } = useQuery({ ...consultaHistoricoBRV, enabled: projetos?.length === 0 })
  const episodio = historico?.find(({ tipo }) => tipo === 'video')
  const titulo = '📂 Continuar projeto'
  if (projeto) {
    return (
      <CartaoDeAcao titulo={titulo} onClick={() => abrirProjeto(projeto.slug)}>
        Retomar "{projeto.nome}" ou escolher outro abaixo.
      </CartaoDeAcao>
    )
  }
  return (
    <CartaoDeAcao titulo={titulo} disabled={!episodio} onClick={() => episodio && continuarEpisodioBRV(episodio.slug)}>
      {episodio ? `Retomar o episódio "${episodio.titulo}".` : 'Escolha um projeto para continuar'}
    </CartaoDeAcao>
  )
}
