import { useState } from 'react'
import { Campo } from '@/components/ui/Campo'
import { camposDe, salvarCamposEditoriais } from '@/pagina/estado/canais-editoriais'
import { ligar, type PropsDaVista, Vista } from './Vista'

export function EditarCanal({ canal, moldura }: PropsDaVista) {
  const [campos, setCampos] = useState(() => camposDe(canal))
  const campo = ligar(campos, setCampos)
  return (
    <Vista
      {...moldura}
      titulo={`Editar — ${canal.name}`}
      acao="💾 Salvar alterações"
      fazer={() => salvarCamposEditoriais(canal, campos)}
    >
      {canal.isBuiltIn && (
        <p className="nota text-pretty" data-tom="aviso">
          ⚠️ Canal built-in — as alterações serão salvas localmente e não afetam o código-fonte.
        </p>
      )}
      <div className="grid grid-cols-2 gap-4">
        <Campo rotulo="Nome" {...campo('nome')} />
        <Campo
          rotulo="Sigla (3 letras)"
          maxLength={3}
          value={campos.sigla}
          onChange={({ target }) => setCampos({ ...campos, sigla: target.value.toUpperCase() })}
        />
        <Campo rotulo="Ícone (emoji)" {...campo('icone')} />
        <Campo rotulo="Cor (hex)" type="color" {...campo('cor')} />
        <Campo rotulo="Categoria" {...campo('categoria')} />
        <Campo rotulo="Descrição curta" {...campo('descricao')} />
        <Campo rotulo="Duração mín (min)" type="number" min={1} {...campo('duracaoMin')} />
        <Campo rotulo="Duração máx (min)" type="number" min={1} {...campo('duracaoMax')} />
      </div>
      <Campo rotulo="Tom" {...campo('tom')} />
      <label className="grid grid-cols-1 gap-1 text-sm text-suave">
        Temas (vírgula)
        <textarea className="campo text-base text-texto" rows={2} {...campo('temas')} />
      </label>
    </Vista>
  )
}
