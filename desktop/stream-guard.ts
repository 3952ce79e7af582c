/** A window started without a console still writes its log lines; nobody reading them must not end it. */
export function protegerStreamsContraPipeFechado(
  saida: NodeJS.WriteStream | undefined = process.stdout,
  erros: NodeJS.WriteStream | undefined = process.stderr,
): void {
  for (const stream of [saida, erros]) stream?.on('error', () => {})
}
