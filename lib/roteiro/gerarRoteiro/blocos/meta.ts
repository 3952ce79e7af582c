import { metasPorDuracao } from '@/comum/roteiro'
import { montarModuloEngajamento } from './engajamento'
import { titulo } from './titulo'

/** The parts are measured a little faster than the whole script is spoken. */
const PALAVRAS_POR_SEGUNDO = 2.5

/** In a short script development and climax have no scenes of their own, but end the one before. */
function faixaDeCenas(primeira: number, ultima: number): string {
  if (primeira > ultima) return `Fim da cena ${Math.max(1, ultima)}`
  return primeira === ultima ? `Cena ${ultima}` : `Cenas ${primeira} a ${ultima}`
}

const NATURALIDADE = `${titulo('Naturalidade e ritmo')}
Frases prontas proibidas, também em variações óbvias:
- "mas o que aconteceu a seguir mudou tudo"
- "imagine por um momento"
- "neste vídeo, vamos explorar"
- "hoje vamos explorar"
- "prepare-se para embarcar"
- "desde os primórdios da humanidade" (só se o tema for literalmente esse)
- "não é apenas X, é Y" (proibido mais de uma vez no roteiro inteiro)
- "você já parou para pensar" e outras perguntas retóricas genéricas em toda cena
- "e é isso que torna X tão fascinante"
- traduções literais do inglês e construções que soam robóticas em voz alta
Ritmo:
- alterne frases curtas (impacto, revelação) com médias (explicação, contexto); quebre parágrafos longos em falas curtas e naturais;
- a cada 20 a 40 s de narração, um fato novo, uma virada ou mudança de direção;
- a cada 60 a 90 s, um pequeno loop aberto ou leve antecipação; feche todos os loops antes do fim;
- nunca uma cadeia de clickbait: a curiosidade vem da clareza e da história real.
Naturalidade, para um texto narrado em português do Brasil:
- leia cada frase em voz alta mentalmente e reescreva o que soar estranho;
- prefira palavras do dia a dia;
- elimine palavras e estruturas repetidas entre cenas próximas;
- nunca liste itens sem contexto narrativo ("primeiro, segundo, terceiro").`

/** The length that a script must have, what its ends hold, and how it sounds. */
export function montarBlocoMetaRoteiro(duracaoSeg: number, numCenas?: number | null): string {
  const { palavrasAlvoMin, palavrasAlvoMax, cenasAlvo } = metasPorDuracao(duracaoSeg)
  const quantas = numCenas ? `${numCenas}` : `~${cenasAlvo}`
  const ultima = numCenas || cenasAlvo
  const fimDoDesenvolvimento = Math.min(Math.round(0.8 * ultima), Math.max(1, ultima - 1))
  const palavras = (parte: number) => Math.round(parte * duracaoSeg * PALAVRAS_POR_SEGUNDO)

  return `${titulo('Meta OBRIGATÓRIA e inegociável deste roteiro')}
- Duração-alvo: ${(duracaoSeg / 60).toFixed(1)} minutos (${duracaoSeg} segundos).
- Total obrigatório: entre ${palavrasAlvoMin} e ${palavrasAlvoMax} palavras de narração.
- ${numCenas ? 'Exatamente ' : ''}${quantas} cenas, nunca menos.
ATENÇÃO: o gancho e a chamada final descritos abaixo são só o conteúdo ${ultima > 1 ? `das cenas 1 e ${ultima}` : 'da cena 1'}. O total não muda: escreva todas as cenas.
Extensão: o roteiro não pode terminar antes de ${palavrasAlvoMin} palavras. Se o tema parecer esgotado, aprofunde: contexto histórico, dados científicos, comparações, curiosidades visuais, testemunhos ditos hipotéticos, várias camadas do clímax.
Distribuição das palavras (se a soma passar do total, encurte cada parte):
- Cena 1, gancho (~30 s): ~75 palavras.
- ${faixaDeCenas(2, fimDoDesenvolvimento)}, desenvolvimento (60%): ~${palavras(0.6)} palavras.
- ${faixaDeCenas(fimDoDesenvolvimento + 1, ultima - 1)}, clímax (20%): ~${palavras(0.2)} palavras.
- Cena ${ultima}, chamada final (~20 s): ~50 palavras.
Verificação antes de fechar o JSON: conte as cenas. Enquanto a lista "cenas" tiver menos de ${quantas} itens, acrescente cenas de desenvolvimento.

${montarModuloEngajamento(ultima)}

${NATURALIDADE}`
}
