import type { Episodio } from '@/comum/episodio'
import { useImagens } from '@/pagina/estado/imagens'
import { mudarPreferencias, type TipoDocumentario } from '@/pagina/estado/preferencias'
import { temEdicaoPorSalvar, useProjeto } from '@/pagina/estado/projeto'
import { limparMensagens, mostrarSucesso, recusar } from '@/pagina/estado/tela'
import { guardarMantidas } from './imagens/imagem-na-pagina'
import { salvar } from './salvar'

/** Stores the pictures that could not be stored before, and says how many. One that fails again waits for the next save. */
async function guardarImagens(slug: string): Promise<number> {
  const esperando = Object.keys(useImagens.getState().naoGuardadas).length
  const falhas = await guardarMantidas(slug).catch(() => null)
  return falhas ? esperando - falhas.length : 0
}

/** The user saves the open project, under another name when one is given. Tells whether it was saved. */
export async function salvarProjetoAtual(novoNome?: string): Promise<boolean> {
  const nome = (novoNome ?? useProjeto.getState().nomeProjeto).trim()
  if (!nome) return recusar('Dê um nome ao projeto antes de salvar.')
  limparMensagens()
  const slug = await salvar({ nome })
  if (!slug) return false
  const imagens = await guardarImagens(slug)
  mostrarSucesso(`Projeto "${nome}" salvo!${imagens ? ` ${imagens} imagens salvas.` : ''} ✅`)
  return true
}

/**
 * Gives the open project's slug once the disk holds it, with the script that shows here; saved under the next free "Novo
 * Projeto" if it has no name.
 */
export const garantirProjetoSalvo = (): Promise<string | undefined> => salvar({ roteiroVisto: true })

/** Stores what was typed into the script of a saved project. False: it could not be stored. */
export const guardarEdicao = async (): Promise<boolean> =>
  !useProjeto.getState().slugSalvo || (await salvar()) !== undefined

/** Makes the open project one of this type. */
export async function escolherTipoConteudo(tipoConteudo: TipoDocumentario): Promise<void> {
  mudarPreferencias({ tipoConteudo })
  if (useProjeto.getState().slugSalvo) await salvar({ tipoConteudo })
}

/** Changes the latest episode and stores it. False: it could not be stored, and the page shows it as it was. */
export const alterarEpisodio = async (episodio: (atual: Episodio) => Episodio): Promise<boolean> =>
  useProjeto.getState().episodio !== null && (await salvar({ episodio })) !== undefined

const ESPERA_MS = 1000
let espera: ReturnType<typeof setTimeout> | undefined

// A saved project keeps itself, a moment after the last key.
useProjeto.subscribe((projeto, { roteiro, roteiroSalvo }) => {
  if (projeto.roteiro === roteiro && projeto.roteiroSalvo === roteiroSalvo) return
  if (!temEdicaoPorSalvar(projeto)) return
  clearTimeout(espera)
  espera = setTimeout(guardarEdicao, ESPERA_MS)
})
