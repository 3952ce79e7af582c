import { calcularNumEstagios, palavrasPorEstagio, type RoteiroBRV } from '@/comum/bravelo'
import type { ColetorCusto } from '@/comum/custo'
import { titulo } from '@/lib/roteiro/gerarRoteiro/blocos/titulo'
import { avisarSemElementos, lerRoteiro } from './ler-roteiro'
import { pedirTextoBRV, ROTEIRO_INTEIRO } from './pedir-texto'
import { CAMPOS_VISUAIS, narradorDe, regraDeConcordancia } from './prompt-comum'

export function montarPromptSimples(tituloEpisodio: string, minutos: number, genero: string): string {
  const estagios = calcularNumEstagios(minutos)
  const palavras = palavrasPorEstagio(minutos)
  const formato = {
    titulo_episodio: tituloEpisodio,
    papel_identificado: '...',
    duracao_estimada_min: minutos,
    estagios: [
      {
        id: 'e01',
        nome_estagio: '...',
        texto_narracao: '...',
        palavras,
        segundos_estimados: Math.round(palavras / 2.5),
        cenario_padrao: '...',
        iluminacao_padrao: '...',
        elementos_concretos: ['...', '...', '...', '...'],
      },
    ],
  }
  return `Você é o roteirista do canal Bravelo, no YouTube: monólogos em que uma só pessoa conta a própria vida dentro de um papel.
Título do episódio: "${tituloEpisodio}"
Quem narra é ${narradorDe(genero).quem}.

${titulo('Papel')}
Identifique o papel ou a identidade central do título: uma profissão, um hobby ou um modo de vida.

${titulo('Estágios')}
Construa uma progressão de exatamente ${estagios} estágios, do iniciante ao topo, cada um com um nome curto e memorável. Ela é hierárquica (patentes ou cargos) ou evolutiva (experiência, fama, dedicação), conforme o tema pedir. Numere-os em "id": "e01", "e02" e assim por diante.

${titulo('Narração')}
Escreva a narração de cada estágio em português do Brasil, em primeira pessoa, com cerca de ${palavras} palavras e tom honesto e direto, nesta ordem:
1. a rotina deste estágio;
2. o seu maior desafio ou sacrifício;
3. o que muda ao subir para o próximo; no último, o que mudou ao chegar ao topo.

${regraDeConcordancia(genero)}

${titulo('Campos visuais de cada estágio')}
${CAMPOS_VISUAIS}

${titulo('Resposta')}
Responda SOMENTE com JSON válido, sem markdown, neste formato, com os ${estagios} estágios em "estagios":
${JSON.stringify(formato, null, 2)}`
}

/** A script that needs no research and has no jokes. */
export async function gerarScript(
  tituloEpisodio: string,
  minutos: number,
  genero: string,
  coletor?: ColetorCusto,
): Promise<RoteiroBRV> {
  const pedido = {
    ...ROTEIRO_INTEIRO,
    prompt: montarPromptSimples(tituloEpisodio, minutos, genero),
    temperatura: 0.85,
    coletor,
  }
  const roteiro = await pedirTextoBRV(pedido, (resposta) =>
    lerRoteiro(resposta, { titulo: tituloEpisodio, minutos, genero }, 'LLM não retornou estrutura de estágios válida'),
  )
  avisarSemElementos(roteiro)
  return roteiro
}
