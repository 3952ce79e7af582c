import { recarregarAnimacoes } from '@/pagina/api/animacao'
import { api } from '@/pagina/api/cliente'
import { mostrarSucesso } from '@/pagina/estado/tela'
import { trazerCenasNovas } from './receber-cenas'

const MOVIDAS =
  'Este projeto estava com os tempos das palavras estimados. Agora cada imagem e cada legenda aparece com as suas palavras; só as animações que mudaram de duração são refeitas, sem custo.'

/**
 * Before clips and films are made of them, pictures that an estimate had timed go to their words. Where that fails, they
 * are as good as they were.
 */
export async function porNasPalavras(slug: string): Promise<void> {
  const corpo = { slug, heardOnly: true }
  const resposta = await api('POST /api/quorvel/repair-semantic-sync', { corpo }).catch(() => null)
  if (resposta?.mode !== 'heard' || !resposta.moved) return
  await trazerCenasNovas(slug)
  recarregarAnimacoes(slug)
  mostrarSucesso(MOVIDAS)
}
