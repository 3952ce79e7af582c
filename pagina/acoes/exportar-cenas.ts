import { escolherCenasParaHibrido, type ModoAnimacao } from '@/comum/animacao'
import type { Episodio } from '@/comum/episodio'
import { recarregarAnimacoes } from '@/pagina/api/animacao'
import { api, textoDoErro } from '@/pagina/api/cliente'
import { useImagens } from '@/pagina/estado/imagens'
import { mudarProjeto, nomearSeFechado, useProjeto } from '@/pagina/estado/projeto'
import { mostrarErro, mostrarSucesso } from '@/pagina/estado/tela'
import { executarTarefa, type Relatar } from './executar-tarefa'
import { guardarMantidas } from './imagens/imagem-na-pagina'
import { modoAnimacaoDe } from './modo-animacao'
import { garantirProjetoSalvo } from './projeto'

/** Which scenes Agnes films, by their position. */
function filmadasPelaAgnes(modo: ModoAnimacao, total: number): Set<number> {
  if (modo === 'hybrid') return escolherCenasParaHibrido(total)
  return new Set(modo === 'agnes' ? Array(total).keys() : [])
}

/** How many clips Agnes could not make; unknown counts as none. */
const contarFalhas = (slug: string): Promise<number> =>
  api('GET /api/projetos/<slug>/agnes-jobs', { slug }).then(
    ({ resumo }) => resumo.falharam,
    () => 0,
  )

/** Has the clips of every scene made, and gives how many Agnes could not make. */
async function exportar(slug: string, episodio: Episodio, animado: boolean, relatar: Relatar): Promise<number> {
  const { cenas } = episodio
  const filmadas = filmadasPelaAgnes(animado ? await modoAnimacaoDe(slug) : 'ffmpeg', cenas.length)
  const daqui = cenas.flatMap(({ numero }, i) => (filmadas.has(i) ? [] : numero))
  for (const [i, { numero: numeroCena }] of cenas.entries()) {
    const naAgnes = filmadas.has(i)
    const percentual = Math.round((i / cenas.length) * 100)
    const andamento = `${animado ? 'Animando' : 'Convertendo'} cena ${numeroCena} de ${cenas.length} — ${percentual}%`
    relatar(`${andamento} (${naAgnes ? 'Agnes AI' : 'FFmpeg local'})`, percentual)
    const motor = naAgnes
      ? { motorAnimacao: 'agnes' as const }
      : { motorAnimacao: 'kenburns' as const, proximas: daqui.slice(daqui.indexOf(numeroCena) + 1) }
    const corpo = { episodio, numeroCena, animado, slugAtual: slug, reaproveitar: true, ...motor }
    await api('POST /api/exportar/cena', { corpo })
  }
  return filmadas.size ? contarFalhas(slug) : 0
}

/**
 * Makes of each scene the clips that another editor needs, moving or still, with subtitles and a list of them. What a
 * film was made of stays as it is, and the next export goes on where one has failed.
 */
export async function exportarCenaACena(animado: boolean): Promise<void> {
  const nomear = nomearSeFechado()
  const slug = await garantirProjetoSalvo()
  const { episodio, slugSalvo } = useProjeto.getState()
  if (!episodio || !slug || slug !== slugSalvo) return
  await executarTarefa(
    {
      tipo: 'exportacao',
      cancelar: false,
      aoFalhar: (erro) => mostrarErro(nomear(textoDoErro(erro, 'Erro ao exportar.'))),
    },
    async ({ relatar, aplicar }) => {
      mudarProjeto({ pastaFinal: '' })
      const porGuardar = Object.keys(useImagens.getState().naoGuardadas).length
      if (porGuardar) {
        relatar(`Salvando ${porGuardar} imagens geradas...`)
        await guardarMantidas(slug).catch(() => {}) // a picture that is missing is told by its scene
      }
      const falhas = await exportar(slug, episodio, animado, relatar)
      relatar('Finalizando legenda e manifesto...', 99)
      const { pasta } = await api('POST /api/exportar/finalizar', { corpo: { episodio, slug } })
      aplicar(() => mudarProjeto({ pastaFinal: pasta }))
      mostrarSucesso(
        nomear(
          falhas
            ? `Pronto! O vídeo foi concluído. A Agnes não respondeu em ${falhas} cena(s), então a Lumora usou a animação local FFmpeg com segurança. ✅`
            : 'Pronto! Clipes, imagens e legenda gerados. ✅',
        ),
      )
    },
  )
  recarregarAnimacoes(slug)
}
