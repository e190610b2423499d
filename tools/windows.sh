#!/usr/bin/env bash
# Looks at every window and at the HUD on several screens, in each language. The folder gets the pictures; what does
# not fit is told. Arguments are the folder and, if not all, the screens.
folder=$(realpath -m "${1:?Name a folder for the pictures}") || exit
screens=("${@:2}")
[ ${#screens[@]} -gt 0 ] || screens=(1080x2340-80-60 1170x2532-141-102 720x1280 1536x2048)
. "$(dirname "$(readlink -f "$0")")/build.sh"
cd .. && build varnholt
mkdir -p "$folder"
for screen in "${screens[@]}"; do
  for language in Content/texts/*/; do
    language=$(basename "$language")
    data=$folder/$language-$screen
    rm -rf "$data"
    say "$data"
    LANGUAGE=$language "build/$preset/varnholt" --headless --screen "$screen" --data-dir "$data" --play tools/windows.play \
      2> "$data.log" || tail -n 1 "$data.log"
  done
done
