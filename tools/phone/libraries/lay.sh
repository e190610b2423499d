#!/usr/bin/env bash
# Fills a folder with the desktop's libraries, compiled for browsers from the same sources.
set -eu
. tools/phone/toolchain.sh
. tools/phone/fetch.sh
sources=$1/sources log=$1/log

quietly() { "$@" > "$log" 2>&1 || { tail -n 20 "$log"; exit 1; }; }

echo "Compiling the game's libraries for browsers, which takes a minute"
mkdir "$1/include" "$sources"
cp -r /usr/include/{glm,stb,fast_float} "$1/include"

pushd "$sources" > /dev/null
fetch "deb-src $release" source zlib sqlite3 freetype harfbuzz fmtlib googletest > "$log" ||
  unavailable "The sources of the libraries cannot be downloaded."
cd sqlite3-*/
quietly ./configure
quietly make sqlite3.c
popd > /dev/null
quietly in_toolchain emcmake cmake -G Ninja -S tools/phone/libraries -B "$1/build" \
  -D CMAKE_BUILD_TYPE=Release -D CMAKE_INSTALL_PREFIX="$1" -D SOURCES="$sources"
quietly in_toolchain ninja -C "$1/build" install
rm -rf "$1/build" "$sources"
