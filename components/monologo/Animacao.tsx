import { useQuery } from '@tanstack/react-query'
import { Marcador } from '@/components/ui/Marcador'
import { abrirPastaLocal } from '@/pagina/acoes/abrir-pasta'
import { animarCenasBRV } from '@/pagina/acoes/monologo/filme'
import { consultaEdicaoBRV } from '@/pagina/api/monologo'
import { mudarMonologo, useMonologo, useTrabalhoBRV } from '@/pagina/estado/monologo'
import { useMotorAnimacaoBRV } from '@/pagina/estado/monologo-motores'
import { BotaoDoPasso } from './BotaoDoPasso'
import { EdicaoProfissionalToggle } from './EdicaoProfissionalToggle'
import { MotorAnimacao } from './MotorAnimacao'

/** Another picture was made since the film: it does not show it. */
function FilmeAntigo() {
  const filme = useMonologo(({ resultado }) => resultado?.previewComTransicoesPath ?? resultado?.pastaClipes)
  if (!filme) return null
  return (
    <p className="flex flex-wrap items-center gap-x-3 text-aviso text-sm">
      <span className="min-w-0 flex-1">
        ⚠️ O vídeo é mais antigo que as imagens. Anime de novo para que ele mostre as de agora.
      </span>
      <button type="button" className="botao botao-quieto botao-pequeno" onClick={() => abrirPastaLocal(filme)}>
        📁 Abrir vídeo anterior
      </button>
    </p>
  )
}

function Opcoes({ slug }: { slug: string }) {
  const { gerarPreviewComTransicoes, legendas } = useMonologo()
  const { confirmado } = useMotorAnimacaoBRV()
  const { ocupado } = useTrabalhoBRV()
  const { isFetched } = useQuery(consultaEdicaoBRV(slug))
  const edicao = <EdicaoProfissionalToggle key={slug} slug={slug} />
  if (!isFetched) return edicao // what stands below it would move when it arrives
  return (
    <>
      {edicao}
      <Marcador
        marcado={gerarPreviewComTransicoes}
        disabled={ocupado}
        aoMudar={(sim) => mudarMonologo({ gerarPreviewComTransicoes: sim })}
      >
        Gerar também o vídeo com transições entre as cenas (crossfade + cortes de impacto — padrão v8.2; desmarque se só
        quiser os clipes numerados pra montar manualmente)
      </Marcador>
      {gerarPreviewComTransicoes && (
        <Marcador marcado={legendas} disabled={ocupado} aoMudar={(sim) => mudarMonologo({ legendas: sim })}>
          Queimar legendas palavra-a-palavra no vídeo final (Whisper, sem custo)
        </Marcador>
      )}
      <MotorAnimacao />
      <BotaoDoPasso
        fazer={animarCenasBRV}
        fazendo={ocupado && 'Dando movimento às imagens e montando o vídeo final...'}
        secundario={!confirmado}
        aviso={<FilmeAntigo />}
      >
        🎬 6. Dar movimento às imagens e exportar
      </BotaoDoPasso>
    </>
  )
}

/** How the pictures become the film. */
export function Animacao() {
  const fase = useMonologo((monologo) => monologo.fase)
  const slug = useMonologo((monologo) => monologo.slug)
  return fase === 'imagens' && slug ? <Opcoes slug={slug} /> : null
}
