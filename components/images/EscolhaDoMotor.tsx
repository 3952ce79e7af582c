import { Falha } from '@/components/ui/Falha'
import { MODOS_MOTOR_IMAGEM } from '@/comum/imagens/motores'
import { type EscopoReatribuicao, itensPorStatus } from '@/comum/imagens/plano-motor'
import { iniciarGeracaoImagens } from '@/pagina/acoes/imagens/iniciar-imagens'
import { aplicarEscolhaMotorImagens, reatribuirImagensAoMotor } from '@/pagina/acoes/imagens/motor-imagens'
import { totalTomadas } from '@/pagina/estado/derivados'
import { useMotorDoProjeto } from '@/pagina/estado/imagens-do-projeto'
import { mudarMotorImagens, temChaves, useMotorImagens } from '@/pagina/estado/motor-imagens'
import { useProjeto } from '@/pagina/estado/projeto'
import { configurarChave } from '@/pagina/estado/tela'
import { EscolhaMotorImagens } from './EscolhaMotorImagens'

const ESCOPOS: [escopo: EscopoReatribuicao, rotulo: string][] = [
  ['pendentes', 'Somente pendentes'],
  ['pendentes_e_erro', 'Pendentes + com erro'],
  ['todas', 'Refazer todas'],
]

const reatribuir = async (escopo: EscopoReatribuicao) => {
  if ((await reatribuirImagensAoMotor(escopo)) && escopo === 'todas') iniciarGeracaoImagens()
}

/** Pictures exist, and other engines were chosen: the user says for which. */
function EscolhaDoEscopo({ concluidas, falhas }: { concluidas: number; falhas: number }) {
  return (
    <div className="nota grid grid-cols-1 gap-3" data-tom="aviso">
      <p>
        Já existem imagens geradas ({concluidas} concluídas, {falhas} com erro). Aplicar a nova escolha a:
      </p>
      <div className="flex flex-wrap gap-2">
        {ESCOPOS.map(([escopo, rotulo]) => (
          <button key={escopo} type="button" className="botao botao-pequeno" onClick={() => reatribuir(escopo)}>
            {rotulo}
          </button>
        ))}
        <button
          type="button"
          className="botao botao-quieto botao-pequeno"
          onClick={() => mudarMotorImagens({ perguntandoEscopo: false })}
        >
          Cancelar
        </button>
      </div>
    </div>
  )
}

/** Leads back to the choice once it was confirmed. */
export function TrocarMotor() {
  return (
    <button
      type="button"
      className="botao botao-quieto botao-pequeno"
      onClick={() => mudarMotorImagens({ trocando: true })}
    >
      Trocar motor
    </button>
  )
}

/** The choice of the project's image engines. Nothing is made before it is confirmed. */
export function EscolhaDoMotor({ aoConfirmar }: { aoConfirmar?: () => void }) {
  const total = useProjeto((projeto) => totalTomadas(projeto.episodio))
  const { plano, escolhido, credenciais, carregando } = useMotorDoProjeto()
  const { trocando, perguntandoEscopo, erro } = useMotorImagens()
  const comChaves = temChaves(escolhido.modo, credenciais)
  const semChave =
    escolhido.modo !== 'hibrido' ? escolhido.modo : temChaves('agnes', credenciais) ? 'together' : 'agnes'
  const nenhumComChaves = !MODOS_MOTOR_IMAGEM.some(({ id }) => temChaves(id, credenciais))
  const confirmar = async () => {
    if (await aplicarEscolhaMotorImagens()) aoConfirmar?.()
  }
  return (
    <section className="grid grid-cols-1 gap-4">
      <h3 className="flex items-baseline gap-3 font-semibold">
        🖼️ MOTOR DE GERAÇÃO DE IMAGENS
        {carregando && <span className="font-normal text-fraco text-sm">Carregando…</span>}
      </h3>
      <EscolhaMotorImagens
        total={total}
        escolhido={escolhido}
        credenciais={credenciais}
        aoEscolher={(novo) => mudarMotorImagens({ escolhido: novo, perguntandoEscopo: false, erro: null })}
      />
      <Falha>{erro}</Falha>
      {perguntandoEscopo && plano ? (
        <EscolhaDoEscopo {...itensPorStatus(plano.itens)} />
      ) : (
        <div className="flex flex-wrap gap-2">
          <button
            type="button"
            className="botao botao-principal"
            disabled={!comChaves}
            title={comChaves ? undefined : 'Escolha acima um motor que já esteja configurado.'}
            onClick={confirmar}
          >
            ✓ Confirmar motor de imagens
          </button>
          {!comChaves && (
            <button
              type="button"
              className={`botao ${nenhumComChaves ? 'botao-principal' : 'min-h-11'}`}
              onClick={() => configurarChave(semChave)}
            >
              Abrir configurações
            </button>
          )}
          {trocando && plano?.config.confirmadoEm && (
            <button
              type="button"
              className="botao botao-quieto min-h-11"
              onClick={() => mudarMotorImagens({ trocando: false, escolhido: null, erro: null })}
            >
              Cancelar
            </button>
          )}
        </div>
      )}
    </section>
  )
}
