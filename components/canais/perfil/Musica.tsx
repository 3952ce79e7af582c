import { useQuery } from '@tanstack/react-query'
import { Marcador } from '@/components/ui/Marcador'
import type { FormularioPerfilCanal } from '@/pagina/acoes/perfil-canal-formulario'
import { consultaBibliotecaMusica } from '@/pagina/api/bibliotecas'
import { Numero, type Passo } from './passo'

const MODOS = [
  { valor: 'automatica', rotulo: 'Automática — escolhe uma faixa local a cada vídeo' },
  { valor: 'escolher-por-video', rotulo: 'Escolher em cada vídeo' },
  { valor: 'sem-musica', rotulo: 'Sem música' },
] as const

/** Music is to be picked by itself, and there is none to pick from. */
export function useSemFaixas({ musicaModo }: FormularioPerfilCanal): boolean {
  const automatica = musicaModo === 'automatica'
  const { data, isError } = useQuery({ ...consultaBibliotecaMusica, enabled: automatica, refetchOnMount: 'always' })
  return automatica && (data ? !data.total : isError)
}

export function Musica({ form, mudar }: Passo) {
  const semFaixas = useSemFaixas(form)
  return (
    <>
      <fieldset className="grid grid-cols-1 gap-2" aria-label="Música">
        {MODOS.map(({ valor, rotulo }) => (
          <label key={valor} className="flex items-start gap-3">
            <input
              type="radio"
              name="musica-do-canal"
              className="mt-0.5"
              checked={form.musicaModo === valor}
              onChange={() => mudar({ musicaModo: valor })}
            />
            {rotulo}
          </label>
        ))}
      </fieldset>
      {semFaixas && (
        <div className="nota text-pretty" data-tom="aviso">
          <p className="font-semibold">⚠ Automática — nenhuma biblioteca configurada</p>
          <p className="text-sm">
            Ainda não há nenhuma pasta de música com faixas configurada. É possível salvar assim mesmo, mas a música
            automática não vai encontrar nenhuma faixa até uma biblioteca ser configurada (Biblioteca de Edição, fora
            deste assistente).
          </p>
        </div>
      )}
      {form.musicaModo !== 'sem-musica' && (
        <>
          <div className="w-40">
            <Numero rotulo="Volume (%)" campo="musicaVolume" form={form} mudar={mudar} />
          </div>
          <Marcador marcado={form.musicaDuckingAtivo} aoMudar={(musicaDuckingAtivo) => mudar({ musicaDuckingAtivo })}>
            Abaixar a música durante a narração (ducking)
          </Marcador>
          {form.musicaDuckingAtivo && (
            <div className="w-40">
              <Numero rotulo="Intensidade (%)" campo="musicaDuckingIntensidade" form={form} mudar={mudar} />
            </div>
          )}
          <Marcador
            marcado={form.musicaEvitarRepeticao}
            aoMudar={(musicaEvitarRepeticao) => mudar({ musicaEvitarRepeticao })}
          >
            Evitar repetir a mesma faixa em vídeos seguidos
          </Marcador>
          <Marcador marcado={form.musicaLoop} aoMudar={(musicaLoop) => mudar({ musicaLoop })}>
            Repetir em loop até o fim do vídeo
          </Marcador>
        </>
      )}
    </>
  )
}
