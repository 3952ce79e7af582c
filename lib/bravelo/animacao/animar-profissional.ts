/*
 * Makes an episode's film by the professional edit. Agnes' clips, where any are wanted, are
 * produced first and handed by scene index to the adapter, whose project is then planned and
 * rendered to `export/video_final.mp4`. A scene she fails to deliver is merely absent from the
 * map, whereas a failed render ends the whole run with an error.
 */
import { readdir } from 'node:fs/promises'
import path from 'node:path'
import type { EdicaoProfissional, PedidoAnimacaoBRV } from '@/comum/bravelo-animacao'
import { mensagemDe } from '@/lib/base/erro-app'
import { caminhoTemporario } from '@/lib/base/pastas'
import { animarClipeCena } from '@/lib/exportar/animar-clipe'
import { adaptarBraveloParaCanonical, type ClipePreProduzido } from '../edicao/adaptador'
import { construirPlanoEdicao } from '../edicao/plano'
import { renderizarEdicaoProfissional } from '../edicao/render'
import type { Relatar } from './animar'
import { pedidoAgnes } from './clipes'
import { registrarConsumoAgnesBRV } from './consumo-agnes'
import { contarClipes } from './exportar-clipes'
import { guardarFilmeAnterior } from './filmes-anteriores'
import type { MaterialDaAnimacao } from './preparar-animacao'

/** The scenes that Agnes films, one after the other. What she does not deliver is animated here with the rest. */
async function produzirClipesAgnesBRV(
  { slug, pasta, cenas, motores }: MaterialDaAnimacao,
  dizer: (mensagem: string) => void,
): Promise<Map<number, ClipePreProduzido>> {
  const clipes = new Map<number, ClipePreProduzido>()
  for (const [i, cena] of cenas.entries()) {
    if (motores[i] !== 'agnes') continue
    dizer(`Animando cena ${i + 1}/${cenas.length} com Agnes Video...`)
    const pedido = pedidoAgnes(slug, pasta, cena, i)
    try {
      // Without the local fallback a failure lands in the `catch`, and only a call that returns
      // puts its clip into the map.
      await animarClipeCena('agnes', pedido, { fallbackLocal: false })
      clipes.set(i, { clipPath: pedido.saida, duracaoSeg: cena.duracao })
    } catch (erro) {
      console.warn(`[BRV-video][animar] Agnes não entregou a cena ${i + 1}: ${mensagemDe(erro)}`)
    }
  }
  return clipes
}

/** The professional edit. When it fails the other one is not made in its place: the user is told and decides. */
export async function animarProfissional(
  material: MaterialDaAnimacao,
  { legendas }: PedidoAnimacaoBRV,
  relatar: Relatar,
): Promise<EdicaoProfissional> {
  const { slug, pasta, cenas, comAgnes } = material
  relatar(5, 'Preparando edição profissional (SCRIPT EDIT 1)...')
  if (comAgnes) relatar(10, 'Produzindo clipes Agnes Video...')
  // Her seconds are recorded even if this stops halfway. Without Agnes there is no map at all.
  const clipes = comAgnes
    ? await produzirClipesAgnesBRV(material, (mensagem) => relatar(10, mensagem)).finally(() =>
        registrarConsumoAgnesBRV(material),
      )
    : undefined

  const duracoes = cenas.map(({ duracao }) => duracao)
  const { project, avisos } = await adaptarBraveloParaCanonical(slug, clipes, duracoes)
  // Only an explicit false switches captions off; undefined leaves what the adapter has set. This
  // must precede `construirPlanoEdicao`, which reads the project in the call below.
  if (legendas === false) project.captions.ativado = false
  const pastaClipes = path.join(pasta, 'export')
  const destino = path.join(pastaClipes, 'video_final.mp4')
  let percentual = 20
  const feito = await renderizarEdicaoProfissional(project, construirPlanoEdicao(project), {
    destino,
    dirTemp: caminhoTemporario(path.join(pasta, '_script_edit_1_tmp')),
    // Passed on as a callback, so that a render which fails before calling it leaves the earlier
    // film where it was.
    antesDeTrocar: () => guardarFilmeAnterior(pasta, destino),
    // The renderer reports words but no figures, so each message moves the bar by 15: 20, 35, 50,
    // 65, 80, then 95 for all that follow.
    onStatus: (mensagem) => {
      relatar(percentual, mensagem)
      percentual = Math.min(95, percentual + 15)
    },
  })
  // The renderer returns its failure as a value. Throwing here keeps `executarAnimacaoBRV` from
  // writing the record of a finished film.
  if (!feito.ok) {
    throw new Error(
      `Falha na edição profissional (SCRIPT EDIT 1): ${feito.mensagemErro}. O exportador legado NÃO foi executado automaticamente (nunca há fallback silencioso). Desative "Edição profissional" nas configurações avançadas deste projeto pra usar o exportador legado manualmente.`,
    )
  }
  return {
    motorEdicao: 'script-edit-1',
    totalCenas: project.scenes.length,
    videoFinalPath: destino,
    avisos: [...avisos, ...feito.avisos],
    etapasAplicadas: feito.etapasAplicadas,
    pastaClipes,
    totalClipesExportados: contarClipes(await readdir(pastaClipes)),
    previewComTransicoesPath: destino,
  }
}
