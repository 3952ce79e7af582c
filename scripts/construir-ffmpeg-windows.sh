#!/bin/sh
# Builds ffmpeg.exe and ffprobe.exe for Windows on Debian, from Debian's own sources, unless the folder has them already:
# construir-ffmpeg-windows.sh [folder]. Their licences lie with them, their sources beside the folder: offer these
# wherever the programs are offered.
set -eu

destino=$(realpath -m "${1:-pacote/ffmpeg}")
[ -f "$destino/ffmpeg.exe" ] && [ -f "$destino/ffprobe.exe" ] && exit

command -v apt-get >/dev/null || {
  echo "Only Debian can build FFmpeg here. Put ffmpeg.exe and ffprobe.exe into $destino." >&2
  exit 1
}

alvo=x86_64-w64-mingw32
obra=$(mktemp -d)
trap 'rm -rf "$obra"' EXIT
mkdir -p "$obra/listas/partial" "$obra/fontes" "$obra/ffmpeg"
cp "$0" "$obra/fontes"
export MAKEFLAGS="-j$(nproc)"

ferramentas='dpkg-dev g++-mingw-w64-x86-64-posix make nasm pkg-config xz-utils'
dpkg -s $ferramentas >/dev/null 2>&1 || apt-get install -qy --no-install-recommends $ferramentas

# The system's own list, read for sources instead of programs; the system itself keeps its list.
sed 's/^Types:.*/Types: deb-src/' /etc/apt/sources.list.d/debian.sources >"$obra/debian.sources"
fontes() {
  apt-get -q -o Dir::Etc::SourceList="$obra/debian.sources" -o Dir::Etc::SourceParts=/dev/null \
    -o Dir::State::Lists="$obra/listas" -o Dir::Cache="$obra" -o APT::Sandbox::User=root "$@"
}
cd "$obra/fontes"
fontes update
. /etc/os-release
for pacote in zlib x264 lame fribidi freetype harfbuzz libass ffmpeg; do
  # Some mirrors lack the newest fixes; what the release came with is on all of them.
  fontes source "$pacote" || fontes source "$pacote/$VERSION_CODENAME"
done

export PKG_CONFIG_LIBDIR="$obra/lib/pkgconfig"
(cd zlib-*/ && CHOST=$alvo ./configure --static --prefix="$obra" && make install)
construir() (
  cd "$obra/fontes/$1"-*/
  parte=$2
  shift 2
  ./configure --host=$alvo --prefix="$obra" --enable-static --disable-shared "$@"
  make -C "$parte" install
)
construir x264 . --cross-prefix=$alvo- --disable-cli
construir lame . --disable-frontend --disable-decoder
construir fribidi .
construir freetype . --with-png=no --with-brotli=no --with-bzip2=no --with-harfbuzz=no
construir harfbuzz src --with-freetype=yes --with-glib=no --with-cairo=no --with-icu=no
construir libass . --disable-fontconfig

cd "$obra/ffmpeg"
../fontes/ffmpeg-*/configure --fatal-warnings \
  --arch=x86_64 --target-os=mingw32 --cross-prefix=$alvo- --pkg-config=pkg-config --pkg-config-flags=--static \
  --extra-cflags="-I$obra/include" --extra-ldflags="-L$obra/lib -static" \
  --disable-autodetect --disable-network --disable-devices --enable-indev=lavfi --disable-doc --disable-debug --disable-ffplay \
  --enable-gpl --enable-zlib --enable-libx264 --enable-libmp3lame --enable-libass --enable-libfreetype
make

# Complete or absent: an interrupted copy must not pass for the programs.
cd ../fontes
rm -rf "$destino" "$destino.novo"
mkdir -p "$destino.novo"
licencas=/usr/share/common-licenses
cat $licencas/GPL-2 $licencas/LGPL-2 $licencas/LGPL-2.1 ./*/debian/copyright \
  /usr/share/doc/mingw-w64-x86-64-dev/copyright >"$destino.novo/LICENCAS.txt"
tar -cf "$destino-fontes.tar" ./*.dsc ./*.tar.* ./*.sh
cp ../ffmpeg/ffmpeg.exe ../ffmpeg/ffprobe.exe "$destino.novo"
mv "$destino.novo" "$destino"
