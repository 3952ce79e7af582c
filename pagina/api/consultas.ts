import { QueryClient } from '@tanstack/react-query'

/** What the page knows of the server's data. Actions outside of components refresh it here. */
export const consultas = new QueryClient({
  defaultOptions: { queries: { retry: false, refetchOnWindowFocus: false, refetchIntervalInBackground: true } },
})
