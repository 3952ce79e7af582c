import { ModelSlots } from '@/components/model-catalog/ModelSlots'
import { Segmentos } from '@/components/ui/Segmentos'
import type { CredenciaisMotorImagem } from '@/comum/contratos/imagens'
import { contar } from '@/comum/formatos'
import { MODOS_MOTOR_IMAGEM, PRESETS_HIBRIDO_IMAGEM } from '@/comum/imagens/motores'
import { distribuirMotoresImagem } from '@/comum/imagens/plano-motor'
import { type MotorEscolhido, temChaves } from '@/pagina/estado/motor-imagens'

const PRESETS = PRESETS_HIBRIDO_IMAGEM.map(({ rotulo, percentual }) => ({
  valor: percentual,
  rotulo: `${rotulo} (${percentual}/${100 - percentual})`,
}))

/** Which engine gets how many pictures. */
function distribuicao(total: number, { modo, percentualAgnes }: MotorEscolhido): string {
  if (modo !== 'hibrido') {
    return `${contar(total, 'imagem', 'imagens')} com ${MODOS_MOTOR_IMAGEM.find(({ id }) => id === modo)?.titulo}`
  }
  const agnes = distribuirMotoresImagem(total, percentualAgnes).filter((motor) => motor === 'agnes').length
  const [daAgnes, daTogether] = [agnes, total - agnes].map((quantas) => contar(quantas, 'imagem', 'imagens'))
  return `${daAgnes} Agnes · ${daTogether} Together · ${total} total`
}

function Divisao({ percentual, aoMudar }: { percentual: number; aoMudar: (percentual: number) => void }) {
  return (
    <div className="grid grid-cols-1 gap-2">
      <p className="flex justify-between text-sm text-suave">
        <span>Agnes: {percentual}%</span>
        <span>Together: {100 - percentual}%</span>
      </p>
      <input
        type="range"
        aria-label="Parte da Agnes"
        min={0}
        max={100}
        step={5}
        value={percentual}
        onChange={({ target }) => aoMudar(Number(target.value))}
      />
      <Segmentos rotulo="Divisão" opcoes={PRESETS} valor={percentual} aoEscolher={aoMudar} />
    </div>
  )
}

interface Props {
  /** How many pictures there are to be. */
  total: number
  escolhido: MotorEscolhido
  credenciais?: CredenciaisMotorImagem
  aoEscolher: (escolhido: MotorEscolhido) => void
}

/** The engines that can make the pictures, one of them or two. */
export function EscolhaMotorImagens({ total, escolhido, credenciais, aoEscolher }: Props) {
  const { modo, percentualAgnes } = escolhido
  return (
    <>
      <div className="grid grid-cols-[repeat(auto-fit,minmax(190px,1fr))] gap-2">
        {MODOS_MOTOR_IMAGEM.map(({ id, icone, titulo, texto }) => {
          const pronto = temChaves(id, credenciais)
          return (
            <button
              key={id}
              type="button"
              className="opcao p-3"
              aria-pressed={pronto && id === modo}
              disabled={!pronto}
              onClick={() => aoEscolher({ modo: id, percentualAgnes })}
            >
              <b className="block font-semibold text-texto">
                {icone} {titulo}
              </b>
              <span className="block text-sm">
                {pronto ? texto : `${titulo} não configurado${id === 'hibrido' ? 's' : ''}`}
              </span>
            </button>
          )
        })}
      </div>
      {(modo === 'together' || modo === 'openrouter') && temChaves(modo, credenciais) && (
        <ModelSlots key={modo} provider={modo} modality="image" />
      )}
      <p className="text-pretty text-fraco text-sm">
        🆓 Agnes é o motor recomendado (grátis/BYOK). ⚡ Together usa créditos da conta — só será utilizado quando
        selecionado manualmente aqui.
      </p>
      {modo === 'hibrido' && (
        <Divisao percentual={percentualAgnes} aoMudar={(parte) => aoEscolher({ modo, percentualAgnes: parte })} />
      )}
      {temChaves(modo, credenciais) && <p>{distribuicao(total, escolhido)}</p>}
    </>
  )
}
