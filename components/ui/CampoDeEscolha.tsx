interface Props<T extends string> {
  rotulo: string
  valor: T
  opcoes: { id: T; rotulo: string }[]
  aoMudar: (valor: T) => void
}

/** One of a list, with its label above. */
export function CampoDeEscolha<T extends string>({ rotulo, valor, opcoes, aoMudar }: Props<T>) {
  return (
    <label className="grid grid-cols-1 gap-1 text-sm text-suave">
      {rotulo}
      <select
        className="campo text-base text-texto"
        value={valor}
        title={opcoes.find(({ id }) => id === valor)?.rotulo}
        onChange={({ target }) => aoMudar(target.value as T)}
      >
        {opcoes.map((opcao) => (
          <option key={opcao.id} value={opcao.id}>
            {opcao.rotulo}
          </option>
        ))}
      </select>
    </label>
  )
}
