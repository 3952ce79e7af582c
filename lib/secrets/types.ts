import type { CampoChave, StatusChaves } from '@/comum/chaves'

/** Where the user's keys lie. A failure is a rejection whose message names the cause. */
export interface SecretStore {
  /** The key itself, for immediate use inside the server: never answered to the page, never logged. */
  obter(campo: CampoChave): Promise<string | undefined>
  salvar(campo: CampoChave, valor: string): Promise<void>
  remover(campo: CampoChave): Promise<void>
  status(): Promise<StatusChaves>
}

/** Outside the desktop shell, a key that is not saved may come from here. */
export const ENV_VAR_POR_CAMPO: Record<CampoChave, string> = {
  togetherApiKey: 'TOGETHER_API_KEY',
  geminiApiKey: 'GEMINI_API_KEY',
  doreravizovApiKey: 'DORERAVIZOV_API_KEY',
  hfToken: 'HF_TOKEN',
  azureSpeechKey: 'AZURE_SPEECH_KEY',
  groqApiKey: 'GROQ_API_KEY',
  openrouterApiKey: 'OPENROUTER_API_KEY',
  agnesApiKey: 'AGNES_API_KEY',
  r2AccessKeyId: 'AGNES_R2_ACCESS_KEY_ID',
  r2SecretAccessKey: 'AGNES_R2_SECRET_ACCESS_KEY',
}
