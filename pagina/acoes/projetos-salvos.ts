import { api, textoDoErro } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { consultaProjetos, recarregarProjetos } from '@/pagina/api/projetos'
import { mudarProjeto, useProjeto } from '@/pagina/estado/projeto'
import { mostrarErro, mostrarSucesso, perguntar } from '@/pagina/estado/tela'
import { fecharProjeto } from './abrir-projeto'

// What can be done with any project in the list, the open one included.

export async function renomearProjetoSalvo(slug: string, nome: string): Promise<void> {
  try {
    await api('PATCH /api/projetos/<slug>', { slug, corpo: { nome } })
    if (slug === useProjeto.getState().slugSalvo) mudarProjeto({ nomeProjeto: nome, nomeSalvo: nome })
  } catch (erro) {
    mostrarErro(textoDoErro(erro, 'Erro ao renomear.'))
  }
  await recarregarProjetos()
}

/** Makes a copy of a saved project and gives its slug. */
export async function duplicarProjeto(slug: string): Promise<string> {
  const copia = await api('POST /api/projetos/<slug>/duplicar', { slug })
  recarregarProjetos()
  return copia.slug
}

export async function confirmarExclusaoProjeto(slug: string, nome: string): Promise<void> {
  const titulo = `Excluir o projeto "${nome}"?`
  const conhecidos = consultas.getQueryData(consultaProjetos.queryKey) ?? []
  const temXara = conhecidos.some((projeto) => projeto.nome === nome && projeto.slug !== slug)
  const pasta = temXara ? `\nPasta: ${slug}` : ''
  const mensagem = `O roteiro, a narração, as imagens e os vídeos deste projeto serão apagados do disco.${pasta}`
  if (!(await perguntar({ titulo, mensagem, confirmar: 'Excluir', perigo: true }))) return
  await api('DELETE /api/projetos/<slug>', { slug }).catch(() => {})
  // The server answers in any case: only the list tells whether the project is gone.
  await recarregarProjetos()
  const projetos = await consultas.fetchQuery({ ...consultaProjetos, staleTime: 0 }).catch(() => null)
  if (!projetos || projetos.some((projeto) => projeto.slug === slug)) mostrarErro('Erro ao excluir.')
  else {
    if (slug === useProjeto.getState().slugSalvo) fecharProjeto()
    mostrarSucesso(`Projeto "${nome}" excluído.`)
  }
}
