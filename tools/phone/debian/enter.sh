#!/usr/bin/env bash
# enter.sh DEBIAN COMMAND...: runs the command in another Debian, but in the same folder. Called by unshare: what is
# mounted here is gone with the command, so that nobody who deletes the other Debian deletes these folders.
set -eu
debian=$1
for folder in "$PWD" "$CACHE" "$CCACHE_DIR" /usr/share/fonts /proc /dev; do
  mkdir -p "$folder" "$debian$folder"
  mount --rbind "$folder" "$debian$folder"
done
exec chroot "$debian" env --ignore-environment --chdir="$PWD" \
  PATH=/usr/bin HOME="$HOME" CCACHE_DIR="$CCACHE_DIR" "${@:2}"
