import type { ResumoAnimacoesLocais } from '@/comum/animacao'
import { consultaAnimacoesLocais, guardarAnimacoes, recarregarAnimacoes } from '@/pagina/api/animacao'
import { api, ErroApi, textoDoErro } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { recarregarManifesto } from '@/pagina/api/imagens'
import { terminaNaExportacao } from '@/pagina/estado/derivados'
import { mudarProjeto, useProjeto } from '@/pagina/estado/projeto'
import { mostrarErro, mostrarSucesso } from '@/pagina/estado/tela'
import { executarTarefa } from './executar-tarefa'
import { porNasPalavras } from './tempos-ouvidos'

/** Which clips lie on the disk by now; null when that can't be told. */
export const lerAnimacoes = (slug: string): Promise<ResumoAnimacoesLocais | null> =>
  consultas.fetchQuery(consultaAnimacoesLocais(slug)).catch(() => null)

/** The button beside the message that speaks of it. */
const CONTINUAR = 'Continuar animações locais'

function contarPendentes(resumo: ResumoAnimacoesLocais | null, cenasQueFalharam: number): string {
  const pendentes = resumo?.pendentes ?? cenasQueFalharam
  const faltam =
    pendentes === 1
      ? '1 animação ainda precisa ser concluída.'
      : `${pendentes} animações ainda precisam ser concluídas.`
  const motivo = resumo?.cenas.find(({ erro }) => erro)?.erro
  const texto = `${faltam} Clique em “${CONTINUAR}” para retomar sem perder o que já ficou pronto.`
  return motivo ? `${texto}\n${motivo}` : texto
}

/**
 * Has the server animate the scenes that lack clips, one after the other, then opens the editing. It can be cancelled,
 * or the page closed: what is finished stays, and the next run makes the rest. Gives true when nothing was missing.
 */
export async function animarCenasLocais(): Promise<boolean> {
  const { slugSalvo: slug } = useProjeto.getState()
  if (!slug) return false
  const nadaFaltava = await executarTarefa(
    {
      tipo: 'animacao',
      aoCancelar: () => {
        recarregarAnimacoes(slug)
        mostrarSucesso('Animação interrompida. O que já ficou pronto está guardado.')
      },
      aoFalhar: (erro) => mostrarErro(textoDoErro(erro, 'Não foi possível continuar para a edição. Tente novamente.')),
    },
    async ({ sinal, relatar, aplicar }) => {
      await porNasPalavras(slug)
      let resumo = await lerAnimacoes(slug)
      if (!resumo) throw new Error('Não foi possível verificar as animações salvas.')
      const semFilme = terminaNaExportacao(useProjeto.getState())
      const abrirEdicao = () =>
        aplicar(() => mudarProjeto({ etapaSolicitada: semFilme ? 3 : 4, avisoAnimacaoPendente: false }))
      if (resumo.completo) return abrirEdicao()

      let falharam = 0
      for (const { numeroCena, pendentes } of resumo.cenas) {
        if (!pendentes) continue
        const { concluidas, total, cenas } = resumo
        relatar(`Animando cena ${numeroCena} de ${cenas.length}`, (100 * concluidas) / total)
        try {
          const corpo = { numeroCena }
          resumo = (await api('POST /api/projetos/<slug>/animacoes-locais', { slug, corpo, sinal })).resumo
          guardarAnimacoes(slug, resumo)
        } catch (erro) {
          sinal.throwIfAborted()
          if (erro instanceof ErroApi && erro.status === 409) throw erro // another window animates this project
          falharam++
        }
      }

      const final = await lerAnimacoes(slug)
      if (final?.completo) {
        const agora = semFilme ? 'exportar as cenas' : 'revisar a edição e gerar o vídeo final'
        if (abrirEdicao()) mostrarSucesso(`Animações locais prontas. Agora você pode ${agora}. ✅`)
      } else {
        recarregarManifesto(slug) // a scene also fails when its picture has gone from the disk
        aplicar(() => {
          mudarProjeto({ avisoAnimacaoPendente: true })
          mostrarErro(contarPendentes(final, falharam), { rotulo: CONTINUAR, fazer: animarCenasLocais })
        })
      }
      return false
    },
  )
  return nadaFaltava ?? false
}
