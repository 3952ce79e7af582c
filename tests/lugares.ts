import type { Simulador } from '@/simulador/iniciar'
import { pedir } from './estrada'

/** A project whose shots are told apart by their prompts, "place 1", "place 2" … Gives its address. */
export async function criarLugares(servidor: string, nome: string, cenas: number): Promise<string> {
  const episodio = {
    titulo: nome,
    estiloPrompt: 'quorvel',
    personagem: { nome: '', descricaoVisual: '' },
    cenas: Array.from({ length: cenas }, (_, i) => ({
      numero: i + 1,
      narracao: 'x',
      inicioSeg: i * 3,
      fimSeg: i * 3 + 3,
      tomadas: [{ prompt: `place ${i + 1}.`, descricao: '' }],
    })),
  }
  const { projeto } = await pedir(`${servidor}/api/projetos`, { nome, projetoAberto: null, episodio })
  return `${servidor}/api/projetos/${projeto.slug}`
}

/** How often each place was paid. */
export const pagamentos = (simulador: Simulador, cenas: number) =>
  Array.from(
    { length: cenas },
    (_, i) => simulador.pedidos().filter(({ pago, conteudo }) => pago && conteudo.includes(`place ${i + 1}.`)).length,
  )
