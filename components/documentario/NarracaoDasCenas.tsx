import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { TocadorNarracao } from '@/components/narracao/TocadorNarracao'
import { VozNarracaoProjeto } from '@/components/narracao/VozNarracaoProjeto'
import type { Episodio } from '@/comum/episodio'
import { ROTULOS_PERFIS_NARRACAO } from '@/comum/rotulos-voz'
import { ehPerfilNarracao, nomeDaVoz } from '@/comum/vozes'
import { abrirPastaDoProjeto } from '@/pagina/acoes/abrir-pasta'
import { narrarESegmentar } from '@/pagina/acoes/cenas'
import { consultaVozesAzure } from '@/pagina/api/vozes'

/** Who spoke the narration, as far as the scenes remember. */
function useNarrador({ provedorNarracao, vozId, perfilNarracaoAzure: perfil }: Episodio): string {
  const { data } = useQuery(consultaVozesAzure)
  const voz = vozId && (nomeDaVoz(vozId, data?.vozes) || vozId)
  if (provedorNarracao !== 'azureSpeech') return `Provedor: DoreRavizov · Voz: ${voz || 'voz desconhecida'}`
  const rotulo = ehPerfilNarracao(perfil) ? ROTULOS_PERFIS_NARRACAO[perfil] : perfil
  return [
    'Provedor: Microsoft Azure Speech',
    `Voz: ${voz || 'desconhecida'}`,
    vozId && `ShortName: ${vozId}`,
    rotulo && `Perfil: ${rotulo}`,
  ]
    .filter(Boolean)
    .join(' · ')
}

/** The narration that the scenes follow: to be heard once more, or made anew, before pictures are paid for. */
export function NarracaoDasCenas({ slug, episodio }: { slug: string; episodio: Episodio }) {
  const narrador = useNarrador(episodio)
  const [trocandoVoz, setTrocandoVoz] = useState(false)
  return (
    <section className="grid grid-cols-1 gap-3 rounded-md bg-elevado p-4">
      <div>
        <h3 className="font-semibold">✅ Dublagem concluída</h3>
        <p className="text-sm text-suave">{narrador}</p>
      </div>
      <TocadorNarracao
        slug={slug}
        segundos={episodio.duracaoRealSeg || episodio.duracaoSeg || 0}
        falha="Não foi possível carregar o áudio da dublagem — o arquivo pode estar ausente ou corrompido."
      />
      <div className="flex flex-wrap gap-2">
        <button type="button" className="botao botao-quieto botao-pequeno" onClick={() => abrirPastaDoProjeto(slug)}>
          📁 Abrir pasta
        </button>
        <button type="button" className="botao botao-quieto botao-pequeno" onClick={() => narrarESegmentar()}>
          🎙️ Redublar
        </button>
      </div>
      <details
        className="secao -my-2"
        open={trocandoVoz}
        onToggle={({ currentTarget }) => setTrocandoVoz(currentTarget.open)}
      >
        <summary>🎤 Voz da narração</summary>
        {trocandoVoz && (
          <div className="*:bg-transparent *:p-0">
            <VozNarracaoProjeto slug={slug} />
          </div>
        )}
      </details>
    </section>
  )
}
