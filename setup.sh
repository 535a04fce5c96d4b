# What ./run and ./test share: installing what the game is built with, and building it.

# As Debian 12 names them.
packages="clang-19 lld-19 llvm-19 libclang-rt-19-dev cmake ninja-build pkg-config libcairo2-dev libpugixml-dev
  libsdl2-dev libsdl2-image-dev libsdl2-ttf-dev libgles-dev libegl1 libgl1-mesa-dri libbox2d-dev libjsoncpp-dev
  libstb-dev libgtest-dev fonts-dosis fonts-motoya-l-maruberi fonts-nanum fonts-droid-fallback"

fail() {
  echo "$*" >&2
  exit 1
}

# took "WHAT", since the time in $since
took() { echo "$1 took $(($(date +%s) - since)) s"; }

system() { (. /etc/os-release && echo "$PRETTY_NAME") 2>/dev/null || uname -s; }

install_packages() {
  command -v apt-get >/dev/null || return 0 # on another system the build tells what is missing
  present=" $(dpkg-query -W -f '${db:Status-Status}:${Package} ' $packages 2>/dev/null || true)"
  missing=
  for package in $packages; do
    case $present in *" installed:$package "*) ;; *) missing="$missing $package" ;; esac
  done
  [ -n "$missing" ] || return 0

  echo "These packages are missing and will be installed now, which takes a minute or two:$missing"
  rights= yes=
  [ -t 0 ] || yes=-y # nobody is there to answer
  if [ "$(id -u)" != 0 ]; then
    command -v sudo >/dev/null || fail "Only an administrator may do that. As root: apt-get install$missing"
    rights="sudo${yes:+ -n}"
  fi
  since=$(date +%s)
  $rights apt-get update -q && $rights apt-get install -q $yes --no-install-recommends $missing || fail "
They could not be installed; the reason stands above. It takes a network connection, and a system that has them:
Debian 12 does, and this is $(system)."
  took "Installing"
}

export CCACHE_SLOPPINESS=pch_defines,time_macros # or it keeps nothing that uses the precompiled header

# build FOLDER "TARGETS" [OPTIONS FOR CMAKE...]
build() {
  folder=$1 targets=$2 since=$(date +%s)
  shift 2
  if [ -f "$folder/.ninja_log" ]; then
    echo "Building what has changed in $targets: seconds, or a minute where much rests on it"
  else
    echo "Building $targets for the first time: four to six minutes on 8 cores"
  fi
  if [ ! -f "$folder/build.ninja" ]; then
    mkdir -p "$folder"
    cmake -S . -B "$folder" -G Ninja "$@" >"$folder/configured.log" 2>&1 || {
      cat "$folder/configured.log" >&2
      fail "
Something that the game is built with is missing on $(system). Under Debian 12 these packages hold it all:
  $packages"
    }
  fi
  quiet=
  [ -t 1 ] || quiet=--quiet
  ninja -C "$folder" $quiet $targets
  ninja -C "$folder" -t cleandead >/dev/null # or a deleted picture would still be found here, and only here
  took "That"
}
