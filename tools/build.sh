# Shared by ./play and ./test: installs what the machine lacks, then builds. Takes the targets to build.

# The head of each script is its manual.
if [[ " $* " == *" "@(--help|-h)" "* ]]; then
  sed -n '2,/^set/s/^# \{0,1\}//p' "$0"
  exit
fi

cd -P "$(dirname "${BASH_SOURCE[0]}")/.."  # without links, since CMake remembers the folder's path

# The build folder and CMake's options; ./test --sanitize sets others.
build_dir=build
build_options=()

packages=(
  clang-19 cmake ninja-build ccache mold clang-format-14 pkg-config python3
  libsdl2-dev libsdl2-image-dev libfreetype-dev libharfbuzz-dev libgles-dev libzstd-dev
  nlohmann-json3-dev libssl-dev libcurl4-openssl-dev libwslay-dev ca-certificates
  libicu-dev libpng-dev libjpeg-dev libvorbis-dev
  libgtest-dev libbenchmark-dev libbox2d-dev
  fonts-play fonts-noto-core fonts-noto-cjk fonts-symbola libegl1 libgl1-mesa-dri
)

fail() {
  echo >&2
  echo "$1" >&2
  exit 1
}
trap 'exit 130' INT  # Ctrl-C is no failure to explain

# CMake or Ninja misread these in a path. Some end the build, others make it compile everything anew each time.
unusable=$'[]["\'`#;&|<>*?^\\[:cntrl:]]'
[[ ! $PWD =~ $unusable ]] ||
  fail "CMake and Ninja can't cope with the ${BASH_REMATCH[0]} in $PWD, so please rename or move that folder."

install_missing() {
  local missing=() package there
  there=$(dpkg-query -W -f='${db:Status-Status}:${Package} ' "${packages[@]}" 2>/dev/null) || true
  for package in "${packages[@]}"; do
    [[ " $there" == *" installed:$package "* ]] || missing+=("$package")
  done
  [ ${#missing[@]} -gt 0 ] || return 0
  echo "Installing ${missing[*]}"
  local root=(env DEBIAN_FRONTEND=noninteractive)
  if [ "$(id -u)" != 0 ]; then
    command -v sudo >/dev/null || fail "Please run this as root, then start again: apt-get install ${missing[*]}"
    root=(sudo "${root[@]}")  # which passes on no variables by itself
  fi
  # Two calls update the package lists in turn, since apt-get doesn't wait there. The second command ends what an
  # interrupted installation left half done, without asking about changed settings, since nobody would see the
  # question. Where another installation still runs, the last command waits for it.
  "${root[@]}" flock /var/lib/apt apt-get update -qq &&
    { "${root[@]}" dpkg --force-confold --configure -a &>/dev/null || true; } &&
    "${root[@]}" apt-get install -y -qq --no-install-recommends -o DPkg::Lock::Timeout=600 "${missing[@]}" >/dev/null ||
    fail "Packages could not be installed. Is this Debian 12 with a network? Needed: ${missing[*]}"
}

# A second call waits until the first one is done with the step, and then finds all there.
take_turn() {
  flock -n 9 || { echo "Another call is building or installing here; waiting for it."; flock 9; }
}

build() {
  local log
  take_turn
  install_missing
  [[ -w . && -z $(find "$build_dir" -type d ! -writable -print -quit 2>/dev/null) ]] ||
    fail "You can't write in $PWD/$build_dir. If sudo has made it, this helps: sudo chown -R $(id -un) '$PWD'"
  [ -d "$build_dir" ] || echo "Building. The first time takes a few minutes."
  # Once set up, and unless the whole folder was copied since, Ninja sees for itself what has changed. Its files have a
  # dollar sign before each space, colon and dollar sign.
  grep -qsFx "cmake_ninja_workdir = $(sed 's/[ :$]/$&/g' <<<"$PWD")/$build_dir/" "$build_dir/build.ninja" ||
    log=$(cmake --fresh -G Ninja -B "$build_dir" "${build_options[@]}" 2>&1) || {
    echo "$log" >&2
    fail "CMake could not set up the build; the lines above say why. Deleting the folder $build_dir may help."
  }
  ninja -C "$build_dir" "$@" ||
    fail "The build failed; the first error above is the one to mend. If no code was changed, delete $build_dir."
} 9<.

# Installs what the stand-in server needs. Debian's Node conflicts with other installations of it, so it is taken only
# where the command is missing.
install_server() {
  take_turn
  local packages=()
  command -v node >/dev/null || packages+=(nodejs)
  command -v npm >/dev/null || packages+=(npm)
  [ ${#packages[@]} = 0 ] || install_missing
  [ ! tools/server/package-lock.json -nt tools/server/node_modules/.package-lock.json ] || {
    echo "Installing the packages of the stand-in server"
    (cd tools/server && npm ci --ignore-scripts --no-audit --no-fund --loglevel=error >/dev/null)
  } || fail "The packages of tools/server could not be installed; the lines above say why."
} 9<.

# Builds one of the tools without a word, and runs it where the caller stands.
run_tool() {
  local name=$1 log
  shift
  log=$(mktemp)
  (build "$name" pictures) >"$log" 2>&1 || { cat "$log" >&2; exit 1; }
  rm -f "$log"
  local tool=$PWD/build/bin/$name
  cd "$OLDPWD"
  exec "$tool" "$@"
}
