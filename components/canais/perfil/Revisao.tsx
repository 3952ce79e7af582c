import { useState } from 'react'
import { LinhaResumo } from '@/components/ui/LinhaResumo'
import { faltaArquivo, nomeDaImagem, nomeDoSom } from '@/pagina/acoes/perfil-canal-formulario'
import { useSemFaixas } from './Musica'
import type { Passo } from './passo'
import { useVozDesconhecida } from './Voz'

const MUSICA = {
  automatica: 'automática',
  'sem-musica': 'sem música',
  'escolher-por-video': 'escolher em cada vídeo',
}

/** What the channel will give its videos, before it is saved. */
export function Revisao({ form }: Passo) {
  const [detalhes, setDetalhes] = useState(false)
  const musica = MUSICA[form.musicaModo] + (useSemFaixas(form) ? ' — nenhuma biblioteca configurada' : '')
  const voz = (form.vozId.trim() || 'padrão geral') + (useVozDesconhecida(form) ? ' — voz desconhecida' : '')
  const imagem = nomeDaImagem(form)
  const linhas = [
    ["Marca-d'água", (form.watermarkAtivo && imagem) || 'não configurada'],
    ['Logo de abertura', (form.logoAtivo && imagem) || 'não configurada'],
    ['SFX de teclado', (form.sfxTecladoAtivo && nomeDoSom(form)) || 'não configurado (biblioteca geral)'],
    ['Voz', voz],
    ['Música', musica],
    ['Edição', `preset SCRIPT EDIT 1, legenda ${form.edicaoLegendaEstilo}, transições ${form.edicaoTransicoesModo}`],
  ]
  return (
    <>
      <p className="wrap-anywhere font-semibold text-lg">
        {form.icone} {form.nome.trim() || '(sem nome)'}
      </p>
      <div className="wrap-anywhere grid grid-cols-1 gap-1.5">
        {linhas.map(([nome = '', valor = '']) => (
          <LinhaResumo key={nome} label={nome} valor={valor} />
        ))}
      </div>
      {faltaArquivo(form) && (
        <p className="nota text-pretty" data-tom="erro" role="alert">
          ⚠ Há um recurso ativado sem arquivo selecionado — volte em "Identidade visual" pra escolher um arquivo ou
          desativar o recurso antes de salvar.
        </p>
      )}
      <button
        type="button"
        className="elo justify-self-start text-sm text-suave"
        aria-expanded={detalhes}
        onClick={() => setDetalhes(!detalhes)}
      >
        {detalhes ? 'Ocultar detalhes técnicos' : 'Ver detalhes técnicos'}
      </button>
      {detalhes && (
        <pre className="max-h-64 overflow-auto rounded-md bg-poco p-3 font-mono text-xs">
          {JSON.stringify(form, (_, valor) => (valor instanceof File ? valor.name : valor), 2)}
        </pre>
      )}
    </>
  )
}
