import { type CenaDaResposta, cenasDa } from '@/comum/cenas-da-resposta'
import { SEGUNDOS_POR_IMAGEM } from '@/comum/constantes'
import type { Episodio } from '@/comum/episodio'
import { montarEpisodio } from '@/comum/montar-episodio'
import { comoRegistro, type Registro } from '@/comum/registro'
import { contarPalavras } from '@/comum/texto'
import { comTextoDoRoteiro } from '@/comum/texto-do-roteiro'
import { comLimite } from '@/lib/base/com-limite'
import { mensagemDe } from '@/lib/base/erro-app'
import { MOTORES } from '@/lib/ia-texto/motores'
import { pedirCenas, semEspaco } from '@/lib/ia-texto/pedir-cenas'
import { atualizarJob, type JobGeracao, sinalDoJob } from '@/lib/storage/jobs'
import { dividirRoteiroEmBlocos } from './blocos-de-texto'
import { ESTILO_FINANCAS, montarPromptFinancas } from './financas-prompt'

const LIMITE_MS = 300_000
const DEMOROU = 'Timeout após 300s — roteiro muito longo ou API lenta. Tente um roteiro menor.'

/** A scene is spoken in some 13 seconds. */
const PALAVRAS_POR_CENA = 33
const MINIMO_DE_CENAS = 2

export const cenasDeFinancas = (roteiro: string, minimo: number): number =>
  Math.max(minimo, Math.ceil(contarPalavras(roteiro) / PALAVRAS_POR_CENA))

async function exigirMotor(): Promise<void> {
  for (const motor of ['gemini', 'groq', 'agnes'] as const) {
    if (await MOTORES[motor].configurado()) return
  }
  throw new Error('Configure GEMINI_API_KEY, GROQ_API_KEY ou AGNES_API_KEY no .env.local.')
}

/** All calls together have this much time; what lies between them is not counted. */
function criarPrazo(limiteMs: number, mensagem: string) {
  let restamMs = limiteMs
  return async <T>(chamar: () => Promise<T>): Promise<T> => {
    const inicio = Date.now()
    try {
      return await comLimite(chamar, restamMs, mensagem)
    } finally {
      restamMs -= Date.now() - inicio
    }
  }
}

/** Two halves for a service that has no room for the scenes of the whole; nothing when it is too short to be cut. */
function dividirAoMeio(bloco: string): string[] {
  if (cenasDeFinancas(bloco, MINIMO_DE_CENAS) <= MINIMO_DE_CENAS) return []
  const [inicio = '', ...fim] = dividirRoteiroEmBlocos(bloco, Math.ceil(contarPalavras(bloco) / 2))
  return fim.length ? [inicio, fim.join(' ')] : []
}

interface Opcoes {
  segPorImagem?: number
  motorRoteiro?: 'groq' | 'github'
  jobId?: string
}

/** Cuts a finance script into scenes, block after block, with its own words, captions and charts. */
export async function gerarCenasFinancas(roteiro: string, opcoes: Opcoes = {}): Promise<Episodio> {
  const { segPorImagem = SEGUNDOS_POR_IMAGEM, motorRoteiro, jobId } = opcoes
  const relatar = (mudanca: Partial<JobGeracao>) => jobId && atualizarJob(jobId, mudanca)
  await exigirMotor()

  const cenas: CenaDaResposta[] = []
  const blocos = dividirRoteiroEmBlocos(roteiro)
  const chamar = criarPrazo(LIMITE_MS, DEMOROU)
  let abertura: Registro = {}
  console.log(`[Finanças] ${contarPalavras(roteiro)} palavras → ${blocos.length} bloco(s)`)
  relatar({ etapa: 'roteiro', percentual: 10, mensagem: `Processando ${blocos.length} bloco(s) do roteiro...` })

  for (let k = 0; k < blocos.length; k++) {
    sinalDoJob(jobId ?? '')?.throwIfAborted()
    const texto = blocos[k] as string
    const [numero, total] = [k + 1, blocos.length]
    const numCenas = cenasDeFinancas(texto, MINIMO_DE_CENAS)
    relatar({
      etapa: 'roteiro',
      percentual: Math.round(10 + ((numero - 0.5) / total) * 50),
      mensagem: `Bloco ${numero}/${total} — ~${numCenas} cenas...`,
    })

    const prompt = montarPromptFinancas({ texto, numero, total, primeiraCena: cenas.length + 1 })
    let resposta: unknown
    try {
      resposta = await pedirCenas({ prompt, temperatura: 0.7, numCenas, motorRoteiro, jobId, chamar })
    } catch (erro) {
      const metades = semEspaco(erro) ? dividirAoMeio(texto) : []
      if (metades.length) {
        blocos.splice(k--, 1, ...metades)
        continue
      }
      const mensagem = mensagemDe(erro)
      throw new Error(mensagem === DEMOROU ? mensagem : `Falha no bloco ${numero}/${total}: ${mensagem}`, {
        cause: erro,
      })
    }

    if (!cenas.length) abertura = comoRegistro(resposta)
    // What the model did not come to is asked for next: cut without it, scenes would have no pictures.
    const novas = comTextoDoRoteiro(cenasDa(resposta), texto, (resto) => {
      blocos.splice(k + 1, 0, resto)
      return []
    })
    if (!novas.length) {
      console.warn(`[Finanças] Bloco ${numero} sem cenas. Resposta:`, JSON.stringify(resposta).slice(0, 400))
      throw new Error(`Bloco ${numero}/${total} não gerou cenas. Tente novamente.`)
    }
    console.log(`[Finanças] Bloco ${numero} OK — ${novas.length} cenas`)
    cenas.push(...novas)
  }

  relatar({
    etapa: 'montando',
    percentual: 65,
    cenasGeradas: cenas.length,
    mensagem: `Montando ${cenas.length} cenas...`,
  })
  const titulo = abertura.titulo || 'Roteiro de Finanças'
  const personagem = abertura.personagem ?? { nome: 'Narrador', descricaoVisual: '' }
  return montarEpisodio({ titulo, personagem, cenas }, ESTILO_FINANCAS, 'ia', segPorImagem, 'financas')
}
