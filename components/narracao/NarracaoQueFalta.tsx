import { useProjeto } from '@/pagina/estado/projeto'
import { useTarefa } from '@/pagina/estado/tarefas'

/** Beside the button that narrates: how the last try failed, and what the next one will cost. */
export function NarracaoQueFalta() {
  const falhada = useProjeto((projeto) => projeto.narracaoFalhada)
  const voz = useProjeto(({ provedorNarracao, vozAzure, vozDoreRavizov }) =>
    provedorNarracao === 'azureSpeech' ? vozAzure : vozDoreRavizov,
  )
  const narrando = useTarefa('narracao') !== undefined
  // With another voice the next try is another narration.
  if (!falhada || narrando || (falhada.quem && falhada.quem.voz !== voz)) return null
  return (
    <p className="nota text-pretty" data-tom="erro" role="alert">
      {falhada.falha}
    </p>
  )
}
