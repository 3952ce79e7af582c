/** Any item of a list, but not the one that was taken last while there is another. Undefined: the list is empty. */
export function sortear<T>(lista: readonly T[], foiOUltimo: (item: T) => boolean): T | undefined {
  const outros = lista.filter((item) => !foiOUltimo(item))
  const candidatos = outros.length ? outros : lista
  return candidatos[Math.floor(Math.random() * candidatos.length)]
}
