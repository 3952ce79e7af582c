import { CampoDeEscolha } from '@/components/ui/CampoDeEscolha'
import { Marcador } from '@/components/ui/Marcador'
import type { Passo } from './passo'

const LEGENDAS = [
  { id: 'documentario', rotulo: 'Documentário' },
  { id: 'cinema', rotulo: 'Cinema' },
  { id: 'minimalista', rotulo: 'Minimalista' },
] as const

const TRANSICOES = [
  { id: 'desligadas', rotulo: 'Desligadas' },
  { id: 'discretas', rotulo: 'Discretas' },
  { id: 'cinematograficas', rotulo: 'Cinematográficas' },
] as const

const INTENSIDADES = [
  { id: 'leve', rotulo: 'Leve' },
  { id: 'media', rotulo: 'Média' },
  { id: 'forte', rotulo: 'Forte' },
] as const

export function Edicao({ form, mudar }: Passo) {
  return (
    <>
      <CampoDeEscolha
        rotulo="Estilo de legenda"
        valor={form.edicaoLegendaEstilo}
        opcoes={[...LEGENDAS]}
        aoMudar={(edicaoLegendaEstilo) => mudar({ edicaoLegendaEstilo })}
      />
      <p className="-mt-2 text-pretty text-fraco text-xs">
        O estilo aparece nas legendas por frase; as de palavra por palavra têm um visual só.
      </p>
      <CampoDeEscolha
        rotulo="Transições"
        valor={form.edicaoTransicoesModo}
        opcoes={[...TRANSICOES]}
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
          opcoes={[...INTENSIDADES]}
          aoMudar={(edicaoSfxIntensidade) => mudar({ edicaoSfxIntensidade })}
        />
      )}
    </>
  )
}
