import { readdir } from 'node:fs/promises'
import path from 'node:path'
import { type MetaEpisodioBRV, textoNarracao } from '@/comum/bravelo'
import type { EstadoRetomadaBRV, FaseBRV } from '@/comum/contratos/bravelo'
import { ErroApp } from '@/lib/base/erro-app'
import { tarefasDe } from '@/lib/storage/tarefas'
import { contarClipes } from './animacao/exportar-clipes'
import { lerEpisodioBRV, lerEscrita } from './episodio-guardado'
import { episodioPedido } from './episodio-pedido'
import { comoIlustrada } from './imagens/cena-ilustrada'
import { falaInterrompida } from './narracao/narracao-premium'

/** The finished film, the best one first. */
const FILMES = ['video_final.mp4', 'video_final_com_trilha.mp4', 'preview_com_transicoes.mp4']

async function lerResultado(
  slug: string,
  pasta: string,
  meta: MetaEpisodioBRV,
  desatualizado: boolean,
): Promise<EstadoRetomadaBRV['resultado']> {
  const pastaClipes = path.join(pasta, 'export')
  const nomes: string[] = await readdir(pastaClipes).catch(() => [])
  const filme = FILMES.find((nome) => nomes.includes(nome))
  return {
    slug,
    papel_identificado: meta.papel_identificado,
    totalCenas: meta.total_cenas,
    audioDurationMs: meta.duracao_real_segundos * 1000,
    pastaClipes,
    totalClipesExportados: contarClipes(nomes),
    previewComTransicoesPath: filme ? path.join(pastaClipes, filme) : null,
    motorAnimacao: meta.motorAnimacao,
    desatualizado,
  }
}

/** What runs for an episode, and how the last work of each kind failed, also where the server has been restarted since. */
async function lerTarefas(pasta: string, narrado: boolean) {
  const tarefas = tarefasDe({ pasta })
  if (narrado || tarefas.some(({ tipo }) => tipo === 'narracao')) return tarefas
  const falta = await falaInterrompida(pasta)
  return falta ? [...tarefas, falta] : tarefas
}

/** An episode as it lies on disk, and how far it has come. */
export async function retomarEpisodioBRV(nome: string): Promise<EstadoRetomadaBRV> {
  const { slug, pasta } = episodioPedido(nome)
  const { roteiro, personagem, audio, cenas, imagens, meta, filmeAntigo } = await lerEpisodioBRV(pasta)
  if (!roteiro) throw new ErroApp(404, 'Projeto não encontrado (script.json ausente).')
  const ilustradas = (imagens ?? []).flatMap((imagem, i) => (imagem ? [comoIlustrada(slug, imagem, i)] : []))
  const fases: [FaseBRV, boolean][] = [
    ['roteiro', true],
    ['personagem_aprovado', personagem !== null],
    ['audio', audio !== null],
    ['cenas', cenas !== null],
    ['imagens', ilustradas.length > 0],
    ['animado', meta !== null],
  ]
  return {
    ok: true,
    slug,
    fase: fases.findLast(([, chegou]) => chegou)?.[0] ?? 'roteiro',
    pedido: {
      titulo: roteiro.titulo_episodio,
      minutos: roteiro.duracao_estimada_min,
      genero: roteiro.genero,
      tom: (await lerEscrita(pasta, roteiro)).tom,
    },
    episodio: { papel_identificado: roteiro.papel_identificado, estagios: roteiro.estagios },
    roteiroCompleto: audio?.roteiroCompleto ?? textoNarracao(roteiro),
    audioDurationMs: audio?.durationMs ?? null,
    totalCenas: cenas?.length ?? null,
    totalImagens: ilustradas.length || null,
    cenas: ilustradas.length ? ilustradas : null,
    resultado: meta && (await lerResultado(slug, pasta, meta, filmeAntigo)),
    tarefas: await lerTarefas(pasta, audio !== null),
  }
}
