import { QueryClient } from '@tanstack/react-query'

/** What the page knows of the server's data. Actions outside of components refresh it here. */
export const consultas = new QueryClient({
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
