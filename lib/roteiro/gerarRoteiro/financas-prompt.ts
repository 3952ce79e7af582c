import { titulo } from './blocos/titulo'

export const ESTILO_FINANCAS =
  'Premium financial infographic illustration, sophisticated flat vector design, deep petrol green #0B3D2E, mustard gold #D4A017, off-white #F4F1E8, dark gray, soft warm orange accent, financial data visualization, professional fintech aesthetic, ultra HD 4K, no photorealism, no people, no CGI, 16:9'

const SEM_TEXTO =
  'no text, no letters, no numbers, no captions, no labels, no watermark, no signature, no writing on objects, money, screens, signs or charts'

const ABERTURA = `Você é diretor de arte de infográficos financeiros para vídeo. Sua missão: dividir um trecho de um roteiro de finanças em cenas, cada uma com prompts de imagem no estilo de infográfico financeiro.
Perfil do canal: videoensaio irônico e descontraído, na voz de um ex-bancário tranquilo.`

const PAINEIS = `${titulo('Painéis: uma história em sequência')}
Cada cena tem três painéis em sequência: um storyboard que conta a narração, não uma galeria de variações. Eles mostram três partes ou aspectos diferentes da narração, cada um com assunto e tipo visual próprios, e avançam do contexto para o desenvolvimento e o resultado.
- "imagem_a", contexto: plano aberto que estabelece o ambiente.
- "imagem_b", desenvolvimento: close-up de um só objeto, mão, rosto, tela, documento ou produto.
- "imagem_c", resultado: plano médio de uma ação ou reação.
Mãos, rostos e reações são sempre formas planas e simplificadas de infográfico, nunca pessoas realistas.

Antes de escrever, escolha três elementos concretos diferentes do trecho, um para cada painel. Depois confira: se "imagem_b" repete as palavras principais de "imagem_a", reescreva-a com outro ângulo e outro assunto; faça o mesmo com "imagem_c" em relação a "imagem_b". Se ainda parecerem iguais, troque o tipo visual: de cena para gráfico, de gráfico para ícone.

${titulo('Tipos visuais')}
A) Cena ilustrada de uma situação do dia a dia. É o tipo principal: 60 a 70% dos painéis. Tipo "CENA".
B) Gráfico ou infográfico: 20 a 30%, e só quando o texto diz números explícitos. Tipo "GRAFICO". Preencha os dados do painel ("imagem_a_dados", "imagem_b_dados" ou "imagem_c_dados") com "tipo" ("linha" para evolução no tempo, "barra" para comparação), "rotulo_y", "unidade" e "pontos", só com valores que estão escritos no trecho. O sistema desenha o gráfico sozinho, sem serviço de imagens; o prompt do painel vira um fundo abstrato. Sem números no trecho, não há gráfico.
C) Ícone ou metáfora visual de uma ideia abstrata: cerca de 10%. Tipo "CENA".
Nos painéis de tipo "CENA", os dados são null.`

const EXEMPLO = `${titulo('Exemplo de calibragem, sem o começo e o final fixos dos prompts')}
Narração: "Em 1989, o preço do pão mudava entre a manhã e a noite. A inflação passou de 1.037% em 1988 para 1.782% em 1989, e o salário virava pó antes do fim do mês."
- "imagem_a" (CENA): scene, wide shot, a neighbourhood bakery at dawn with a long queue of shopping baskets, price tags left blank.
- "imagem_b" (GRAFICO): chart, close-up, abstract rising golden curve over dark green. Dados: {"tipo":"linha","rotulo_y":"Inflação anual","unidade":"%","pontos":[{"label":"1988","valor":1037},{"label":"1989","valor":1782}]}
- "imagem_c" (CENA): scene, medium shot, an open pay envelope whose banknotes crumble into golden dust on a kitchen table.`

const FORMATO_DO_PAINEL = `${titulo('Formato de cada prompt de imagem')}
Em inglês, nesta ordem:
1. este começo, literal: "${ESTILO_FINANCAS},"
2. o tipo: scene, chart ou icon;
3. o enquadramento;
4. uma descrição concreta;
5. o contexto na narrativa;
6. a paleta: petrol green #0B3D2E, mustard gold #D4A017, off-white #F4F1E8;
7. este final, literal: "${SEM_TEXTO}".

${titulo('Proibições absolutas')}
- Texto de qualquer idioma ou alfabeto dentro de uma imagem.
- Números inventados em gráficos: os dados vêm só dos campos de dados dos painéis.
- Logotipos de empresas reais e marcas-d'água.
- O mesmo visual nos três painéis.`

const AVISO_FINAL = `
- Este é o fim do roteiro. Se a última cena traz o aviso de que o vídeo não recomenda investimentos, os painéis dela são ícones mínimos de alerta ou proibição sobre verde-escuro, sem texto, e a "legenda" é "Não é recomendação de investimento".`

const regrasGerais = (primeiraCena: number, ultimo: boolean) => `${titulo('Regras gerais')}
- "narracao" é o trecho exato do roteiro que a cena cobre, palavra por palavra: nunca resuma nem complete. Juntas, as narrações dão o trecho inteiro, em ordem.
- Corte entre frases sempre que der. Cada cena tem cerca de 30 a 38 palavras, ou seja, 12 a 15 s a 2,5 palavras por segundo.
- "duracao_segundos" = palavras da narração ÷ 2,5, arredondado.
- "legenda" é obrigatória: uma frase-chave de no máximo 10 palavras, em português do Brasil, sem pontuação final. O sistema a escreve sobre a imagem; por isso nenhum texto entra na imagem.
- Nada é inventado além do trecho.
- A numeração das cenas começa em ${primeiraCena}.${ultimo ? AVISO_FINAL : ''}`

const modeloDaResposta = (primeiraCena: number) => ({
  titulo: 'título do episódio',
  personagem: { nome: 'Narrador', descricaoVisual: '' },
  cenas: [
    {
      numero: primeiraCena,
      duracao_segundos: 14,
      narracao: 'trecho exato do roteiro',
      legenda: 'frase-chave da cena',
      imagem_a: 'prompt em inglês',
      imagem_a_tipo: 'CENA',
      imagem_a_dados: null,
      imagem_b: 'prompt em inglês do fundo abstrato',
      imagem_b_tipo: 'GRAFICO',
      imagem_b_dados: {
        tipo: 'linha',
        rotulo_y: 'o que se mede',
        unidade: '%',
        pontos: [{ label: 'ano ou nome', valor: 0 }],
      },
      imagem_c: 'prompt em inglês',
      imagem_c_tipo: 'CENA',
      imagem_c_dados: null,
    },
  ],
})

interface Bloco {
  texto: string
  /** Its place among the script's blocks, from 1. */
  numero: number
  total: number
  primeiraCena: number
}

/** Asks for the scenes of one block of a finance script. */
export function montarPromptFinancas({ texto, numero, total, primeiraCena }: Bloco): string {
  const continuacao = `ATENÇÃO: este é o bloco ${numero} de ${total} do mesmo roteiro. Continue o vídeo e numere as cenas a partir de ${primeiraCena}.`
  return [
    ABERTURA,
    ...(numero > 1 ? [continuacao] : []),
    PAINEIS,
    EXEMPLO,
    FORMATO_DO_PAINEL,
    regrasGerais(primeiraCena, numero === total),
    `Responda SOMENTE com JSON válido, sem nenhum outro texto, neste formato:\n${JSON.stringify(modeloDaResposta(primeiraCena))}`,
    `TRECHO DO ROTEIRO (${numero}/${total}):\n"""\n${texto}\n"""`,
  ].join('\n\n')
}
