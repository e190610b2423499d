# Sourced by ./phone: puts a page into an Android app, and signs it.

lay_app_tools() {
  (install_missing_packages tools/phone/app/packages.txt) || exit 3
  lay "$CACHE/android" tools/phone/app/lay.sh
}

# The publisher's key, or one that is made here once. No phone takes a new version with another key than the old one's.
choose_key() {
  if [ -n "${VARNHOLT_KEY+named}${VARNHOLT_KEY_ALIAS+named}${VARNHOLT_KEY_PASSWORD+named}" ]; then
    key=${VARNHOLT_KEY:-}
    [ -f "$key" ] || fail "VARNHOLT_KEY has to name the file with the key, not \"$key\""
    own_key=
  else
    key=${XDG_DATA_HOME:-$HOME/.local/share}/varnholt-app/key.p12
    own_key=$key
    # The key is as safe as its file.
    export VARNHOLT_KEY_PASSWORD=varnholt
    [ -e "$key" ] || make_key "$key"
  fi
  try_key
}

# sign APP [OPTION...]
sign() {
  apksigner sign --ks "$key" ${VARNHOLT_KEY_ALIAS:+--ks-key-alias "$VARNHOLT_KEY_ALIAS"} \
    --ks-pass env:VARNHOLT_KEY_PASSWORD --key-pass env:VARNHOLT_KEY_PASSWORD --v4-signing-enabled false "${@:2}" "$1"
}

# Signs next to nothing, so that nobody waits for an app that cannot be signed.
try_key() {
  local folder answer
  folder=$(mktemp --directory)
  python3 -m zipfile -c "$folder/app" Main/Android/AndroidManifest.xml
  answer=$(sign "$folder/app" --min-sdk-version 24 2>&1)
  local result=$?
  rm -r "$folder"
  [ $result -eq 0 ] ||
    fail "VARNHOLT_KEY, VARNHOLT_KEY_ALIAS and VARNHOLT_KEY_PASSWORD give no key: $(grep -v $'^\t' <<< "$answer")"
}

# make_key FILE: it gets its name when it is whole, and only if no other build was faster.
make_key() {
  local folder
  mkdir -p "$(dirname "$1")"
  folder=$(mktemp --directory "$1.XXXXXX")
  (umask 077 && keytool -genkeypair -keystore "$folder/key" -storetype PKCS12 -storepass:env VARNHOLT_KEY_PASSWORD \
    -alias varnholt -dname CN=Varnholt -keyalg RSA -keysize 4096 -validity 18262 >&2) || fail "No key could be made."
  sync "$folder/key"
  ln "$folder/key" "$1" 2>/dev/null || [ -e "$1" ] || fail "The key could not be kept as $1"
  rm -r "$folder"
}

# make_app PRESET PAGE APP
make_app() {
  local number new=$3.$BASHPID
  number=$(tr -cd 0-9 < "build/$1/Generated/BuildNumber.h")
  say "Building the app"
  tools/phone/app/make.py "$2" "$number" "$new" >&2 || fail "The app could not be put together."
  if ! sign "$new" >&2; then
    rm "$new"
    fail "$key cannot sign the app."
  fi
  mv "$new" "$3"
}
