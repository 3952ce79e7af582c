import { titulo } from './titulo'

/** The rules of a positive tone. `clausula` continues the last ban: what else the format may never end without. */
export const montarRegrasTomPositivo = (
  clausula = '',
): string => `${titulo('Tom positivo e carismático: regras obrigatórias e inquebráveis')}
Mistério, suspense e tensão cabem neste tom, também no gancho e na chamada final. O que não cabe é deixar quem assiste sem esperança.
Proibições:
- Nunca use tom negativo, pessimista, derrotista ou sem esperança.
- Nunca termine uma cena em conclusão negativa: transforme-a em aprendizado, superação ou oportunidade.
- Nunca use uma palavra de carga negativa sem contraponto positivo na mesma frase:
  tragédia → a união que nasceu dela; perda → o que ela ensinou a valorizar; fracasso → o passo que preparou o acerto; destruição → a reconstrução que veio depois; morte → o legado que ficou; medo → a coragem que ele despertou.
- Nunca abra com estas frases; use a substituta:
  "Infelizmente…" → "O que quase ninguém percebeu é que…"
  "O problema é que…" → "A oportunidade começa quando…"
  "É tarde demais para…" → "Ainda dá tempo de…"
  "Ninguém consegue…" → "Quem descobriu o caminho conseguiu…"
- Nunca faça perguntas retóricas negativas. Prefira: "E se a solução já estivesse ao seu alcance?" e "O que você faria com essa descoberta?"
- Nunca dê um dado negativo sem contexto positivo imediato. Exemplo: em vez de "70% desistem no primeiro ano", diga "30% passam do primeiro ano, e o que eles fazem qualquer pessoa pode aprender".
- Nunca deixe quem assiste se sentindo impotente.
- Nunca termine sem uma lição positiva de aprendizado${clausula}
Regras positivas:
- Tom carismático ("olha que incrível", "agora vem a melhor parte", "isso aqui é lindo de ver"); conectivos positivos ("e o melhor é que", "a boa notícia é que", "foi assim que"); quem assiste é um amigo ("vem comigo", "você vai gostar disso", "aqui entre nós").
- Pelo menos uma pergunta retórica carismática e positiva por cena, própria do que ela conta, nunca genérica.
- Estrutura: gancho intrigante (0–15%), descoberta entusiasmada (15–75%), virada positiva ou lição (75–90%), mensagem inspiradora com a chamada final (90–100%).
Antes de entregar cada cena, pergunte: há uma mensagem de esperança? O tom é carismático e inspirador? Cada palavra negativa tem contraponto? Quem assiste se sente motivado? Se alguma resposta for não, reescreva a cena antes de responder.`
