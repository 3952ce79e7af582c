// The one function that Wine lacks of those that the library for pictures calls.
#include <windows.h>
#include <ntsecapi.h>

__declspec(dllexport) BOOL WINAPI ProcessPrng(BYTE *bytes, SIZE_T quantos) { return RtlGenRandom(bytes, quantos); }
