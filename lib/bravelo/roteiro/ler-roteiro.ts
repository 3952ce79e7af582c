import type { EstagioBRV, GeneroBRV, PapelHumor, RoteiroBRV } from '@/comum/bravelo'
import { comoTexto, ehRegistro, type Registro } from '@/comum/registro'
import { aparar } from '@/comum/texto'

interface Pedido {
  titulo: string
  minutos: number
  genero: string
  papel?: string
}

/** What is spoken, without blanks around it. Models escape a line break twice now and then, and it would be read aloud. */
export const lerNarracao = (valor: unknown): string => aparar(valor).replaceAll('\\n', '\n')

/** The texts of a model's list that say something. */
export const comTexto = (valor: unknown): string[] =>
  Array.isArray(valor) ? valor.filter((texto) => aparar(texto)) : []

const numerar = (i: number) => `e${`${i + 1}`.padStart(2, '0')}`

const lerEstagio = (estagio: Registro, i: number) =>
  ({
    ...estagio,
    id: aparar(estagio.id) || numerar(i),
    nome_estagio: aparar(estagio.nome_estagio) || `Estágio ${i + 1}`,
    texto_narracao: lerNarracao(estagio.texto_narracao),
    cenario_padrao: comoTexto(estagio.cenario_padrao),
    iluminacao_padrao: comoTexto(estagio.iluminacao_padrao),
    elementos_concretos: comTexto(estagio.elementos_concretos),
  }) as EstagioBRV

/** The script that a model has answered, with what else it wrote; refused unless every stage has words to speak. */
export function lerRoteiro(resposta: Registro, pedido: Pedido, recusa: string): RoteiroBRV {
  const estagios: unknown[] = Array.isArray(resposta.estagios) ? resposta.estagios : []
  const narrados = estagios.filter(ehRegistro).filter(({ texto_narracao }) => aparar(texto_narracao))
  if (!narrados.length || narrados.length < estagios.length) throw new Error(recusa)
  return {
    ...resposta,
    titulo_episodio: aparar(resposta.titulo_episodio) || pedido.titulo,
    papel_identificado: aparar(resposta.papel_identificado) || pedido.papel || pedido.titulo,
    duracao_estimada_min: Number(resposta.duracao_estimada_min) || pedido.minutos,
    genero: pedido.genero as GeneroBRV,
    estagios: narrados.map(lerEstagio),
  }
}

export function avisarSemElementos({ estagios }: RoteiroBRV): void {
  for (const { id, nome_estagio, elementos_concretos } of estagios) {
    if (elementos_concretos?.length) continue
    console.warn(
      `[BRV][roteiro] AVISO: estágio "${nome_estagio}" (${id}) sem elementos_concretos — suas cenas usarão só o cenário e a iluminação.`,
    )
  }
}

const PAPEIS_DE_HUMOR: PapelHumor[] = ['setup', 'punchline', 'callback', 'emocional']

/** The lines that a model marked, as far as each has words and a known role; null when it gave no list. */
export function lerLinhasDeHumor(valor: unknown): NonNullable<EstagioBRV['linhas_humor']> | null {
  if (!Array.isArray(valor)) return null
  return valor.filter(
    (linha) => ehRegistro(linha) && aparar(linha.texto) && PAPEIS_DE_HUMOR.includes(linha.papel as PapelHumor),
  )
}

/** The beginning of a narration, by which the viewer stays or goes. */
export const ganchoDe = (narracao: string): string => narracao.trim().split(/\s+/).slice(0, 25).join(' ')
