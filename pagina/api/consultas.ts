import { type FetchQueryOptions, QueryClient, type QueryKey, QueryObserver } from '@tanstack/react-query'

class Consultas extends QueryClient {
  /**
   * A request ends once nothing on the screen waits for it any more. An action that waits for the same answer is on no
   * screen: it is counted in here.
   */
  override fetchQuery<Lido, Erro = Error, Dados = Lido, Chave extends QueryKey = QueryKey, Pagina = never>(
    consulta: FetchQueryOptions<Lido, Erro, Dados, Chave, Pagina>,
  ): Promise<Dados> {
    const { queryKey, queryFn } = consulta
    const soltar = new QueryObserver(this, { queryKey, queryFn, enabled: false }).subscribe(() => {})
    return super.fetchQuery(consulta).finally(soltar)
  }
}

/** What the page knows of the server's data. Actions outside of components refresh it here. */
export const consultas = new Consultas({
  defaultOptions: {
    // The server is on this computer: without the internet it answers all the same.
    queries: {
      networkMode: 'always',
      retry: false,
      refetchOnWindowFocus: false,
      refetchIntervalInBackground: true,
    },
    mutations: { networkMode: 'always' },
  },
})

// A request that was under way when the page learned of a change may bring what was true before it: it is sent again.
consultas.getQueryCache().subscribe((evento) => {
  const mudada = evento.type === 'updated' && evento.action.type === 'success' && evento.action.manual
  if (!mudada || evento.query.state.fetchStatus === 'idle') return
  evento.query.fetch(undefined, { cancelRefetch: true }).catch(() => {})
})
