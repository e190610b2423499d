# Sourced by ./play, ./check and ./phone: installs what is missing, then builds.

# Also for who calls them with sh.
[ -n "$BASH_VERSION" ] || exec bash "${ZSH_ARGZERO:-$0}" "$@"
cd "$(dirname "$(readlink -f "$0")")" || exit 1
preset=${VARNHOLT_PRESET:-dev}
# Without this, the `sanitize` build may crash at its end, when g++ 12 or 13 made it and it looks for leaks.
export ASAN_OPTIONS=${ASAN_OPTIONS:-intercept_tls_get_addr=0}

say() { printf '\033[1m== %s\033[0m\n' "$*" >&2; }
fail() { printf 'error: %s\n' "$*" >&2; exit 1; }

# CMake takes them for something else than a name.
signs='][#$";|*<>?\'
[[ $PWD != *["$signs"]* ]] || fail "CMake cannot build in $PWD. Choose a path without any of $signs"

# install_missing_packages [FILE]: the packages of that list.
install_missing_packages() {
  local list=${1:-tools/packages.txt}
  command -v dpkg-query >/dev/null || fail "This needs Debian 12 or a system like it: dpkg was not found. The packages are listed in $list."
  local missing=()
  local package
  while read -r package; do
    dpkg-query -W -f='${Status}' "$package" 2>/dev/null | grep -q 'ok installed' || missing+=("$package")
  done < "$list"
  [ ${#missing[@]} -eq 0 ] && return

  local as_root=()
  if [ "$(id -u)" -ne 0 ]; then
    command -v sudo >/dev/null || fail "These packages are missing, and only root can install them: ${missing[*]}"
    as_root=(sudo)
  fi
  say "Installing ${missing[*]}"
  "${as_root[@]}" apt-get update -qq || say "The package lists could not be refreshed; trying with the old ones"
  "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends \
    -o DPkg::Lock::Timeout=600 "${missing[@]}" >&2 ||
    fail "Installing failed. The packages are listed in $list."
}

# alone FOLDER COMMAND...: runs the command as soon as no other one that was started like this works in the folder.
alone() {
  mkdir -p "$1" && touch "$1/.lock" ||
    fail "Nothing can be written to $1. If root has built here: sudo rm -r build"
  {
    flock --nonblock 9 || { say "Waiting for another build"; flock 9; }
    # Some compilers leave a server behind, which would keep the lock. The inner shell keeps it for a build that goes on
    # when this one is ended.
    ("${@:2}" 9>&-) || exit
  } 9> "$1/.lock"
}

# was_set_up_here BUILD: one that came along with a moved or copied project still has the sources of the old place.
was_set_up_here() {
  [ "$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$1/CMakeCache.txt" 2>/dev/null)" -ef . ]
}

set_up_build() {
  [ -f "build/$preset/build.ninja" ] && was_set_up_here "build/$preset" ||
    cmake --preset "$preset" --fresh >&2 || fail "The build could not be set up."
}

compile() {
  say "Building ($preset)"
  set_up_build
  cmake --build "build/$preset" ${1:+--target "$@"} >&2 || fail "The build failed."
}

# Builds the given targets, or everything.
build() { alone "build/$preset" compile "$@"; }
