import { Marcador } from '@/components/ui/Marcador'
import { useConfigEdicao } from '@/pagina/api/edicao'

/** How all sounds of the film come together. */
export function Mixagem() {
  const { config, mudar } = useConfigEdicao('preMix')
  return (
    <>
      <h3 className="font-semibold">Mixagem final</h3>
      <Marcador marcado={config.limiterAtivado} aoMudar={(limiterAtivado) => mudar({ limiterAtivado })}>
        Limiter (evita clipping)
      </Marcador>
      <Marcador marcado={config.exportarStems} aoMudar={(exportarStems) => mudar({ exportarStems })}>
        Exportar stems (narração/música/SFX/master separados)
      </Marcador>
    </>
  )
}
