import { origemNoRoteiro, type PersonagemBRV, type RoteiroBRV } from '@/comum/bravelo'
import type { RespostaDe } from '@/comum/contratos/rotas'
import { comoRegistro, type Registro } from '@/comum/registro'
import { aparar } from '@/comum/texto'
import { ErroApp } from '@/lib/base/erro-app'
import { umaSoVez } from '@/lib/base/uma-so-vez'
import { comFlushDeCusto, criarColetorCusto } from '@/lib/storage/custo'
import { registrarDuracaoEtapa } from '@/lib/storage/telemetria'
import { exigirRegistro } from '../arquivos'
import { episodioPedido } from '../episodio-pedido'
import { salvarCharacterBRV, sortearCharacterBRV } from './personagem'

async function sortearParaRoteiro(pasta: string): Promise<PersonagemBRV> {
  const inicio = Date.now()
  const roteiro = await exigirRegistro<RoteiroBRV>(pasta, 'script.json')
  const { genero, papel_identificado } = roteiro
  if (!genero) {
    throw new ErroApp(400, 'Roteiro sem gênero definido (episódio pré-v8.2) — gere um roteiro novo.')
  }
  const coletor = criarColetorCusto()
  const sorteado = await comFlushDeCusto(pasta, coletor, () => sortearCharacterBRV(genero, papel_identificado, coletor))
  await registrarDuracaoEtapa(pasta, 'personagem', Date.now() - inicio)
  return { ...sorteado, feitoDe: origemNoRoteiro(roteiro) }
}

/** Draws a character for an episode's script, for the user to look at. Who asks meanwhile sees the same one. */
export async function sortearPersonagemDoEpisodio(
  nome: unknown,
): Promise<RespostaDe<'POST /api/bravelo/sortear-personagem-video'>> {
  const { slug, pasta } = episodioPedido(nome)
  return { ok: true, slug, character: await umaSoVez(['personagem', pasta], () => sortearParaRoteiro(pasta)) }
}

/** Stores the character that the user has chosen, as the page gives it back. */
export async function aprovarPersonagemDoEpisodio({
  slug: nome,
  character,
}: Registro): Promise<RespostaDe<'POST /api/bravelo/aprovar-personagem-video'>> {
  const { slug, pasta } = episodioPedido(nome)
  if (!aparar(comoRegistro(character).identityBlock)) throw new ErroApp(400, 'character inválido (sem identityBlock).')
  await salvarCharacterBRV(pasta, character as PersonagemBRV)
  return { ok: true, slug }
}
