# Sourced by ./phone: the compiler for browsers, and the desktop's libraries for it. They lie in the user's cache folder,
# once for all clones.

export CACHE=${XDG_CACHE_HOME:-$HOME/.cache}/varnholt
export CCACHE_DIR=${CCACHE_DIR:-${XDG_CACHE_HOME:-$HOME/.cache}/ccache}
# A small Debian 13 with the compiler, unless this machine has one that knows C++20.
debian=$CACHE/debian-13
if version=$(emcc -dumpversion 2>/dev/null) && printf '3.1.69\n%s\n' "$version" | sort --version-sort --check=quiet; then
  debian=
fi
libraries=$CACHE/libraries-$(cat tools/phone/libraries/* | sha256sum | cut -c 1-12)

in_toolchain() {
  if [ -z "$debian" ]; then
    "$@"
  elif [ "$(id -u)" -eq 0 ]; then
    unshare --mount tools/phone/debian/enter.sh "$debian" "$@"
  else
    unshare --user --map-root-user --mount tools/phone/debian/enter.sh "$debian" "$@"
  fi
}

# lay FOLDER SCRIPT: the script fills the folder, once. Other clones wait for it; what was interrupted begins anew.
lay() { [ -e "$1/whole" ] || alone "$CACHE" fill "$@"; }

fill() {
  [ -e "$1/whole" ] && return
  rm -rf --one-file-system "$1"
  mkdir "$1"
  "$2" "$1" >&2 || exit
  touch "$1/whole"
}

lay_toolchain() {
  [ -z "$debian" ] || lay "$debian" tools/phone/debian/lay.sh
  if ! in_toolchain true; then
    echo "error: The compiler cannot run, because chroot is forbidden here." >&2
    exit 3
  fi
  lay "$libraries" tools/phone/libraries/lay.sh
  touch "$libraries/whole"
  # Other clones may still need the libraries of another version.
  find "$CACHE"/libraries-*/whole -mtime +30 -printf '%h\0' | xargs --null --no-run-if-empty rm -rf --one-file-system
}
