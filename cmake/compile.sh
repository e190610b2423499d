#!/bin/sh
# Starts the compiler through ccache. Checkouts side by side share what it keeps, so all paths are relative.
#
# A precompiled header has 90 MB, and other bytes each time it is compiled. What its headers say is written beside
# it, and ccache compares this instead.
export CCACHE_BASEDIR="${0%/cmake/*}" CCACHE_NOHASHDIR=1 CCACHE_PCH_EXTSUM=1
export CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime
export CCACHE_COMPILERTYPE=auto
case $1 in *em++) CCACHE_COMPILERTYPE=clang ;; esac

for argument; do
  case $option in
    -o) output=$argument ;;
    -MF) headers=$argument ;;
  esac
  option=$argument
done

case $output in
  # The old precompiled header must be gone: ccache would take it for a part of the source, and what was once made
  # beside it for the new one. Each letter of the headers counts, not only what they come to: by that the compiler
  # recognises a header that it has read.
  *.gch | *.pch) rm -f "$output" "$output.sum" && export CCACHE_NAMESPACE=exact-headers CCACHE_DEPEND=1 ;;
  *) exec ccache "$@" ;;
esac
ccache "$@" || exit
[ -s "$headers" ] || exit 0
sed 's/^[^ ]*: *//; s/\\$//' "$headers" | xargs cat | sha256sum > "$output.sum"
