# Prints the free bytes of the drive that holds a folder; "SEM_PSDRIVE" for a network path without a drive letter;
# "ERRO:" and the reason otherwise. It always ends with exit code 0.
param([Parameter(Mandatory = $true)][string]$Caminho)

$ErrorActionPreference = 'Stop'
[Console]::OutputEncoding = New-Object System.Text.UTF8Encoding $false

try {
  $completo = [System.IO.Path]::GetFullPath($Caminho)
  $raiz = [System.IO.Path]::GetPathRoot($completo)
  if ($raiz.StartsWith('\\')) {
    $unidade = Get-PSDrive -PSProvider FileSystem |
      Where-Object { $_.DisplayRoot -and "$completo\".StartsWith("$($_.DisplayRoot.TrimEnd('\'))\", 'OrdinalIgnoreCase') } |
      Select-Object -First 1
    $raiz = if ($unidade) { "$($unidade.Name):\" } else { $null }
  }
  # What this user may still write: a quota can make it less than what the drive has free.
  if ($raiz) { Write-Output ([System.IO.DriveInfo]::new($raiz)).AvailableFreeSpace } else { Write-Output 'SEM_PSDRIVE' }
} catch {
  Write-Output "ERRO:$($_.Exception.Message)"
}
exit 0
