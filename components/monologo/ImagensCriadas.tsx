import { ListaLonga } from '@/components/ui/ListaLonga'
import { mudarMonologo, useMonologo } from '@/pagina/estado/monologo'
import { useMotorImagensBRV, useQuemDesenhouBRV } from '@/pagina/estado/monologo-motores'
import { ImagemDaCena } from './ImagemDaCena'
import { MotorImagens } from './MotorImagens'

const ALTURA_CARTAO = 350

function MotorPorImagem() {
  const aberto = useMonologo((monologo) => monologo.motorPorImagem)
  const { plano } = useMotorImagensBRV()
  if (!plano) return null
  return (
    <button
      type="button"
      className="botao botao-pequeno justify-self-start"
      aria-expanded={aberto}
      onClick={() => mudarMonologo({ motorPorImagem: !aberto })}
    >
      {aberto ? 'Ocultar motor por imagem' : 'Ver/ajustar motor por imagem'}
    </button>
  )
}

/** Another picture may be bought only where its scene is in a plan that holds. */
function MotorACombinar({ total }: { total: number }) {
  const fase = useMonologo((monologo) => monologo.fase)
  const { plano, confirmado } = useMotorImagensBRV()
  return fase !== 'cenas' && plano && !confirmado ? <MotorImagens total={total} /> : null
}

/** The pictures that there are, each of which can be made anew. */
export function ImagensCriadas() {
  const quem = useQuemDesenhouBRV()
  const total = useMonologo((monologo) => monologo.totalImagens)
  const imagens = useMonologo((monologo) => monologo.imagens)
  return (
    <>
      {total !== null && (
        <p>
          🎨 {total} imagens geradas {quem} — revise abaixo e edite/regenere qualquer uma antes de animar.
        </p>
      )}
      {!!imagens?.length && (
        <>
          <MotorACombinar total={imagens.length} />
          <MotorPorImagem />
          <ListaLonga
            rotulo="Imagens do episódio"
            itens={imagens}
            porTrecho={4}
            altura={2 * ALTURA_CARTAO}
            className="grid-cols-1 sm:grid-cols-2"
          >
            {(imagem) => <ImagemDaCena key={imagem.indice} imagem={imagem} />}
          </ListaLonga>
        </>
      )}
    </>
  )
}
