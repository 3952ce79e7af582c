/**
 * Address and usual time limit of every outside service; no other place names an address.
 * `LUMORA_URL_<SERVICE>` puts another scheme, host and port in its place: tests and the demonstration
 * point there at the simulator. A part in braces is filled in by the caller, or with what stands after "=".
 */
const SERVICOS = {
  GEMINI: { origem: 'https://generativelanguage.googleapis.com', limiteMs: 90_000 },
  GROQ: { origem: 'https://api.groq.com', limiteMs: 120_000 },
  GITHUB_MODELS: { origem: 'https://models.inference.ai.azure.com', limiteMs: 120_000 },
  OPENROUTER: { origem: 'https://openrouter.ai', limiteMs: 120_000 },
  CLOUDFLARE: { origem: 'https://api.cloudflare.com', limiteMs: 120_000 },
  R2: { origem: 'https://{conta}.r2.cloudflarestorage.com', limiteMs: 60_000 },
  AZURE_SPEECH: { origem: 'https://{regiao}.tts.speech.microsoft.com', limiteMs: 60_000 },
  // The service has no published address, and an invented one could belong to a stranger who would get the key.
  DORERAVIZOV: { origem: 'https://doreravizov.invalid', limiteMs: 60_000 },
  TOGETHER: { origem: 'https://api.together.xyz', limiteMs: 60_000 },
  LEONARDO: { origem: 'https://cloud.leonardo.ai', limiteMs: 30_000 },
  HUGGINGFACE: { origem: 'https://{subdominio=router.}huggingface.co', limiteMs: 60_000 },
  POLLINATIONS: { origem: 'https://image.pollinations.ai', limiteMs: 60_000 },
  AGNES: { origem: 'https://apihub.agnes-ai.com', limiteMs: 30_000 },
  NOTICIAS: { origem: 'https://news.google.com', limiteMs: 15_000 },
  INTERNET: { origem: 'https://www.gstatic.com', limiteMs: 6_000 },
} as const

export type Servico = keyof typeof SERVICOS

export const limiteDoServico = (servico: Servico): number => SERVICOS[servico].limiteMs

/** Scheme, host and port of a service. */
export function origemDoServico(servico: Servico, partes: Record<string, string> = {}): string {
  const trocada = process.env[`LUMORA_URL_${servico}`]?.trim()
  if (trocada) return new URL(trocada).origin
  return SERVICOS[servico].origem.replace(/\{(\w+)=?(.*?)\}/g, (_, nome, padrao) => partes[nome] ?? padrao)
}

/** The address of a path (beginning with "/") of a service. */
export const enderecoDoServico = (servico: Servico, caminho: string, partes?: Record<string, string>): string =>
  origemDoServico(servico, partes) + caminho

/** Whether a host stands in for a service: the simulator, or a server of the user's own. */
export const ehHostTrocado = (host: string): boolean =>
  Object.entries(process.env).some(
    ([nome, valor = '']) =>
      /^(LUMORA_URL_\w+|AGNES_API_BASE_URL)$/.test(nome) && URL.canParse(valor) && new URL(valor).hostname === host,
  )
