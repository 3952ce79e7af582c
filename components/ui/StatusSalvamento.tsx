import { useEffect } from 'react'
import { tentarNovamente, useSalvamento } from '@/pagina/api/salvar-config'

const SUCESSO_MS = 6000

/** How the last change of a setting fared, in the corner of every screen. A success leaves by itself. */
export function StatusSalvamento() {
  const estado = useSalvamento((salvamento) => salvamento.estado)
  useEffect(() => {
    if (estado?.tipo !== 'ok') return
    const relogio = setTimeout(() => useSalvamento.setState({ estado: null }), SUCESSO_MS)
    return () => clearTimeout(relogio)
  }, [estado])
  if (!estado) return null
  const falhou = estado.tipo === 'erro'
  return (
    <p role={falhou ? 'alert' : 'status'} className="recado max-w-lg text-sm" data-tom={falhou ? 'erro' : 'ok'}>
      {estado.tipo === 'salvando' && <span className="giro" />}
      {estado.tipo === 'ok' && '✓ '}
      {estado.mensagem}
      {falhou && (
        <button type="button" className="botao botao-pequeno" onClick={tentarNovamente}>
          Tentar novamente
        </button>
      )}
    </p>
  )
}
