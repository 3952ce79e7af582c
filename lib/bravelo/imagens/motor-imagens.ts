import type { EstadoMotorImagensBRV } from '@/comum/contratos/bravelo'
import type { RespostaMotorImagens } from '@/comum/contratos/imagens'
import {
  type ChavePlano,
  contarDistribuicaoEfetiva,
  itensPorStatus,
  type MotorDoPlano,
  resolverProviderEfetivo,
} from '@/comum/imagens/plano-motor'
import type { Registro } from '@/comum/registro'
import { ErroApp } from '@/lib/base/erro-app'
import { executarAcaoMotor } from '@/lib/imagens/acoes-motor'
import { validarCredenciaisMotorImagem } from '@/lib/imagens/credenciais'
import { carregarPlanoMotor } from '@/lib/imagens/plano-motor'
import { lerCenasGuardadas, lerEpisodioBRV } from '../episodio-guardado'
import { episodioPedido } from '../episodio-pedido'

/** The key of a scene's picture in an episode's plan is its index. */
async function chavesDoEpisodio(pasta: string): Promise<ChavePlano[]> {
  // Those that will get pictures: the list of pictures may still be that of an earlier narration.
  const { cenas } = await lerEpisodioBRV(pasta)
  const total = cenas?.length || (await lerCenasGuardadas(pasta)).length
  if (total) return Array.from({ length: total }, (_, i) => ({ chave: `${i}`, numero: i + 1, indiceTomada: 0 }))
  throw new ErroApp(
    409,
    'Nenhuma cena encontrada ainda — gere as cenas (Etapa 3) antes de planejar o motor de imagens.',
  )
}

/**
 * The engine that was agreed to for each of these scenes' pictures; undefined where no plan is confirmed. Where one has no
 * place in the plan, nobody knows who may be paid for it.
 */
export async function motoresCombinados(
  slug: string,
  pasta: string,
  indices: number[],
): Promise<MotorDoPlano[] | undefined> {
  const plano = await carregarPlanoMotor(slug, pasta)
  if (!plano?.config.confirmadoEm || !plano.itens.length) return undefined
  const itens = new Map(plano.itens.map((item) => [item.chave, item]))
  return indices.map((indice) => {
    const item = itens.get(`${indice}`)
    if (item) return resolverProviderEfetivo(item)
    throw new ErroApp(
      409,
      'As cenas mudaram depois que o motor de imagens foi confirmado. Escolha e confirme o motor outra vez.',
    )
  })
}

/** Which engine makes each picture of an episode, and what became of them. */
export async function lerMotorImagens(nome: string | null): Promise<EstadoMotorImagensBRV> {
  const { slug, pasta } = episodioPedido(nome)
  const [plano, credenciais, { length: totalCenas }] = await Promise.all([
    carregarPlanoMotor(slug, pasta),
    validarCredenciaisMotorImagem(),
    lerCenasGuardadas(pasta),
  ])
  return {
    ok: true,
    plano,
    credenciais,
    totalCenas,
    distribuicaoEfetiva: plano && contarDistribuicaoEfetiva(plano.itens),
    porStatus: plano && itensPorStatus(plano.itens),
  }
}

export async function mudarMotorImagens(campos: Registro): Promise<RespostaMotorImagens> {
  const { slug, pasta } = episodioPedido(campos.slug)
  return executarAcaoMotor({ slug, pasta, chaves: () => chavesDoEpisodio(pasta) }, campos)
}
