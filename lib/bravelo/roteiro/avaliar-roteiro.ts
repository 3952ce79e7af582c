import type { AvaliacaoRoteiroBRV, EstagioBRV, PesquisaBRV, RoteiroBRV } from '@/comum/bravelo'
import type { ColetorCusto } from '@/comum/custo'
import { contarPalavras } from '@/comum/texto'
import { mensagemDe } from '@/lib/base/erro-app'
import { titulo } from '@/lib/roteiro/gerarRoteiro/blocos/titulo'
import { ganchoDe, lerLinhasDeHumor, lerNarracao } from './ler-roteiro'
import { pedirTextoBRV } from './pedir-texto'
import { listaNumerada, narradorDe, REGRA_DE_LINHAS, regraDeConcordancia } from './prompt-comum'

/** Just good enough: a review that fails starts no repair. */
const NOTAS_NEUTRAS: AvaliacaoRoteiroBRV = {
  notaHook: 7,
  notaHumor: 6,
  notaCarisma: 6,
  temLoopsAbertosEFechados: true,
  temCallback: true,
  momentoEmocionalSemPiada: true,
  fatosUsados: 4,
}

const fatosDa = (pesquisa: PesquisaBRV) => listaNumerada(pesquisa.fatos_reais, 8)

export function montarPromptAvaliacao({ papel_identificado, estagios }: RoteiroBRV, pesquisa: PesquisaBRV): string {
  const formato = {
    nota_hook: 1,
    nota_humor: 1,
    nota_carisma: 1,
    tem_loops_abertos_fechados: false,
    tem_callback: false,
    momento_emocional_sem_piada: false,
    fatos_usados: 0,
  }
  return `Avalie este monólogo em primeira pessoa do canal Bravelo, sobre o papel "${papel_identificado}", como um crítico rigoroso, que não é complacente: nota alta só para o que o texto de fato faz.

${titulo('Roteiro')}
${estagios.map(({ nome_estagio, texto_narracao }) => `[${nome_estagio}]\n${texto_narracao}`).join('\n\n')}

${titulo('Fatos da pesquisa que o roteirista tinha')}
${fatosDa(pesquisa)}

${titulo('Critérios')}
1. "nota_hook", de 1 a 10: as primeiras ~25 palavras prendem a atenção (ação já em curso, pergunta direta ou fato contraintuitivo)? Baixa para abertura genérica, como "minha rotina é...", ou autoapresentação neutra.
2. "nota_humor", de 1 a 10: há piadas ligadas ao tema, que usam a pesquisa, com punchlines curtos em linhas próprias? Baixa sem humor, com clichês alheios ao tema ou com o punchline na mesma linha da preparação.
3. "nota_carisma", de 1 a 10: soa como uma pessoa real contando a própria história (opinião, fala natural, "você" para quem assiste) ou como uma redação impessoal?
4. "tem_loops_abertos_fechados": pelo menos dois loops são abertos no início ou no meio e fechados depois?
5. "tem_callback": uma piada ou frase do começo volta transformada no fim?
6. "momento_emocional_sem_piada": o momento de vulnerabilidade está livre de piadas por perto, com parágrafos sérios antes e depois?
7. "fatos_usados": quantos dos fatos numerados acima são claramente usados (uma contagem).

${titulo('Resposta')}
Responda SOMENTE com um objeto JSON com estas sete chaves, trocando os valores pelos seus:
${JSON.stringify(formato)}`
}

