import { skipToken, useQuery } from '@tanstack/react-query'
import type { ModoAnimacaoBRV, PlanoAnimacaoBRV } from '@/comum/bravelo-animacao'
import { IMAGE_MODELS } from '@/comum/imagens/modelos'
import { MOTORES_IMAGEM } from '@/comum/imagens/motores'
import { precoTogether } from '@/comum/imagens/oferta'
import type { PlanoMotorImagens } from '@/comum/imagens/plano-motor'
import { consultaModelosPreferidos } from '@/pagina/api/imagens'
import { consultaMotorAnimacaoBRV, consultaMotorImagensBRV } from '@/pagina/api/monologo'
import { useMonologo } from './monologo'
import {
  itemDoPlano,
  type MotorEscolhido,
  motorDaImagem,
  motorEscolhido,
  orcarImagens,
  planoConfirmado,
} from './motor-imagens'

/** Whether the user has agreed to these very engines, and for every scene that there is by now. */
export const imagensCombinadas = (
  plano: PlanoMotorImagens | null,
  escolhido: MotorEscolhido,
  totalCenas: number | null,
): boolean => planoConfirmado(plano, escolhido) && (plano?.itens.length ?? 0) >= (totalCenas ?? 0)

/** The engines that are picked for the episode's pictures. */
export function useMotorImagensBRV() {
  const slug = useMonologo((monologo) => monologo.slug)
  const totalCenas = useMonologo((monologo) => monologo.totalCenas)
  const { escolhido: daPagina, trocando, erro } = useMonologo((monologo) => monologo.motorImagens)
  const consulta = consultaMotorImagensBRV(slug ?? '')
  const { data } = useQuery({ ...consulta, ...(!slug && { queryFn: skipToken }) })
  const plano = data?.plano ?? null
  const escolhido = motorEscolhido(plano, daPagina)
  const confirmado = imagensCombinadas(plano, escolhido, totalCenas)
  return { plano, credenciais: data?.credenciais, escolhido, confirmado, trocando, erro }
}

const QUEM_DESENHA: Record<string, string> = {
  agnes: 'com a Agnes',
  openrouter: 'no OpenRouter',
  together: 'no Together.ai',
}

/** By whom the episode's pictures were drawn, to go on with a sentence; empty while that is not known. */
export function useQuemDesenhouBRV(): string {
  const imagens = useMonologo((monologo) => monologo.imagens)
  const { plano, credenciais } = useMotorImagensBRV()
  if (!credenciais) return ''
  const motores = imagens?.map(({ indice }) => itemDoPlano(plano, `${indice}`)?.providerExecutado ?? 'together')
  return [...new Set(motores)].map((motor) => QUEM_DESENHA[motor] ?? motor).join(' e ')
}

export const animacaoSegue = (plano: PlanoAnimacaoBRV | undefined, escolhido: ModoAnimacaoBRV | null): boolean =>
  plano?.confirmadoEm !== undefined && (escolhido ?? plano.modo) === plano.modo

/** The same for the engine that moves them. */
export function useMotorAnimacaoBRV() {
  const slug = useMonologo((monologo) => monologo.slug)
  const { escolhido: daPagina, trocando, erro } = useMonologo((monologo) => monologo.motorAnimacao)
  const consulta = consultaMotorAnimacaoBRV(slug ?? '')
  const { data, refetch } = useQuery({ ...consulta, ...(!slug && { queryFn: skipToken }) })
  const { config, economico } = data?.plano ?? {}
  const escolhido = daPagina ?? config?.modo ?? null
  const confirmado = animacaoSegue(config, daPagina)
  const semAgnes = data?.credenciais.agnesConfigurada === false
  return { economico, cota: data?.cota, semAgnes, escolhido, confirmado, trocando, erro, refetch }
}

/** What Together takes for a picture, and for which model. The price is null for a model whose price is not known here. */
export function usePrecoTogetherBRV(): { preco: number | null; modelo: string } {
  const { data } = useQuery({ ...consultaModelosPreferidos, staleTime: Number.POSITIVE_INFINITY })
  const preco = precoTogether(undefined, data?.togetherImage)
  if (preco === MOTORES_IMAGEM.together.preco) return { preco, modelo: 'Together.ai FLUX.1' }
  const preferido = IMAGE_MODELS.find(({ apiModel }) => apiModel === data?.togetherImage)
  return { preco, modelo: `Together.ai ${preferido?.name ?? data?.togetherImage}` }
}

/** What another picture of a scene costs: nothing where Agnes makes it, null where only the service knows. */
export function usePrecoDaImagemBRV(indice: number): number | null {
  const { plano } = useMotorImagensBRV()
  const combinado = plano?.config.confirmadoEm ? plano : null
  return orcarImagens([motorDaImagem(combinado, `${indice}`, 'together')], usePrecoTogetherBRV().preco).usd
}

/** The part of the pictures that Together makes, from 0 to 1. */
export const parteDaTogether = ({ modo, percentualAgnes }: MotorEscolhido): number =>
  modo === 'hibrido' ? (100 - percentualAgnes) / 100 : 1
