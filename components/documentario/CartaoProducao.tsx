import { BotaoAnimacao } from '@/components/animacao/BotaoAnimacao'
import { SonsDasCenas } from '@/components/animacao/SonsDasCenas'
import { BotaoGerarImagens } from '@/components/images/BotaoGerarImagens'
import { EscolhaDoMotor, TrocarMotor } from '@/components/images/EscolhaDoMotor'
import { ImagensAntigas } from '@/components/images/ImagensAntigas'
import { ImagensPorConferir } from '@/components/images/ImagensPorConferir'
import { MostrarImagens } from '@/components/images/MostrarImagens'
import { MODOS_MOTOR_IMAGEM } from '@/comum/imagens/motores'
import { useEstadoImagens } from '@/pagina/estado/documentario'
import { useFaltam, useMotorDoProjeto } from '@/pagina/estado/imagens-do-projeto'
import { mudarMotorImagens, useMotorImagens } from '@/pagina/estado/motor-imagens'
import { ResultadosExportacao } from './ResultadosExportacao'

/** The engines as they were confirmed, with the way to change them. */
function MotorConfirmado() {
  const { modo, percentualAgnes } = useMotorDoProjeto().escolhido
  const porImagem = useMotorImagens((motor) => motor.porImagem)
  const titulo = MODOS_MOTOR_IMAGEM.find(({ id }) => id === modo)?.titulo
  const divisao = modo === 'hibrido' ? ` (${percentualAgnes}% Agnes / ${100 - percentualAgnes}% Together)` : ''
  return (
    <div className="-ml-2.5 flex flex-wrap gap-2 *:first:ml-2.5">
      <p className="basis-full">
        🖼️ Motor de imagens confirmado: {titulo}
        {divisao}
      </p>
      <button
        type="button"
        className="botao botao-quieto botao-pequeno"
        aria-pressed={porImagem}
        onClick={() => mudarMotorImagens({ porImagem: !porImagem })}
      >
        {porImagem ? 'Ocultar por imagem' : 'Ver/ajustar por imagem'}
      </button>
      <TrocarMotor />
    </div>
  )
}

/** How many pictures there are, and the way to the others. */
function Imagens({ semMotor }: { semMotor: boolean }) {
  const { estadoImagens, totalImagensValidas: prontas, totalCenasEsperadas: total } = useEstadoImagens()
  const porRefazer = useFaltam()
  // With the chooser open, its answer is the next step.
  const gerar = <BotaoGerarImagens className={semMotor ? 'min-h-11' : 'botao-principal'} />
  if (estadoImagens === 'nenhuma') return <div>{gerar}</div>
  if (estadoImagens === 'completa') {
    return (
      <div className="grid grid-cols-1 gap-3">
        <div>
          {porRefazer === 0 && <p className="font-semibold text-lg text-ok">✅ Imagens prontas</p>}
          <p className="text-suave">
            {prontas} de {total} imagens geradas
          </p>
        </div>
        {porRefazer > 0 && <div>{gerar}</div>}
        <ImagensAntigas />
        <BotaoAnimacao principal={!semMotor && porRefazer === 0} />
      </div>
    )
  }
  return (
    <div className="grid grid-cols-1 gap-3">
      <p className="text-aviso">
        ⚠ {prontas} de {total} imagens geradas — {total - prontas} ainda faltando
      </p>
      <div className="flex flex-wrap gap-3">
        {gerar}
        <MostrarImagens className="min-h-11" />
      </div>
    </div>
  )
}

/** From the approved scenes to their pictures: by which engine, and how far it is. */
export function CartaoProducao() {
  const { totalCenasEsperadas, aguardandoManifesto } = useEstadoImagens()
  const { confirmado } = useMotorDoProjeto()
  const trocando = useMotorImagens((motor) => motor.trocando)
  const faltam = useFaltam()
  // Without a picture to be made, no engine is the next step.
  const escolhendo = trocando || (!confirmado && faltam > 0)
  return (
    <section className="cartao grid grid-cols-1 gap-5">
      <header className="flex items-center gap-3">
        <span className="selo">4</span>
        <h2 className="font-semibold text-lg">Produção</h2>
      </header>
      {aguardandoManifesto ? (
        <ImagensPorConferir />
      ) : (
        <>
          {totalCenasEsperadas > 0 && (escolhendo ? <EscolhaDoMotor /> : confirmado && <MotorConfirmado />)}
          <Imagens semMotor={escolhendo} />
          <SonsDasCenas />
          <ResultadosExportacao />
        </>
      )}
    </section>
  )
}