/** Scores a script. It never fails. */
export async function avaliarRoteiroBRV(
  roteiro: RoteiroBRV,
  pesquisa: PesquisaBRV,
  coletor?: ColetorCusto,
): Promise<AvaliacaoRoteiroBRV> {
  const prompt = montarPromptAvaliacao(roteiro, pesquisa)
  try {
    const avaliacao = await pedirTextoBRV({ prompt, temperatura: 0.3, maxTokens: 2_048, coletor }, (resposta) => ({
      notaHook: Number(resposta.nota_hook) || 0,
      notaHumor: Number(resposta.nota_humor) || 0,
      notaCarisma: Number(resposta.nota_carisma) || 0,
      temLoopsAbertosEFechados: resposta.tem_loops_abertos_fechados === true,
      temCallback: resposta.tem_callback === true,
      momentoEmocionalSemPiada: resposta.momento_emocional_sem_piada === true,
      fatosUsados: Number(resposta.fatos_usados) || 0,
    }))
    const notas = Object.entries(avaliacao).map(([nome, valor]) => `${nome}=${valor}`)
    console.log(`[BRV][qc-roteiro] ${notas.join(' ')}`)
    return avaliacao
  } catch (erro) {
    console.warn(
      `[BRV][qc-roteiro] AVISO: avaliação falhou (${mensagemDe(erro)}) — seguindo sem QC (notas neutras, sem regeneração automática).`,
    )
    return { ...NOTAS_NEUTRAS }
  }
}

export function montarPromptGancho(roteiro: RoteiroBRV, pesquisa: PesquisaBRV, genero: string): string {
  const [primeiro, ...outros] = roteiro.estagios as [EstagioBRV, ...EstagioBRV[]]
  const resto = outros.map(({ texto_narracao }) => texto_narracao).join(' ')
  const formato = { texto_narracao: '...', linhas_humor: [{ texto: '...', papel: 'setup' }] }
  return `O gancho deste monólogo do canal Bravelo, sobre o papel "${roteiro.papel_identificado}" e narrado por ${narradorDe(genero).quem}, saiu fraco. Reescreva SOMENTE o primeiro trecho, "${primeiro.nome_estagio}", mantendo cerca de ${contarPalavras(primeiro.texto_narracao)} palavras.

${titulo('Trecho atual')}
"${primeiro.texto_narracao}"

${titulo('O que vem depois')}
Não reescreva esta parte: ela só serve para manter a continuidade com o que já foi plantado.
${resto.slice(0, 800)}...

${titulo('Fatos da pesquisa')}
${fatosDa(pesquisa)}

${titulo('Regras')}
1. As primeiras ~25 palavras têm de prender: ação já em curso (in medias res), pergunta direta a quem assiste ou um fato da pesquisa que contraria a intuição.
2. Proibido abrir com "Minha rotina é...", "Eu trabalho como..." ou qualquer autoapresentação genérica.
3. Logo depois do gancho vem a promessa do que quem assiste vai descobrir até o fim.

${regraDeConcordancia(genero)}

${REGRA_DE_LINHAS}

${titulo('Resposta')}
Responda SOMENTE com um objeto JSON. "texto_narracao" é o novo primeiro trecho; "linhas_humor" são trechos copiados literalmente dele, cada um com o "papel" "setup", "punchline", "callback" ou "emocional", ou uma lista vazia:
${JSON.stringify(formato)}`
}

/** Writes the first stage anew, so that it grips. */
export async function regenerarHookBRV(
  roteiro: RoteiroBRV,
  pesquisa: PesquisaBRV,
  genero: string,
  coletor?: ColetorCusto,
): Promise<EstagioBRV> {
  const primeiro = roteiro.estagios[0] as EstagioBRV
  const prompt = montarPromptGancho(roteiro, pesquisa, genero)
  const novo = await pedirTextoBRV({ prompt, temperatura: 0.9, maxTokens: 4_096, coletor }, (resposta) => ({
    texto_narracao: lerNarracao(resposta.texto_narracao) || primeiro.texto_narracao,
    linhas_humor: lerLinhasDeHumor(resposta.linhas_humor) ?? [],
  }))
  console.log(`[BRV][qc-roteiro] novo gancho: "${ganchoDe(novo.texto_narracao)}"`)
  return { ...primeiro, ...novo }
}
