/** What an error's body tells about itself; nothing else of a remote body is ever shown or logged. */
function codigoDoErro(corpo: string): string | null {
  try {
    const { error, code } = JSON.parse(corpo)
    const codigo = error?.code ?? code
    return typeof codigo === 'string' && /^[\w.-]{1,80}$/.test(codigo) ? codigo : null
  } catch {
    return null
  }
}

interface ResumoDoErro {
  /** For the log. */
  corpo: string
  /** For the user. */
  detalhes: string
}

export async function resumirErro(resposta: Response): Promise<ResumoDoErro> {
  const texto = await resposta.text().catch(() => null)
  const codigo = texto && codigoDoErro(texto)
  const detalhes = `Azure Speech respondeu HTTP ${resposta.status}`
  if (codigo) return { corpo: JSON.stringify({ error: { code: codigo } }), detalhes: `${detalhes} · código ${codigo}.` }
  const corpo = texto
    ? `(corpo remoto omitido por segurança · ${texto.length} caracteres)`
    : texto === null
      ? '(corpo não pôde ser lido)'
      : '(vazio)'
  return { corpo, detalhes: `${detalhes}.` }
}

const POR_STATUS: Record<number, string> = {
  401: 'Chave do Azure Speech inválida ou não autorizada (HTTP 401). Confira a chave configurada.',
  403: 'Acesso negado pelo Azure Speech (HTTP 403) — confira se o recurso/plano tem permissão para este endpoint.',
  404: 'O endpoint do Azure Speech retornou 404 (não encontrado) — o endpoint pode ter sido montado incorretamente (host/caminho). Confira a região configurada, mas o 404 por si só não confirma que a região está errada.',
  429: 'Limite de requisições do Azure Speech atingido (HTTP 429) — o limite do recurso pode ter sido alcançado.',
}

const OUTROS_STATUS = {
  vozes: (status: number) => `Falha ao carregar a lista de vozes (HTTP ${status}).`,
  sintese: (status: number) => `Falha ao gerar a amostra de áudio (HTTP ${status}).`,
  teste: (status: number) => `O Azure Speech respondeu HTTP ${status}.`,
}

export function mensagemDoStatus(status: number, operacao: keyof typeof OUTROS_STATUS): string {
  if (status >= 500) {
    return `O Azure Speech está temporariamente indisponível (HTTP ${status}) — tente novamente em instantes.`
  }
  return POR_STATUS[status] ?? OUTROS_STATUS[operacao](status)
}
