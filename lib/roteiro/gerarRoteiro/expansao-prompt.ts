import type { MetaRoteiro } from '@/comum/roteiro'
import { emTexto } from '@/comum/texto'
import { ESTILO_VISUAL_PADRAO } from './documentario-prompt'

/** What scenes that are added share with those that are there. */
export interface Continuacao {
  contexto: string
  /** How their pictures are drawn. */
  imagens: string
  /** What each scene of the answer holds beside its narration. */
  chaves: object
}

/** A documentary goes on in its setting, with its real references. */
export function continuarDocumentario(roteiro: Record<string, unknown>, tema: string): Continuacao {
  const { ambiente_obrigatorio, referencias_visuais } = roteiro
  const ambiente = String(ambiente_obrigatorio ?? '').trim()
  const referencias = Array.isArray(referencias_visuais) ? referencias_visuais.slice(0, 6).map(emTexto) : []
  const contexto = [
    `Ambiente obrigatório de todas as imagens: "${ambiente}".`,
    referencias.length && `Referências visuais reais para criaturas genéricas: ${referencias.join(' | ')}`,
    `Estilo: ${ESTILO_VISUAL_PADRAO}.`,
  ]
  return {
    contexto: ambiente && contexto.filter(Boolean).join('\n'),
    imagens: `- Cada cena tem três imagens diferentes, em inglês; todas trazem o ambiente obrigatório e o sufixo de estilo.
- Criaturas genéricas vêm das referências visuais.
- Nenhuma figura humana, salvo se a narração citar uma pessoa.`,
    chaves: {
      significado: 'o que a cena revela',
      emocao: 'o que ela faz sentir',
      conceitos_visuais: ['elemento concreto'],
      imagens: [`cinematic documentary shot, ${ambiente || tema}, concrete element, ${ESTILO_VISUAL_PADRAO}`],
      prompt_animacao: 'movimento de câmera e da cena, em inglês',
    },
  }
}

interface PedidoDeCenas extends Continuacao {
  tema: string
  duracaoAtualSeg: number
  duracaoAlvoSeg: number
  novasCenas: number
  palavrasPorCena: number
  /** How the latest scenes begin. */
  ultimas: string[]
}

/** Asks for more middle scenes. */
export function montarPromptExpansao(pedido: PedidoDeCenas): string {
  const { tema, duracaoAtualSeg, duracaoAlvoSeg, novasCenas, palavrasPorCena, contexto, ultimas } = pedido
  const formato = { cenas: [{ narracao: `~${palavrasPorCena} palavras`, ...pedido.chaves }] }
  return `Você está expandindo um vídeo documental curto demais. TEMA: "${tema}"
Duração atual: ${Math.round(duracaoAtualSeg)} de ${duracaoAlvoSeg} segundos.
Escreva exatamente ${novasCenas} cenas NOVAS, com ~${palavrasPorCena} palavras de narração cada uma.
${contexto && `\n${contexto}\n`}
Cenas que já existem. Continue a partir delas, sem repeti-las:
${ultimas.map((narracao) => `- ${narracao}`).join('\n') || '- (nenhuma ainda)'}

Instruções:
- As cenas novas avançam o desenvolvimento, sem repetir fatos.
- Traga detalhes específicos, dados científicos e elementos visuais concretos.
- Trava de contexto: só elementos reais e factuais do tema.
- São cenas do meio do vídeo: nenhuma delas encerra, se despede ou pede like, inscrição ou comentário.
${pedido.imagens}

Responda SOMENTE com JSON válido, neste formato:
${JSON.stringify(formato)}`
}

/** Asks for the same scenes in fewer words. */
export function montarPromptCondensacao(
  tema: string,
  narracoes: string[],
  palavras: number,
  meta: MetaRoteiro,
): string {
  const { palavrasAlvo, palavrasAlvoMin: min, palavrasAlvoMax: max } = meta
  return `O roteiro do documentário de TEMA: "${tema}" tem ${palavras} palavras, muito acima do alvo de ${palavrasAlvo} palavras. A faixa aceita vai de ${min} a ${max} palavras e abrange tudo: introdução, desenvolvimento, chamada final e encerramento.

Reescreva todas as cenas mais curtas:
- Corte redundâncias, floreios e repetições.
- Mantenha todos os fatos reais e a estrutura narrativa: o mesmo número de cenas, a mesma ordem, o mesmo gancho de abertura, a mesma chamada final.
- O roteiro inteiro deve ficar entre ${min} e ${max} palavras, nunca acima de ${max}. O alvo vale para o conjunto, sem meta por parte.

ROTEIRO ATUAL (${narracoes.length} cenas):

${narracoes.map((narracao, i) => `[Cena ${i + 1}] ${narracao}`).join('\n\n')}

Responda SOMENTE com JSON válido, neste formato, com exatamente ${narracoes.length} itens em "cenas", na mesma ordem:
{"cenas":[{"narracao":"texto mais curto da cena"}]}`
}
