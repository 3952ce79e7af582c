import path from 'node:path'
import type { EstadoMotorImagensBRV } from '@/comum/contratos/bravelo'
import type { RespostaMotorImagens } from '@/comum/contratos/imagens'
import { type ChavePlano, contarDistribuicaoEfetiva, itensPorStatus } from '@/comum/imagens/plano-motor'
import type { Registro } from '@/comum/registro'
import { ErroApp } from '@/lib/base/erro-app'
import { lerJsonSeguro } from '@/lib/base/json'
import { executarAcaoMotor } from '@/lib/imagens/acoes-motor'
import { validarCredenciaisMotorImagem } from '@/lib/imagens/credenciais'
import { carregarPlanoMotor } from '@/lib/imagens/plano-motor'
import { lerEpisodioBRV } from '../episodio-guardado'
import { episodioPedido } from '../episodio-pedido'

async function contarCenasEpisodio(pasta: string): Promise<number> {
  for (const nome of ['cenas_com_imagem.json', 'cenas.json']) {
    const cenas = await lerJsonSeguro<unknown>(path.join(pasta, nome), null)
    if (Array.isArray(cenas)) return cenas.length
  }
  return 0
}

/** The key of a scene's picture in an episode's plan is its index. */
async function chavesDoEpisodio(pasta: string): Promise<ChavePlano[]> {
  // Those that will get pictures: the list of pictures may still be that of an earlier narration.
  const { cenas } = await lerEpisodioBRV(pasta)
  const total = cenas?.length || (await contarCenasEpisodio(pasta))
  if (total) return Array.from({ length: total }, (_, i) => ({ chave: `${i}`, numero: i + 1, indiceTomada: 0 }))
  throw new ErroApp(
    409,
    'Nenhuma cena encontrada ainda — gere as cenas (Etapa 3) antes de planejar o motor de imagens.',
  )
}

/** Which engine makes each picture of an episode, and what became of them. */
export async function lerMotorImagens(nome: string | null): Promise<EstadoMotorImagensBRV> {
  const { slug, pasta } = episodioPedido(nome)
  const [plano, credenciais, totalCenas] = await Promise.all([
    carregarPlanoMotor(slug, pasta),
    validarCredenciaisMotorImagem(),
    contarCenasEpisodio(pasta),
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
