import { CampoDeEscolha } from '@/components/ui/CampoDeEscolha'
import { Marcador } from '@/components/ui/Marcador'
import { ROTULOS_SFX, SFX_INTENSIDADES } from '@/comum/edicao'
import { ESTILOS_LEGENDA, LEGENDA_ESTILOS_VALIDOS } from '@/comum/legendas'
import { ROTULOS_TRANSICOES, TRANSICAO_MODOS } from '@/comum/transicoes'
import type { Passo } from './passo'

const LEGENDAS = LEGENDA_ESTILOS_VALIDOS.map((id) => ({ id, rotulo: ESTILOS_LEGENDA[id].nome }))
const TRANSICOES = TRANSICAO_MODOS.map((id) => ({ id, rotulo: ROTULOS_TRANSICOES[id] }))
const INTENSIDADES = SFX_INTENSIDADES.map((id) => ({ id, rotulo: ROTULOS_SFX[id] }))

export function Edicao({ form, mudar }: Passo) {
  return (
    <>
      <CampoDeEscolha
        rotulo="Estilo de legenda"
        valor={form.edicaoLegendaEstilo}
        opcoes={LEGENDAS}
        aoMudar={(edicaoLegendaEstilo) => mudar({ edicaoLegendaEstilo })}
      />
      <p className="-mt-2 text-pretty text-fraco text-xs">
        O estilo aparece nas legendas por frase; as de palavra por palavra têm um visual só.
      </p>
      <CampoDeEscolha
        rotulo="Transições"
        valor={form.edicaoTransicoesModo}
        opcoes={TRANSICOES}
        aoMudar={(edicaoTransicoesModo) => mudar({ edicaoTransicoesModo })}
      />
      <Marcador marcado={form.edicaoAberturaAtiva} aoMudar={(edicaoAberturaAtiva) => mudar({ edicaoAberturaAtiva })}>
        Introdução ativa
      </Marcador>
      <Marcador marcado={form.edicaoSfxAtivo} aoMudar={(edicaoSfxAtivo) => mudar({ edicaoSfxAtivo })}>
        SFX de ambientação ativo
      </Marcador>
      {form.edicaoSfxAtivo && (
        <CampoDeEscolha
          rotulo="Intensidade"
          valor={form.edicaoSfxIntensidade}
          opcoes={INTENSIDADES}
          aoMudar={(edicaoSfxIntensidade) => mudar({ edicaoSfxIntensidade })}
        />
      )}
    </>
  )
}
