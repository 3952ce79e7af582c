import { ErroApp, mensagemDe } from '@/lib/base/erro-app'
import { fetchComTimeout } from '@/lib/base/fetch-com-timeout'
import { enderecoDoServico, limiteDoServico } from '@/lib/base/servicos'

/** One report, as the news service lists it. */
export interface Manchete {
  titulo: string
  /** The outlet that published it. */
  veiculo: string
  data: Date
}

const DIAS = 7
const MAXIMO = 12
const NENHUMA = 'Não encontrei notícias dos últimos 7 dias sobre este tema. Verifique a internet ou tente outro tema.'

const ENTIDADES: Record<string, string> = { amp: '&', lt: '<', gt: '>', quot: '"', apos: "'", nbsp: ' ' }

/** The text between a tag and its end, on one line and without the marks that quote it in a prompt. */
function textoDe(item: string, nome: string): string {
  const [, texto = ''] = new RegExp(`<${nome}(?:\\s[^>]*)?>([^]*?)</${nome}>`).exec(item) ?? []
  return texto
    .replace(/^\s*<!\[CDATA\[|\]\]>\s*$/g, '')
    .replace(/&(?:#(\d{1,6})|#x([\da-f]{1,5})|(\w+));/gi, (entidade, decimal, hexadecimal, nomeada) => {
      if (nomeada) return ENTIDADES[nomeada.toLowerCase()] ?? entidade
      return String.fromCodePoint(decimal ? Number(decimal) : Number.parseInt(hexadecimal, 16))
    })
    .replace(/["“”]/g, "'")
    .replace(/\s+/g, ' ')
    .trim()
    .slice(0, 300)
}

/** The reports of a feed that are not older than a week, the newest first. */
function lerManchetes(feed: string): Manchete[] {
  const desde = Date.now() - DIAS * 86_400_000
  return feed
    .split(/<item\b/)
    .slice(1)
    .map((item) => {
      const veiculo = textoDe(item, 'source')
      const titulo = textoDe(item, 'title')
      const final = ` - ${veiculo}`
      return {
        titulo: titulo.endsWith(final) ? titulo.slice(0, -final.length) : titulo,
        veiculo,
        data: new Date(textoDe(item, 'pubDate')),
      }
    })
    .filter(({ titulo, veiculo, data }) => titulo && veiculo && data.getTime() >= desde)
    .sort((a, b) => b.data.getTime() - a.data.getTime())
    .slice(0, MAXIMO)
}

/** What the news tell of a theme. Without any, nobody may write a newscast. */
export async function buscarManchetes(tema: string): Promise<Manchete[]> {
  const consulta = new URLSearchParams({ q: `${tema.trim()} when:${DIAS}d`, hl: 'pt-BR', gl: 'BR', ceid: 'BR:pt-419' })
  const limite = limiteDoServico('NOTICIAS')
  let manchetes: Manchete[] = []
  try {
    const resposta = await fetchComTimeout(enderecoDoServico('NOTICIAS', `/rss/search?${consulta}`), {}, limite, limite)
    if (resposta.ok) manchetes = lerManchetes(await resposta.text())
    else console.warn(`[notícias] o serviço respondeu ${resposta.status}`)
  } catch (erro) {
    console.warn('[notícias]', mensagemDe(erro))
  }
  if (!manchetes.length) throw new ErroApp(500, NENHUMA)
  return manchetes
}
