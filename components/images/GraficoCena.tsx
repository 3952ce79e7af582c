import { useEffect, useRef } from 'react'
import type { DadosGrafico } from '@/comum/episodio'
import { desenharGrafico } from '@/pagina/acoes/imagens/desenhar-grafico'

/** The figures of a shot as its picture will show them. */
export function GraficoCena({ data }: { data: DadosGrafico }) {
  const tela = useRef<HTMLCanvasElement>(null)
  useEffect(() => {
    const pincel = tela.current?.getContext('2d')
    if (pincel) desenharGrafico(pincel, data)
  }, [data])
  return <canvas ref={tela} width={1280} height={720} className="block aspect-video w-full bg-[#0B3D2E]" />
}
