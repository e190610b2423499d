#!/usr/bin/env bash
# Fills a folder with the compiler for browsers, and with no more of Debian 13 than that needs.
set -eu -o pipefail
. "$(dirname "$0")/../fetch.sh"
cd "$1"

echo "Fetching the compiler for browsers: 450 MB, which take 1.3 GB in $1"
fetch "deb trixie" install --download-only \
  emscripten cmake ninja-build ccache pkgconf libharfbuzz-bin bash dash coreutils findutils sed ||
  unavailable "The compiler cannot be downloaded."

mkdir -p usr/{bin,sbin,lib,lib64}
ln -s usr/{bin,sbin,lib,lib64} .
# Half of what the packages hold are libraries for other ways of linking.
unpack() {
  set -o pipefail
  dpkg-deb --fsys-tarfile "$1" | tar -x --no-same-owner --exclude='*/wasm32-emscripten/'{lto,pic}'*' || exit 255
}
export -f unpack
printf '%s\0' apt/archives/*.deb | xargs -0 -n 1 -P "$(nproc)" bash -c 'unpack "$0"'
rm -r apt
