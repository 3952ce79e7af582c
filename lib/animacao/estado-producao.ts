import path from 'node:path'
import { type EstadoProducao, lerModoAnimacao, type MotorDaCena, normalizarModoAnimacao } from '@/comum/animacao'
import { ErroApp } from '@/lib/base/erro-app'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'

const PADRAO: EstadoProducao = {
  modoAnimacao: 'ffmpeg',
  contaAgnesTipo: 'gratuito',
  historico: {},
  motorPorCena: {},
}

/** `pasta` stands for the project's folder where an episode has one of its own. */
const arquivoDoEstado = (slug: string, pasta = pastaProjeto(slug)) => path.join(pasta, 'agnes', 'producao-estado.json')

function completar(guardado: Partial<EstadoProducao>): EstadoProducao {
  const estado = { ...structuredClone(PADRAO), ...guardado }
  return { ...estado, modoAnimacao: normalizarModoAnimacao(estado.modoAnimacao) }
}

const alterar = (slug: string, pasta: string | undefined, fn: (estado: EstadoProducao) => EstadoProducao) =>
  atualizarJson<Partial<EstadoProducao>, EstadoProducao>(arquivoDoEstado(slug, pasta), {}, (guardado) =>
    fn(completar(guardado)),
  )

export const carregarEstadoProducao = async (slug: string, pasta?: string): Promise<EstadoProducao> =>
  completar(await lerJsonSeguro<Partial<EstadoProducao>>(arquivoDoEstado(slug, pasta), {}))

export const salvarEstadoProducao = (
  slug: string,
  mudanca: Partial<EstadoProducao>,
  pasta?: string,
): Promise<EstadoProducao> => alterar(slug, pasta, (estado) => ({ ...estado, ...mudanca }))

/** Remembers which engine made a scene's clip. */
export async function registrarMotorDaCena(
  slug: string,
  cenaId: string,
  motor: MotorDaCena,
  pasta?: string,
): Promise<void> {
  await alterar(slug, pasta, (estado) => ({
    ...estado,
    motorPorCena: { ...estado.motorPorCena, [cenaId]: motor },
  }))
}

export async function escolherModoAnimacao(slug: string, escolha: unknown): Promise<EstadoProducao> {
  const modoAnimacao = lerModoAnimacao(escolha)
  if (!modoAnimacao) throw new ErroApp(400, 'Escolha FFmpeg, Agnes ou híbrido.')
  return salvarEstadoProducao(slug, { modoAnimacao })
}
