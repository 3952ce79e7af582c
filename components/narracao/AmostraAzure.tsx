import { useMutation } from '@tanstack/react-query'
import { useState } from 'react'
import { Falha } from '@/components/ui/Falha'
import type { VozAzure } from '@/comum/vozes'
import { api, textoDoErro } from '@/pagina/api/cliente'
import { enderecoDaAmostra } from '@/pagina/api/vozes'
import { useProjeto } from '@/pagina/estado/projeto'

const LIMITE_MS = 95_000

/** Speaks a sentence with the chosen voice and profile; the same pair is made once. */
export function AmostraAzure({ voz, disabled }: { voz: VozAzure | undefined; disabled: boolean }) {
  const perfil = useProjeto((projeto) => projeto.perfilAzure)
  const [amostras, setAmostras] = useState<Record<string, string>>({})
  const [endereco, setEndereco] = useState('')
  const gerar = useMutation({
    mutationFn: async () => {
      if (!voz) return
      const chave = `${voz.shortName}|${perfil}`
      const pronta = amostras[chave]
      if (pronta) return setEndereco(pronta)
      setEndereco('')
      const sinal = AbortSignal.timeout(LIMITE_MS)
      const corpo = { vozShortName: voz.shortName, locale: voz.locale, perfil }
      const { caminho } = await api('POST /api/azure-speech/amostra', { corpo, sinal }).catch((erro) => {
        if (!sinal.aborted) throw erro
        throw new Error('A geração da amostra demorou mais que 95s no navegador e foi cancelada — tente novamente.')
      })
      const nova = enderecoDaAmostra(caminho)
      setAmostras((antes) => ({ ...antes, [chave]: nova }))
      setEndereco(nova)
    },
  })
  return (
    <>
      <button
        type="button"
        className="botao botao-pequeno"
        disabled={!voz || gerar.isPending || disabled}
        onClick={() => gerar.mutate()}
      >
        {gerar.isPending ? 'Gerando amostra...' : '🔊 Ouvir amostra'}
      </button>
      <Falha className="basis-full text-sm">{gerar.error && textoDoErro(gerar.error, 'Falha ao gerar amostra.')}</Falha>
      {/* biome-ignore lint/a11y/useMediaCaption: a sample of a voice has nothing to read */}
      {endereco && <audio className="w-full" src={endereco} controls />}
    </>
  )
}
