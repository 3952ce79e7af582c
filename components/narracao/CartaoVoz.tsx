import type { VozParaSelecao } from '@/comum/config-narracao'
import { ROTULOS_CATEGORIA_CUSTO, rotuloDoGenero, rotuloDoPerfilDeVoz } from '@/comum/rotulos-voz'

interface Props {
  voz: VozParaSelecao
  escolhida: boolean
  disabled: boolean
  previa: 'gerando' | 'tocando' | null
  previaDisabled: boolean
  onEscolher: () => void
  onOuvir: () => void
}

const ROTULO_PREVIA = { gerando: 'Gerando prévia...', tocando: '🔊 Tocando...' }

export function CartaoVoz({ voz, escolhida, disabled, previa, previaDisabled, onEscolher, onOuvir }: Props) {
  const custo = ROTULOS_CATEGORIA_CUSTO[voz.custoCategoria]
  const perfil = voz.perfilSugerido && rotuloDoPerfilDeVoz(voz.perfilSugerido)
  return (
    <li className="opcao grid content-start p-0">
      <button
        type="button"
        className="rounded-md px-3 pt-2.5 pb-1 text-left"
        aria-pressed={escolhida}
        disabled={disabled}
        onClick={onEscolher}
      >
        <b className="block font-semibold text-texto">
          {escolhida && '✓ '}
          {voz.nomeAmigavel}
        </b>
        <span className="block text-xs">
          {[rotuloDoGenero(voz.genero), 'português brasileiro', perfil].filter(Boolean).join(' · ')}
        </span>
        <span className="text-[color:var(--tom)] text-xs" data-tom={custo?.tom}>
          {custo?.rotulo}
        </span>
        {voz.isPadraoDoCanal && <span className="ml-2 text-xs">Padrão geral</span>}
      </button>
      <button
        type="button"
        className="justify-self-start rounded-md px-3 pt-0.5 pb-2.5 text-sm hover:text-texto"
        disabled={previaDisabled}
        onClick={onOuvir}
      >
        {previa ? ROTULO_PREVIA[previa] : '🔊 Ouvir prévia'}
      </button>
    </li>
  )
}
