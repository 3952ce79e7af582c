// Stands where Edge lies on Windows, and hands the shell's two pipes on to whoever listens at LUMORA_RELE: the test
// that starts this system's browser. Its own arguments go first, each ended by a zero byte, the last by two.
#include <winsock2.h>
#include <io.h>
#include <stdlib.h>
#include <string.h>

static SOCKET rele;

static int enviar(const char *bytes, int quantos) {
  while (quantos > 0) {
    int enviados = send(rele, bytes, quantos, 0);
    if (enviados <= 0) return 0;
    bytes += enviados;
    quantos -= enviados;
  }
  return 1;
}

static DWORD WINAPI levar(void *nada) {
  static char bytes[65536];
  int lidos;
  while ((lidos = _read(3, bytes, sizeof bytes)) > 0 && enviar(bytes, lidos));
  exit(0); // the shell is gone
}

int main(int quantos, char **args) {
  static char bytes[65536];
  struct sockaddr_in lugar = {.sin_family = AF_INET, .sin_addr.s_addr = htonl(INADDR_LOOPBACK)};
  WSADATA wsa;
  WSAStartup(MAKEWORD(2, 2), &wsa);
  lugar.sin_port = htons(atoi(getenv("LUMORA_RELE")));
  rele = socket(AF_INET, SOCK_STREAM, 0);
  if (connect(rele, (struct sockaddr *)&lugar, sizeof lugar)) return 1;
  for (int n = 1; n < quantos; n++) enviar(args[n], strlen(args[n]) + 1);
  enviar("", 1);
  CreateThread(NULL, 0, levar, NULL, 0, NULL);
  for (int lidos; (lidos = recv(rele, bytes, sizeof bytes, 0)) > 0;) _write(4, bytes, lidos);
  return 0;
}
