import { BlocoEdicao } from '@/components/edicao/BlocoEdicao'
import { ListaCenas } from '@/components/images/ListaCenas'
import { ProjetosDoCanal } from '@/components/projetos/ProjetosDoCanal'
import { NotaComBotao } from '@/components/ui/NotaComBotao'
import type { Episodio } from '@/comum/episodio'
import { esperaAprovacao } from '@/pagina/estado/derivados'
import { useAcompanharImagens } from '@/pagina/estado/imagens-do-projeto'
import { mudarProjeto, useProjeto } from '@/pagina/estado/projeto'
import { CartaoProducao } from './CartaoProducao'
import { LUGARES, mostrarLugar } from './lugares'
import { ResumoEpisodio } from './ResumoEpisodio'
import { RevisaoStoryboard } from './RevisaoStoryboard'

/** The scenes wait for their review; while the script is being changed, only the way back to them shows. */
function Revisao() {
  const reaberto = useProjeto((projeto) => projeto.roteiroReaberto)
  if (!reaberto) {
    const editar = () => {
      mudarProjeto({ roteiroReaberto: true })
      mostrarLugar('roteiro')
    }
    return <RevisaoStoryboard onEditarRoteiro={editar} onAprovado={() => mostrarLugar('producao')} />
  }
  return (
    <NotaComBotao rotulo="Voltar à revisão" onClick={() => mudarProjeto({ roteiroReaberto: false })}>
      As cenas da narração atual continuam guardadas.
    </NotaComBotao>
  )
}

function Producao({ episodio }: { episodio: Episodio }) {
  useAcompanharImagens()
  if (esperaAprovacao(episodio)) {
    return (
      <>
        <Revisao />
        <BlocoEdicao />
      </>
    )
  }
  return (
    <>
      <div id={LUGARES.producao} className="grid grid-cols-1 items-start gap-4 lg:grid-cols-2">
        <ResumoEpisodio episodio={episodio} />
        <CartaoProducao />
      </div>
      {/* Before the scenes: a long film has more than a thousand of them. */}
      <BlocoEdicao />
      <ListaCenas episodio={episodio} />
    </>
  )
}

/** What is made of the scenes: their review, the engines of their pictures, and the pictures themselves. */
export function PainelProducao() {
  const episodio = useProjeto((projeto) => projeto.episodio)
  return (
    <div className="grid grid-cols-1 gap-4">
      <ProjetosDoCanal />
      {episodio && <Producao episodio={episodio} />}
    </div>
  )
}
