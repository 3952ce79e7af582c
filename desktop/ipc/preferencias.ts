import { mkdir } from 'node:fs/promises'
import { abrirPasta } from '../host/abrir'
import { obterPastaProjetosConfigurada, pastaProjetosEfetiva, salvarPastaProjetos } from '../preferencias-store'
import { responder } from './canais'
import { escolherPasta } from './seletores'

/** The projects folder, and the restart after which a new one holds. */
export function registrarIpcPreferencias(userDataDir: string, reiniciar: () => Promise<void>): void {
  responder('pastas', 'obterPastaProjetos', async () => {
    const configurada = await obterPastaProjetosConfigurada(userDataDir)
    return {
      pasta: configurada ?? (await pastaProjetosEfetiva(userDataDir)),
      configuradaPeloUsuario: configurada !== null,
    }
  })
  responder('pastas', 'escolherPastaProjetos', async () => {
    const escolha = await escolherPasta('Escolher pasta de projetos')
    if (!escolha.ok) return escolha
    try {
      await salvarPastaProjetos(userDataDir, escolha.pasta)
      return { ...escolha, reinicioNecessario: true }
    } catch (erro) {
      return { ok: false, erro: erro instanceof Error ? erro.message : String(erro) }
    }
  })
  responder('pastas', 'abrirPastaProjetos', async () => {
    const pasta = await pastaProjetosEfetiva(userDataDir)
    await mkdir(pasta, { recursive: true }).catch(() => {})
    const erro = await abrirPasta(pasta)
    return erro === undefined ? { ok: true } : { ok: false, erro }
  })
  responder('app', 'reiniciar', reiniciar)
}
