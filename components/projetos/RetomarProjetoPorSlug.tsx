import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { Falha } from '@/components/ui/Falha'
import type { EstadoPipeline } from '@/comum/contratos/storyboard'
import { abrirProjeto } from '@/pagina/acoes/abrir-projeto'
import { api, ErroApi } from '@/pagina/api/cliente'
import { documentarioGuardado, esquecerDocumentario } from '@/pagina/estado/retomada'

const buscarNarrado = (slug: string) => api('GET /api/projetos/<slug>/qv-state', { slug })

function Encontrado({ projeto, aoDispensar }: { projeto: EstadoPipeline; aoDispensar: () => void }) {
  const { slug, totalDurationSec, prontos, totalShots, erros } = projeto
  return (
    <section className="nota flex flex-wrap items-center gap-3">
      <div className="min-w-0 flex-1">
        <b className="block font-semibold">🔄 Projeto interrompido encontrado</b>
        <p className="text-sm text-suave">
          {slug} · {Math.round(totalDurationSec)}s · {prontos}/{totalShots} shots
          {erros > 0 && <span className="text-erro"> · {erros} com erro</span>}
        </p>
      </div>
      <button type="button" className="botao botao-pequeno" onClick={() => abrirProjeto(slug, { recuperada: true })}>
        Retomar
      </button>
      <button
        type="button"
        className="botao botao-quieto botao-pequeno"
        aria-label="Dispensar este projeto"
        onClick={aoDispensar}
      >
        ✕
      </button>
    </section>
  )
}

/** Finds a narrated documentary whose production was interrupted: the one last in hand, or one that the user names. */
export function RetomarProjetoPorSlug() {
  const [digitado, setDigitado] = useState('')
  const [encontrado, setEncontrado] = useState<EstadoPipeline | null>(null)
  const [erro, setErro] = useState('')
  const [guardado, setGuardado] = useState(documentarioGuardado)
  const { data: ultimo, isLoading } = useQuery({
    queryKey: ['projeto-interrompido', guardado],
    queryFn: () => buscarNarrado(guardado ?? ''),
    enabled: guardado !== null,
  })
  if (isLoading) return <div className="h-8" /> // the form's place: the script's field stands below
  const projeto = encontrado ?? ultimo
  if (projeto) {
    const dispensar = () => {
      esquecerDocumentario()
      setGuardado(null)
      setEncontrado(null)
    }
    return <Encontrado projeto={projeto} aoDispensar={dispensar} />
  }
  const buscar = async () => {
    const slug = digitado.trim()
    if (!slug) return
    setErro('')
    try {
      setEncontrado(await buscarNarrado(slug))
    } catch (falha) {
      setErro(falha instanceof ErroApi ? 'Projeto não encontrado.' : 'Erro ao buscar projeto.')
    }
  }
  return (
    <form
      className="flex flex-wrap items-center gap-3 text-sm"
      onSubmit={(evento) => {
        evento.preventDefault()
        buscar()
      }}
    >
      <label className="flex min-w-0 items-center gap-3 text-suave">
        <span className="whitespace-nowrap">🔄 Retomar projeto pelo slug</span>
        <input
          className="campo min-h-8 min-w-0 max-w-64 py-1"
          placeholder="ex: episodio-quorvel"
          value={digitado}
          onChange={({ target }) => setDigitado(target.value)}
        />
      </label>
      <button type="submit" className="botao botao-pequeno">
        Buscar
      </button>
      <Falha className="w-full">{erro}</Falha>
    </form>
  )
}
