import { RetomarProjetoPorSlug } from '@/components/projetos/RetomarProjetoPorSlug'
import { useCanalAtivo, useEstadoImagens, useFaseDocumentario, useNarracaoPronta } from '@/pagina/estado/documentario'
import { estadoDaNarracao, useProjeto } from '@/pagina/estado/projeto'
import { EscolhaNarrador } from './EscolhaNarrador'
import { FluxoRoteiro } from './FluxoRoteiro'
import { NarracaoPronta } from './NarracaoPronta'
import { TextoRoteiro } from './TextoRoteiro'

function RoteiroENarrador() {
  const fase = useFaseDocumentario()
  const canal = useCanalAtivo()
  const semNarrador = useProjeto(({ provedorNarracao, vozAzure }) => provedorNarracao === 'azureSpeech' && !vozAzure)
  const textoPerdido = useProjeto(
    ({ duracaoAudioSeg, narracaoFeitaDe, roteiro }) => duracaoAudioSeg !== null && !narracaoFeitaDe && !roteiro.trim(),
  )
  const narrada = fase === 'audio-pronto' || fase === 'gerando-cenas'
  return (
    <div className="grid grid-cols-1 gap-5">
      {canal && (
        <p className="flex flex-wrap items-center gap-2 text-sm text-suave">
          <span className="selo">
            {canal.icon} {canal.name}
          </span>
          Pipeline áudio-first: roteiro → dublagem → cenas temporais → imagens
        </p>
      )}
      {fase === 'input' && <RetomarProjetoPorSlug />}
      {textoPerdido && (
        <p className="nota text-pretty">
          ℹ️ A narração deste projeto foi recuperada com sucesso: o áudio está intacto, com provedor, voz e perfil
          confirmados. O texto do roteiro, porém, ainda não tinha sido salvo em disco nesta etapa e não pode ser
          restaurado automaticamente. Nada se perdeu no áudio — cole o roteiro novamente abaixo para editá-lo ou gerar
          as cenas.
        </p>
      )}
      <TextoRoteiro />
      {(!narrada || semNarrador) && (
        <EscolhaNarrador titulo="🎙️ Escolha a voz" cor={canal?.color ?? 'var(--color-canal)'} />
      )}
    </div>
  )
}

/** The script once there is one, with its review, the choice of the narrator and the narration that was made of it. */
export function PainelRoteiroNarrador() {
  const fase = useFaseDocumentario()
  const narracaoPronta = useNarracaoPronta()
  const desatualizada = useProjeto(estadoDaNarracao) === 'antiga'
  const { podeContinuarParaEdicao } = useEstadoImagens()
  return (
    <>
      <FluxoRoteiro />
      {narracaoPronta && desatualizada && (
        <p className="nota text-pretty" data-tom="aviso">
          ⚠️ O roteiro foi editado depois da dublagem atual — a dublagem, o SRT e as cenas prontas ainda refletem a
          versão anterior. Clique em "Regerar dublagem" para atualizar.
        </p>
      )}
      {podeContinuarParaEdicao ? (
        <details className="secao -my-2">
          <summary>⋯ Roteiro e narrador (concluídos)</summary>
          <div className="py-3">
            <RoteiroENarrador />
          </div>
        </details>
      ) : (
        <RoteiroENarrador />
      )}
      {(fase === 'audio-pronto' || fase === 'gerando-cenas') && <NarracaoPronta />}
    </>
  )
}
