import { retomarEpisodioBRV } from '@/pagina/acoes/monologo/episodio'
import { api, SEM_CONEXAO, textoDoErro } from '@/pagina/api/cliente'
import { carregarItensFila } from '@/pagina/api/fila'
import { mudarFila, useFila } from '@/pagina/estado/fila'
import { irParaArea, mostrarErro } from '@/pagina/estado/tela'

/** Adds what the form says. Only the theme leaves the form: the next one is often wanted in the same way. */
export async function adicionarEpisodioFila(): Promise<void> {
  const { adicionando, minutos: duracaoMinutos, genero, tom, modo, ...digitado } = useFila.getState()
  const tema = digitado.tema.trim()
  if (!tema || adicionando) return
  mudarFila({ adicionando: true })
  try {
    const canal = digitado.canal.trim() || undefined
    const corpo = { tema, duracaoMinutos, genero, tom, modo, canal, autoApprove: true }
    await api('POST /api/fila', { corpo })
    if (useFila.getState().tema === digitado.tema) mudarFila({ tema: '' }) // else the next one is being typed
    await carregarItensFila()
  } catch (erro) {
    mostrarErro(textoDoErro(erro, 'Erro ao adicionar à fila.', SEM_CONEXAO))
  } finally {
    mudarFila({ adicionando: false })
  }
}

const depoisRecarregar = (pedido: Promise<unknown>) =>
  pedido.then(carregarItensFila).catch((erro) => mostrarErro(textoDoErro(erro)))

/** Shows what has become of an entry where its film can be watched and its pictures be changed. */
export function abrirItemFila(slug: string): Promise<void> {
  irParaArea('bravelo')
  return retomarEpisodioBRV(slug)
}

export const retomarItemFila = (id: string) => depoisRecarregar(api('POST /api/fila/<id>', { id }))

export const removerItemFila = (id: string) => depoisRecarregar(api('DELETE /api/fila/<id>', { id }))
