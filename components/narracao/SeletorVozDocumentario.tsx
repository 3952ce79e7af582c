import { type ChaveVozDoreRavizov, VOZES_DORERAVIZOV, type VozDoreRavizov } from '@/comum/vozes'
import { trocarVoz } from '@/pagina/acoes/narrador'
import { usePreferencias } from '@/pagina/estado/preferencias'
import { useProjeto } from '@/pagina/estado/projeto'
import { VozesAzure } from './VozesAzure'
import { VozRecomendadas } from './VozRecomendadas'

const VOZES = Object.entries(VOZES_DORERAVIZOV) as [ChaveVozDoreRavizov, VozDoreRavizov][]

const trocarPeloId = (id: string) => {
  const voz = VOZES.find(([, voz]) => voz.id === id)
  if (voz) trocarVoz(voz[0])
}

/** The voices of the active service. The channel's colour marks the chosen one. */
export function SeletorVozDocumentario({ disabled, cor }: { disabled: boolean; cor: string }) {
  const provedorNarracao = useProjeto((projeto) => projeto.provedorNarracao)
  const vozDoreRavizov = useProjeto((projeto) => projeto.vozDoreRavizov)
  const deHistorias = usePreferencias((preferencias) => preferencias.channelId === 'lunedra')
  return (
    <div className="grid grid-cols-1 gap-3" style={{ '--cor': cor } as React.CSSProperties}>
      {provedorNarracao === 'azureSpeech' ? (
        <VozesAzure disabled={disabled} />
      ) : (
        <fieldset className="grid grid-cols-3 gap-2" aria-label="Voz" disabled={disabled}>
          {VOZES.map(([chave, { nome, estilo, genero }]) => (
            <button
              key={chave}
              type="button"
              className="opcao"
              aria-pressed={chave === vozDoreRavizov}
              onClick={() => trocarVoz(chave)}
            >
              <b className="block font-semibold text-texto">{nome}</b>
              <span className="block text-xs">{estilo[0] ?? genero}</span>
            </button>
          ))}
        </fieldset>
      )}
      {provedorNarracao === 'doreravizov' && deHistorias && (
        <VozRecomendadas channelId="lunedra" disabled={disabled} onVozSelecionada={trocarPeloId} />
      )}
    </div>
  )
}
