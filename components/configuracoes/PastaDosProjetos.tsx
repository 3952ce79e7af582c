import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { Desfecho, falhou, useAcao } from '@/components/ui/Desfecho'
import type { ObjetoLumora } from '@/comum/objeto-lumora'
import { podeReiniciar } from '@/pagina/acoes/reiniciar'
import { lumora } from '@/pagina/desktop'

type Acao = 'escolhendo' | 'abrindo' | 'reiniciando'

function Pasta({ desktop }: { desktop: ObjetoLumora }) {
  const { data: atual, isError } = useQuery({
    queryKey: ['pasta-projetos'],
    queryFn: () => desktop.pastas.obterPastaProjetos(),
  })
  const [emCurso, setEmCurso] = useState<Acao>('abrindo')
  /** Chosen now; it holds after a restart. */
  const [nova, setNova] = useState('')
  const { agir, ocupada, desfecho } = useAcao()
  const fazendo = (acao: Acao) => ocupada && emCurso === acao

  const escolher = async () => {
    const falha = 'Não foi possível escolher a pasta.'
    const fazer = async () => {
      const escolha = await desktop.pastas.escolherPastaProjetos()
      if (escolha.ok) setNova(escolha.pasta)
      else if ('erro' in escolha) return falhou(escolha.erro || falha)
    }
    setEmCurso('escolhendo')
    agir({ fazer, falha })
  }
  const abrir = () => {
    const falha = 'Não foi possível abrir a pasta.'
    const fazer = async () => ((await desktop.pastas.abrirPastaProjetos()).ok ? undefined : falhou(falha))
    setEmCurso('abrindo')
    agir({ fazer, falha })
  }
  const reiniciar = () => {
    const falha = 'Não foi possível reiniciar automaticamente — feche e abra o app manualmente.'
    setEmCurso('reiniciando')
    agir({ fazer: async () => void ((await podeReiniciar()) && (await desktop.app.reiniciar())), falha })
  }
  return (
    <>
      <p className="text-suave">Onde os vídeos, imagens e projetos gerados são salvos.</p>
      <div className="flex flex-wrap items-center gap-2">
        <div className="min-w-64 flex-1 rounded-md bg-fundo px-3 py-2">
          {atual ? (
            <>
              <p className="truncate font-mono text-sm" title={atual.pasta}>
                {atual.pasta}
              </p>
              <p className="text-fraco text-xs">
                {atual.configuradaPeloUsuario ? 'pasta escolhida por você' : 'pasta padrão'}
              </p>
            </>
          ) : (
            <p className={`text-sm ${isError ? 'text-erro' : 'text-fraco'}`}>
              {isError ? 'Não foi possível carregar a pasta configurada.' : 'Carregando...'}
            </p>
          )}
        </div>
        <button type="button" className="botao" disabled={ocupada} onClick={escolher}>
          {fazendo('escolhendo') ? 'Abrindo diálogo...' : 'Escolher pasta'}
        </button>
        <button type="button" className="botao" disabled={ocupada} onClick={abrir}>
          {fazendo('abrindo') ? 'Abrindo...' : 'Abrir pasta'}
        </button>
      </div>
      {nova && (
        <div className="nota flex flex-wrap items-center gap-3" data-tom="aviso">
          <p className="min-w-0 flex-1">
            Nova pasta salva: {nova}. O app continua usando a pasta anterior até você reiniciar.
          </p>
          <button type="button" className="botao botao-pequeno" disabled={ocupada} onClick={reiniciar}>
            {fazendo('reiniciando') ? 'Reiniciando...' : 'Reiniciar agora'}
          </button>
        </div>
      )}
      <Desfecho de={desfecho} />
    </>
  )
}

/** Where everything that the user makes is kept. Only the desktop application can change it. */
export function PastaDosProjetos() {
  const desktop = lumora()
  return (
    <section className="grid grid-cols-1 gap-3 border-linha border-t py-5">
      <h3 className="font-semibold text-lg">📁 Pasta dos projetos</h3>
      {desktop ? <Pasta desktop={desktop} /> : <p className="text-fraco">Disponível apenas no aplicativo desktop.</p>}
    </section>
  )
}
