import { TocadorNarracao } from '@/components/narracao/TocadorNarracao'
import { VozNarracaoProjeto } from '@/components/narracao/VozNarracaoProjeto'
import { formatarDuracao } from '@/comum/formatos'
import { NOMES_PROVEDORES_NARRACAO, ROTULOS_PERFIS_NARRACAO } from '@/comum/rotulos-voz'
import { useNomeDaVozNarrada } from '@/pagina/estado/documentario'
import { useProjeto } from '@/pagina/estado/projeto'

/** The narration that exists: its sound, who spoke it, and which voice the next one will have. */
export function NarracaoPronta() {
  const slug = useProjeto((projeto) => projeto.slugSalvo)
  const segundos = useProjeto((projeto) => projeto.duracaoAudioSeg)
  const recuperada = useProjeto((projeto) => projeto.narracaoRecuperada)
  const provedor = useProjeto((projeto) => projeto.provedorNarrado)
  const perfil = useProjeto((projeto) => projeto.perfilNarrado)
  const voz = useNomeDaVozNarrada()
  if (!slug) return null
  const linhas = [
    segundos !== null && ['Duração', formatarDuracao(segundos)],
    ['Provedor', provedor ? NOMES_PROVEDORES_NARRACAO[provedor] : '—'],
    ['Voz', voz ?? '—'],
    provedor === 'azureSpeech' && ['Perfil', perfil ? ROTULOS_PERFIS_NARRACAO[perfil] : '—'],
  ].filter((linha) => linha !== false)
  return (
    <>
      <section className="grid grid-cols-1 gap-3 rounded-md bg-elevado p-4">
        <h3 className="font-semibold">{recuperada ? '🔄 Narração recuperada' : '✅ Narração pronta'}</h3>
        <TocadorNarracao
          slug={slug}
          segundos={segundos ?? 0}
          falha="Não foi possível carregar o áudio da dublagem — o arquivo pode estar ausente ou corrompido. Tente gerar a dublagem novamente."
        />
        <dl className="flex flex-wrap gap-x-6 gap-y-1 text-sm">
          {linhas.map(([nome, valor]) => (
            <div key={nome} className="flex gap-2">
              <dt className="text-fraco">{nome}</dt>
              <dd>{valor}</dd>
            </div>
          ))}
        </dl>
      </section>
      <div className="*:p-0">
        <VozNarracaoProjeto slug={slug} />
      </div>
    </>
  )
}
