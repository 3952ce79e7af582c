import { LinhaResumo } from '@/components/ui/LinhaResumo'
import { NotaComBotao } from '@/components/ui/NotaComBotao'
import type { ResumoEdicao } from '@/comum/edicao'
import { rotuloDoTipoConteudo } from '@/comum/projeto'
import { obterCanal } from '@/pagina/estado/canais'
import { useNomeDaVozNarrada } from '@/pagina/estado/documentario'
import { daAbertura, MODOS_DA_MUSICA, ORIGENS_DO_CANAL } from './frases-dos-ajustes'

const situacaoDaImagem = ({ ativado, arquivoEncontrado }: ResumoEdicao['logo']) =>
  !ativado ? 'desligada' : arquivoEncontrado ? 'ativa' : 'ativa — arquivo ausente'

function situacaoDoTeclado({ ativado, encontrado, origem }: ResumoEdicao['sfxTeclado']): string {
  if (!ativado) return 'desligado'
  if (!encontrado) return 'ativo — nenhum encontrado'
  return origem === 'canal' ? 'ativo — do canal' : 'ativo — biblioteca'
}

/** What the video will be made with, line by line, and what it misses. */
export function ConfiguracaoDoVideo({ resumo, onSelecionar }: { resumo: ResumoEdicao; onSelecionar: () => void }) {
  const voz = useNomeDaVozNarrada()
  const { canal, marcaDagua, legenda, musica, overridesAtivos } = resumo
  const { logo, sfxTeclado } = daAbertura(resumo)
  const avisos = [marcaDagua, logo, sfxTeclado, legenda, musica].flatMap(({ aviso }) => aviso ?? [])
  return (
    <>
      <div className="wrap-anywhere grid grid-cols-1 gap-1.5">
        <LinhaResumo label="Fluxo" valor={rotuloDoTipoConteudo(resumo.fluxo)} />
        {canal.id ? (
          <LinhaResumo
            label="Canal"
            valor={obterCanal(canal.id)?.name ?? canal.id}
            nota={ORIGENS_DO_CANAL[canal.origemPerfil]}
          />
        ) : (
          <LinhaResumo label="Canal" valor="Sem canal" />
        )}
        <LinhaResumo label="Marca-d'água" valor={situacaoDaImagem(marcaDagua)} aviso={!!marcaDagua.aviso} />
        <LinhaResumo label="Logo de abertura" valor={situacaoDaImagem(logo)} aviso={!!logo.aviso} />
        <LinhaResumo label="SFX de teclado" valor={situacaoDoTeclado(sfxTeclado)} aviso={!!sfxTeclado.aviso} />
        <LinhaResumo label="Voz" valor={voz ?? 'padrão geral'} />
        <LinhaResumo label="Música" valor={MODOS_DA_MUSICA[musica.modo]} />
        {musica.modo !== 'desligada' && (
          <>
            <LinhaResumo label="Faixa escolhida" valor={musica.nomeFaixa ?? '(nenhuma ainda)'} />
            <LinhaResumo
              label="Volume / Ducking"
              valor={`${musica.volume}% · ${musica.duckingAtivo ? 'ducking ativo' : 'constante'}`}
            />
          </>
        )}
        <LinhaResumo label="Edição" valor="SCRIPT EDIT 1" />
        <LinhaResumo label="Overrides deste projeto" valor={overridesAtivos.join(', ') || 'nenhum'} />
      </div>
      {resumo.bloqueadoPorBrandingObrigatorio ? (
        <NotaComBotao tom="erro" role="alert" rotulo="Selecionar agora" onClick={onSelecionar}>
          ⛔ Marca-d'água obrigatória para este canal, mas nenhum arquivo está configurado.
        </NotaComBotao>
      ) : (
        avisos.length > 0 && (
          <ul className="nota grid grid-cols-1 gap-2" data-tom="aviso">
            {avisos.map((aviso) => (
              <li key={aviso}>⚠ {aviso}</li>
            ))}
          </ul>
        )
      )}
    </>
  )
}
