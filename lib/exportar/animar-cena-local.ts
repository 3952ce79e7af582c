import type { ResumoAnimacoesLocais } from '@/comum/animacao'
import type { Episodio } from '@/comum/episodio'
import { inspecionarAnimacoesLocais, registrarEstadoCenaAnimacaoLocal } from '@/lib/animacao/clipes-locais'
import { ErroApp, mensagemDe } from '@/lib/base/erro-app'
import { tentarSonsDeNovo } from '@/lib/narracao/som-das-cenas'
import { comNumerosFixos } from '@/lib/storage/numeros-das-cenas'
import { exigirEpisodio } from '@/lib/storage/projetos'
import { tarefaDoProjeto } from '@/lib/storage/tarefas'
import { adiantar } from './adiantar'
import { exportarCena } from './cena'

export async function resumirAnimacoesLocais(slug: string): Promise<ResumoAnimacoesLocais> {
  tentarSonsDeNovo(slug)
  return inspecionarAnimacoesLocais(slug, await exigirEpisodio(slug))
}

const fazerOQueFalta = (slug: string, episodio: Episodio, numeroCena: number) =>
  exportarCena(slug, episodio, numeroCena, { animar: true, reaproveitar: true })

/** Those that follow a scene and lack clips. */
function pendentesDepoisDe(numeroCena: number, { cenas }: ResumoAnimacoesLocais): number[] {
  const posicao = cenas.findIndex((cena) => cena.numeroCena === numeroCena)
  return cenas.slice(posicao + 1).flatMap((cena) => (cena.pendentes > 0 ? cena.numeroCena : []))
}

interface CenaAnimada {
  ok: true
  ignorada: boolean
  resumo: ResumoAnimacoesLocais
}

async function animar(slug: string, episodio: Episodio, numero: number): Promise<CenaAnimada> {
  const pendentes = ({ cenas }: ResumoAnimacoesLocais) => cenas.find((cena) => cena.numeroCena === numero)?.pendentes
  const antes = await inspecionarAnimacoesLocais(slug, episodio)
  const fazendo = pendentes(antes) ? fazerOQueFalta(slug, episodio, numero) : null
  adiantar(slug, pendentesDepoisDe(numero, antes), (proxima) => fazerOQueFalta(slug, episodio, proxima))
  if (!fazendo) return { ok: true, ignorada: true, resumo: antes }

  try {
    await Promise.all([registrarEstadoCenaAnimacaoLocal(slug, numero, 'processando'), fazendo])
    const resumo = await inspecionarAnimacoesLocais(slug, episodio)
    if (pendentes(resumo) !== 0) throw new Error('A animação local não passou na validação final.')
    await registrarEstadoCenaAnimacaoLocal(slug, numero, 'concluida')
    return { ok: true, ignorada: false, resumo }
  } catch (erro) {
    const mensagem = mensagemDe(erro) || 'Falha ao animar esta cena.'
    // A full disk may refuse the record too; the reason is told all the same.
    await registrarEstadoCenaAnimacaoLocal(slug, numero, 'falhou', mensagem).catch(() => {})
    throw new ErroApp(500, mensagem, { cause: erro })
  }
}

async function animarSozinha(slug: string, numeroCena: unknown): Promise<CenaAnimada> {
  const episodio = await exigirEpisodio(slug)
  const numero = episodio.cenas.find((cena) => cena.numero === numeroCena)?.numero
  if (numero === undefined) throw new ErroApp(400, 'Cena inválida.')
  return tarefaDoProjeto<CenaAnimada>(slug, { tipo: 'animacao' }, numero, async ({ responder }) =>
    responder(await animar(slug, episodio, numero)),
  )
}

/**
 * Makes the clips that a scene lacks; the scene counts as done only when its files say so. A project animates one scene
 * at a time: whoever asks for the same one meanwhile, as after a reload, waits for it too.
 */
export const animarCenaLocal = (slug: string, numeroCena: unknown): Promise<CenaAnimada> =>
  comNumerosFixos(slug, () => animarSozinha(slug, numeroCena))
