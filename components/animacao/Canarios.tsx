import { type FormEvent, type ReactNode, useState } from 'react'
import type { CanarioCorrigido, EstadoProducaoHibrida, SegundoCanario } from '@/comum/contratos/hibrido'
import { formatarDataHora } from '@/comum/formatos'
import { iniciarCanarioCorrigido, iniciarSegundoCanario } from '@/pagina/acoes/canarios'

// Trials of single clips, for batches that somebody examines. They show only where the server has prepared one.

const FRASE = 'RODAR_PROVA_PILOTO_REVISTA'

function Preparado({
  titulo,
  aviso,
  linhas,
  children,
}: Record<'titulo' | 'aviso', string> & { linhas: string[]; children: ReactNode }) {
  return (
    <div className="nota grid grid-cols-1 gap-1 text-sm" data-tom="aviso">
      <p className="font-semibold">{titulo}</p>
      {linhas.map((linha) => (
        <p key={linha}>{linha}</p>
      ))}
      <p className="text-aviso">⚠ {aviso}</p>
      {children}
    </div>
  )
}

function Corrigido({ slug, canario }: { slug: string; canario: CanarioCorrigido }) {
  const [frase, setFrase] = useState('')
  const enviar = (evento: FormEvent) => {
    evento.preventDefault()
    if (frase === FRASE) iniciarCanarioCorrigido(slug, canario, frase)
  }
  const { duracaoTimelineSeg, duracaoSolicitadaAgnesSeg, numFrames, frameRate, consumoEstimadoSeg } = canario
  return (
    <Preparado
      titulo={`Canário corrigido preparado: cena-${canario.numeroCena}`}
      linhas={[
        `Imagem local da cena · timeline ${duracaoTimelineSeg.toFixed(2)} s · Agnes ${duracaoSolicitadaAgnesSeg} s`,
        `${numFrames} frames · ${frameRate} fps · consumo estimado ${consumoEstimadoSeg} s`,
      ]}
      aviso="Uma única tentativa. Cena-233 e cena-53 não serão reenviadas. As demais Agnes não serão liberadas automaticamente."
    >
      <form className="grid grid-cols-1 gap-2" onSubmit={enviar}>
        <label className="grid grid-cols-1 gap-1 text-suave">
          Confirmação administrativa: digite {FRASE}. Será uma única tentativa e o lote continuará bloqueado.
          <input className="campo text-texto" value={frase} onChange={({ target }) => setFrase(target.value)} />
        </label>
        <button type="submit" className="botao botao-pequeno justify-self-start">
          Executar canário corrigido Agnes
        </button>
      </form>
    </Preparado>
  )
}

function Segundo({ slug, canario }: { slug: string; canario: SegundoCanario }) {
  const { numeroCena, duracaoSeg, consumoEstimadoSeg, cooldownAte } = canario
  return (
    <Preparado
      titulo={`Segundo canário preparado: cena-${numeroCena}`}
      linhas={[`${duracaoSeg.toFixed(2)} s · consumo estimado ${consumoEstimadoSeg} s · uma única tentativa`]}
      aviso={`Cena-233 permanece incerta. Sem repetição automática. Cooldown recomendado após o HTTP 503 até ${formatarDataHora(cooldownAte)}.`}
    >
      <button
        type="button"
        className="botao botao-pequeno justify-self-start"
        onClick={() => iniciarSegundoCanario(slug, canario)}
      >
        Executar segundo canário Agnes
      </button>
    </Preparado>
  )
}

export function Canarios({ slug, estado }: { slug: string; estado: EstadoProducaoHibrida }) {
  const { diagnosticoCanarios, canarioCorrigido, segundoCanario } = estado
  return (
    <>
      {diagnosticoCanarios?.estado === 'diagnostic_required' && (
        <p role="alert" className="nota" data-tom="erro">
          Dois testes Agnes não foram aprovados. Diagnóstico necessário antes de nova tentativa.
        </p>
      )}
      {canarioCorrigido && <Corrigido slug={slug} canario={canarioCorrigido} />}
      {segundoCanario?.cena233PermaneceIncerta && <Segundo slug={slug} canario={segundoCanario} />}
    </>
  )
}
