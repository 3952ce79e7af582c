import { comoTexto } from '@/comum/registro'
import { ErroApp } from '@/lib/base/erro-app'
import { lerCorpo } from '@/lib/base/rota'
import { umaSoVez } from '@/lib/base/uma-so-vez'
import { obterDoreravizovApiKey } from '@/lib/secrets/config-usuario'
import { resolverVoz } from './audio-vozes'
import { falarComDoreRavizov } from './dore-ravizov'
import { PRESET_LUNEDRA } from './presets-voz'

/** How a premium voice sounds, as MP3. */
export async function previaPremium(pedido: Request): Promise<Uint8Array<ArrayBuffer>> {
  const chave = await obterDoreravizovApiKey()
  if (!chave) throw new ErroApp(500, 'DORERAVIZOV_API_KEY ausente no .env.local')
  const corpo = await lerCorpo(pedido).catch(() => {
    throw new ErroApp(400, 'Body JSON inválido.')
  })
  const { vozId, texto } = (corpo ?? {}) as { vozId?: unknown; texto?: unknown }
  const { voz } = resolverVoz(vozId || 'ravel')
  const fala = { texto: comoTexto(texto) || PRESET_LUNEDRA.textoPrevia, voiceId: voz.id }
  const previa = {
    chave,
    ...fala,
    titulo: `previa-${voz.nome.toLowerCase().replace(/\s+/g, '-')}`,
    consultas: 40,
    mensagens: {
      falhou: 'DoreRavizov: geração de prévia falhou',
      demorou: 'DoreRavizov: timeout aguardando prévia',
      semAudio: (status: number) => `Falha ao baixar prévia: ${status}`,
    },
    erro: (status: number, mensagem: string) => new ErroApp(status, mensagem),
  }
  return umaSoVez(['previa', fala], () => falarComDoreRavizov(previa))
}
