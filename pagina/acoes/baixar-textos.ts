import { api } from '@/pagina/api/cliente'
import { useProjeto } from '@/pagina/estado/projeto'

/** Hands the user a text as a file; it is made on the page and never sent. */
function baixarTexto(nome: string, texto: string): void {
  const endereco = URL.createObjectURL(new Blob([texto], { type: 'text/plain;charset=utf-8' }))
  Object.assign(document.createElement('a'), { href: endereco, download: nome }).click()
  URL.revokeObjectURL(endereco)
}

/** The project's name as part of a file's. */
function nomeDeArquivo(padrao: string): string {
  const { nomeProjeto, episodio } = useProjeto.getState()
  return (nomeProjeto || episodio?.titulo || padrao).replace(/[^a-z0-9]+/gi, '-')
}

export const baixarLegenda = (): void =>
  baixarTexto(`${nomeDeArquivo('legenda')}.srt`, useProjeto.getState().episodio?.srt ?? '')

/** The words that are spoken, scene by scene; a copy goes to the user's folder of scripts. */
export function baixarTextoNarracao(): void {
  const { episodio } = useProjeto.getState()
  if (!episodio) return
  const nome = nomeDeArquivo('roteiro')
  const texto = episodio.cenas.map(({ narracao }) => narracao).join('\n\n')
  baixarTexto(`${nome}.txt`, texto)
  api('POST /api/salvar-roteiro', { corpo: { nome, titulo: episodio.titulo, texto } }).catch(() => {})
}
