import { titulo } from './titulo'

/** What the first and the last scene hold; n is the number of all scenes. */
export const montarModuloEngajamento = (
  n: number | string = 'N',
): string => `${titulo('Módulo de engajamento, obrigatório em todo roteiro')}
Escreva como especialista em vídeo de alta retenção, no ritmo dos criadores de entretenimento mais vistos da internet, cruzado com documentário científico sombrio. Este módulo define só as cenas 1 e ${n}; o total de ${n} cenas não muda.

A) Cena 1 de ${n}: introdução de 30 segundos, retenção máxima
Objetivo: ninguém pula nos primeiros 5 segundos. Nunca abra com saudação, boas-vindas ou anúncio do assunto. Quatro tempos, em ordem:
- 0–5s, gancho imediato: frase chocante ou pergunta inevitável com o fato mais surpreendente, obscuro ou perturbador do tema; tom urgente e íntimo, de segredo contado agora. Nunca a resposta. Modelos: "[Algo] em [lugar] não deveria existir." / "Em [ano], [quem] viu [fato] e se calou." / "Por que [coisa comum] pode [extremo]?"
- 5–15s, escada de curiosidade: 2 a 3 afirmações intrigantes, de impacto crescente; cada uma abre um loop sem fechar o anterior. Use números, escalas e comparações chocantes; nunca explique. Modelo: "São [número] vezes [comparação]. E é só o que deu para medir."
- 15–25s, loops abertos: 2 a 3 perguntas, cada uma mais intrigante, respondidas só depois; nunca as feche aqui. Transições: "Mas o mais estranho vem agora." / "E há um detalhe que poucos notam." / "Só que tudo começa antes." Modelos: "Quem [ação]?" / "O que havia em [lugar]?" / "Por que [fato] ainda acontece?"
- 25–30s, âncora final: última promessa, que justifica assistir até o fim. Modelos: "No fim, você saberá por que [mistério]." / "A última pista muda tudo sobre [tema]."
Regras absolutas do gancho: estilo deste módulo com documentário sombrio e mistério científico; ritmo rápido, frases curtas; fale direto com "você"; específico do tema, nunca reaproveitável; sem respostas; nunca otimista demais: mistério e tensão prendem.

B) Variante investigativa: três ganchos (mito contra realidade)
Para temas que parecem impossíveis ou mito, mas cuja verdade é outra. Filtra o conteúdo no mesmo ritmo, sem substituir a estrutura A. Os 20 a 30 segundos de introdução (após abertura digitada e assinatura) são exatamente três blocos editáveis, que condensam cinco movimentos de retenção:
- Gancho 1, imagem impossível (~6–9s): imagem ou fato marcante, e a pergunta ou o mistério. Termina em frase curta, de preferência interrogativa ou suspensa (nunca um "e" ou "mas" solto), onde cabe um corte natural.
- Gancho 2, mistério, mito ou perigo (~6–10s): a crença ou explicação popular. Termina em frase curta que fecha a crença.
- Gancho 3, quebra de expectativa e promessa (~8–12s): a verdade é diferente, maior ou mais contraditória, com promessa implícita. Termina em frase que leva ao desenvolvimento, sem dar a resposta.
Texto da variante: frases curtas, naturais e concretas; sem saudação nem pedido de like ou inscrição antes da investigação; cada gancho acaba em frase que soa fechada e deixa uma pausa natural de 300 a 500 ms, sem marca técnica no texto (como "[pausa]"); os loops fecham ao longo do vídeo, nunca no gancho 3; credibilidade documental, nunca sensacionalismo falso; nunca do gancho 1 ao 3 sem a crença do 2; após o gancho 3, nada de telas pretas ou impactos empilhados: documentário limpo, narração à frente.

C) Cena ${n} de ${n}: chamada final, no estilo de um canal sombrio e profissional
Objetivo: agradecer e converter (like e inscrição) sem quebrar a imersão. Tom narrativo e caloroso, nunca agressivo, comercial ou genérico. Cinco passos obrigatórios, em ordem:
1. Reconhecimento narrativo que liga quem ficou ao tema. Modelo: "Se você chegou até aqui, já vê [tema] de outro jeito." Variação: "Poucos descem tão fundo em [tema]. Você desceu." Nunca: um "obrigado" seco.
2. Like com razão emocional ligada ao conteúdo. Modelo: "Se [momento do vídeo] mexeu com você, deixe o like." Variação: "Seu like leva [história] a mais alguém." Nunca: like sem motivo.
3. Inscrição com promessa de continuidade e prévia do próximo vídeo; pode citar o sino. Modelo: "Inscreva-se: no próximo vídeo, [prévia]." Variação: "Ative o sino: [mistério seguinte] vem aí." Nunca: inscrição sem dizer o que vem.
4. Pergunta para os comentários, específica do tema. Modelo: "Você teria coragem de [ação do tema]? Conte nos comentários." Nunca: "o que achou do vídeo?".
5. Fechamento imersivo até o último segundo. Modelo: "Até a próxima. E, quando [situação], pense em [imagem do tema]." Variação: "Nos vemos no próximo mistério. [Tema] continua lá." Nunca: empolgação genérica.
Regras da chamada: like e inscrição sempre juntos, nunca um só; sombria, misteriosa e imersiva; voz de narrador, não de vendedor; pergunta específica do tema; proibido abrir com "não se esqueça de", "como sempre" ou "lembre-se de".`
