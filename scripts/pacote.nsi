; The installer for Windows: for one user, without questions. /S installs silently, /REABRIR starts the program afterwards.
Target amd64-unicode
SetCompressor /SOLID lzma
SetCompressorDictSize 64 ; ffmpeg.exe and ffprobe.exe are nearly the same, which only shows at their distance
RequestExecutionLevel user
Name "Lumora"
OutFile "${SAIDA}"
InstallDir "$LOCALAPPDATA\Programs\Lumora"

!include "MUI2.nsh"
!include "FileFunc.nsh"
!define MUI_ICON "${CONTEUDO}/app/build/icon.ico"
!define MUI_UNICON "${CONTEUDO}/app/build/icon.ico"
!define PROGRAMA '"$INSTDIR\app\lumora.exe" "$INSTDIR\app\.janela\main.mjs"'
!define REGISTRO "Software\Microsoft\Windows\CurrentVersion\Uninstall\Lumora"

!define MUI_FINISHPAGE_RUN
!define MUI_FINISHPAGE_RUN_FUNCTION Abrir
!insertmacro MUI_PAGE_INSTFILES
!insertmacro MUI_PAGE_FINISH
!insertmacro MUI_UNPAGE_CONFIRM
!insertmacro MUI_UNPAGE_INSTFILES
!insertmacro MUI_LANGUAGE "PortugueseBR"

; Moves the installed program aside. Windows allows that only once it has ended, so this waits for it.
!macro AFASTAR_PROGRAMA
  RMDir /r "$INSTDIR\anterior"
  StrCpy $0 0
  ${Do}
    ${IfNot} ${FileExists} "$INSTDIR\app\*.*"
      ${ExitDo}
    ${EndIf}
    ClearErrors
    Rename "$INSTDIR\app" "$INSTDIR\anterior"
    ${IfNot} ${Errors}
      ${ExitDo}
    ${EndIf}
    Sleep 500
    IntOp $0 $0 + 1
    ${If} $0 >= 60
      StrCpy $0 0
      MessageBox MB_RETRYCANCEL|MB_ICONEXCLAMATION "A Lumora ainda está aberta. Feche-a e tente de novo." /SD IDCANCEL IDRETRY +2
      Abort "A Lumora ainda está aberta."
    ${EndIf}
  ${Loop}
!macroend

Function Abrir
  SetOutPath "$INSTDIR"
  Exec '${PROGRAMA}'
FunctionEnd

Function ReabrirSePedido
  ${GetParameters} $1
  ClearErrors
  ${GetOptions} $1 "/REABRIR" $2
  ${IfNot} ${Errors}
    Call Abrir
  ${EndIf}
FunctionEnd

Function .onInstSuccess
  Call ReabrirSePedido
FunctionEnd

; The version that was there still is.
Function .onInstFailed
  RMDir /r "$INSTDIR\novo"
  Call ReabrirSePedido
FunctionEnd

Section
  ; Everything is unpacked beside the old version, which keeps working until the new one is whole.
  RMDir /r "$INSTDIR\novo"
  SetOutPath "$INSTDIR\novo"
  File /r "${CONTEUDO}/app/*"
  SetOutPath "$INSTDIR"
  !insertmacro AFASTAR_PROGRAMA
  Rename "$INSTDIR\novo" "$INSTDIR\app"
  RMDir /r "$INSTDIR\anterior"
  File /nonfatal "${CONTEUDO}/atualizacao.json"
  SetOutPath "$INSTDIR\bin"
  File "${CONTEUDO}/bin/*"
  SetOutPath "$INSTDIR"

  CreateShortcut "$SMPROGRAMS\Lumora.lnk" "$INSTDIR\app\lumora.exe" '"$INSTDIR\app\.janela\main.mjs"' "$INSTDIR\app\build\icon.ico"
  CreateShortcut "$DESKTOP\Lumora.lnk" "$INSTDIR\app\lumora.exe" '"$INSTDIR\app\.janela\main.mjs"' "$INSTDIR\app\build\icon.ico"
  WriteUninstaller "$INSTDIR\desinstalar.exe"
  WriteRegStr HKCU "${REGISTRO}" "DisplayName" "Lumora"
  WriteRegStr HKCU "${REGISTRO}" "DisplayVersion" "${VERSAO}"
  WriteRegStr HKCU "${REGISTRO}" "DisplayIcon" "$INSTDIR\app\build\icon.ico"
  WriteRegStr HKCU "${REGISTRO}" "UninstallString" '"$INSTDIR\desinstalar.exe"'
  WriteRegStr HKCU "${REGISTRO}" "QuietUninstallString" '"$INSTDIR\desinstalar.exe" /S'
  WriteRegDWORD HKCU "${REGISTRO}" "NoModify" 1
  WriteRegDWORD HKCU "${REGISTRO}" "NoRepair" 1
SectionEnd

; Projects, settings and keys lie elsewhere and stay.
Section "Uninstall"
  SetOutPath "$TEMP"
  !insertmacro AFASTAR_PROGRAMA
  RMDir /r "$INSTDIR\anterior"
  RMDir /r "$INSTDIR\bin"
  Delete "$INSTDIR\atualizacao.json"
  Delete "$INSTDIR\desinstalar.exe"
  RMDir "$INSTDIR"
  Delete "$SMPROGRAMS\Lumora.lnk"
  Delete "$DESKTOP\Lumora.lnk"
  DeleteRegKey HKCU "${REGISTRO}"
SectionEnd
