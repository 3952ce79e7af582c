import { Campo } from '@/components/ui/Campo'
import type { Passo } from './passo'

export function Nome({ form, mudar }: Passo) {
  return (
    <>
      <Campo
        rotulo="Nome do canal *"
        placeholder="Ex: Tech Horizonte"
        autoFocus
        value={form.nome}
        onChange={({ target }) => mudar({ nome: target.value })}
      />
      <div className="grid grid-cols-2 gap-4">
        <Campo rotulo="Ícone (emoji)" value={form.icone} onChange={({ target }) => mudar({ icone: target.value })} />
        <Campo
          rotulo="Cor de identificação"
          type="color"
          value={form.cor}
          onChange={({ target }) => mudar({ cor: target.value })}
        />
      </div>
      <p className="text-pretty text-sm text-suave">
        Só o nome é obrigatório — todos os próximos passos são opcionais e podem ficar em branco.
      </p>
    </>
  )
}
