# Sourced where Debian's packages are fetched without being installed, which needs no root.

unavailable() { printf 'error: %s\n' "$*" >&2; exit 3; }

# Where this machine's own packages come from.
read -r server release < <(
  apt-get indextargets --format '$(REPO_URI) $(CODENAME)' 'Created-By: Packages' 'Label: Debian') ||
  unavailable "The package lists name no server of Debian's. Does 'apt-get update' work?"

# fetch "deb RELEASE" ARGUMENT...: apt-get with its lists in the folder apt, by which nothing is installed.
fetch() {
  mkdir -p apt/lists/partial apt/archives/partial
  touch apt/status
  echo "${1% *} [signed-by=/usr/share/keyrings/debian-archive-keyring.gpg] $server ${1#* } main" > apt/sources.list
  local own=(Dir::Etc::SourceList="$PWD/apt/sources.list" Dir::Etc::SourceParts=- Dir::State::Lists="$PWD/apt/lists"
    Dir::State::Status="$PWD/apt/status" Dir::Cache="$PWD/apt" APT::Sandbox::User= APT::Install-Recommends=false
    Acquire::Retries=2)
  apt-get -qq "${own[@]/#/-o}" update && apt-get -qq "${own[@]/#/-o}" "${@:2}"
}
