import { montarPaleta, TEXTO_NAS_IMAGENS } from './paleta'
import { titulo } from './titulo'

export const montarPerfilWhiteboard = (): string => `${titulo('Perfil whiteboard')}
O vídeo é uma explicação em quadro branco 2D, como um professor diante do quadro. Diretrizes da narrativa:
- Tom didático, direto e de conversa, como a aula do professor favorito, nunca acadêmico.
- Um conceito central e claro por cena, fácil de desenhar com uma figura simples e um ícone.
- Cada cena segue problema, analogia e solução (o que dá para desenhar no quadro).
- Prefira listas, comparações de antes e depois, passo a passo e perguntas diretas a quem assiste.
- Evite cenários físicos complexos, emoções sutis e ações elaboradas, que o 2D não mostra.`

const PREFIXO =
  '2D flat financial explainer style, dark emerald green #0B3D2E background, gold #D4A017 and off-white elements, clean professional fintech layout, ultra HD 4K, no photorealism, educational finance'
const PREFIXO_CURTO = '2D flat financial explainer style, dark green #0B3D2E background, gold and white elements'

export const montarPaineisWhiteboard = (): string => `${titulo('Painéis: quadro branco 2D minimalista')}
Cada cena tem três painéis em sequência.
${montarPaleta('off-white')}
${TEXTO_NAS_IMAGENS}
Todo painel começa com este estilo, obrigatório, em inglês: "${PREFIXO}".
Direção de arte:
A. Personagem 2D simples, adaptado ao tema: produtividade → jovem com relógio no pulso; finanças → investidora com caderno dourado; saúde → médico de jaleco curto; educação → professora com giz na orelha. O token visual fixo (nome e um traço único) é idêntico nos três painéis; só mudam ação, expressão e posição.
B. Fundo branco limpo ou lousa escura, que neste estilo é verde, sem cenário elaborado. Apoio: ícones simples, setas, texto como elemento gráfico, gráficos mínimos.
C. Os painéis:
- "imagem_a", introdução: o personagem apresenta o conceito, com o elemento-chave visível; plano médio.
- "imagem_b", destaque: o ícone ou elemento central da narração, ampliado; close-up ou destaque isolado.
- "imagem_c", desfecho ou transição: o personagem reage, ou um ponto conclusivo; plano médio.
Depois do estilo, cada painel segue este formato, em inglês:
- "imagem_a": "${PREFIXO_CURTO}, [character token], [initial action], [key financial element], ultra HD 4K"
- "imagem_b": "${PREFIXO_CURTO}, [character token], [advanced action], [highlighted financial element], close-up, ultra HD 4K"
- "imagem_c": "${PREFIXO_CURTO}, [character token], [reaction and conclusion], [closing financial element], ultra HD 4K"`
