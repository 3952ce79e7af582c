import { api, textoDoErro } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { antigasEm, consultaManifesto, recarregarManifesto } from '@/pagina/api/imagens'
import { useProjeto } from '@/pagina/estado/projeto'
import { mostrarErro } from '@/pagina/estado/tela'

/** The user goes on with the old pictures that the page has counted: they stay. Tells whether that is stored. */
export async function manterAntigas(): Promise<boolean> {
  const { slugSalvo: slug } = useProjeto.getState()
  const manifesto = consultas.getQueryData(consultaManifesto(slug).queryKey)
  const chaves = antigasEm(manifesto?.imagens ?? {})
  if (!chaves.length) return true
  try {
    await api('POST /api/projetos/<slug>/imagens/motor', { slug, corpo: { action: 'manter', chaves } })
    await recarregarManifesto(slug)
    return true
  } catch (erro) {
    mostrarErro(textoDoErro(erro, 'Não foi possível manter as imagens antigas.'))
    return false
  }
}
