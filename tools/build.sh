# Sourced by ./play and ./test: installs what is missing and builds.

install_missing_packages() {
    local missing="" package
    for package in $(cat tools/packages.txt); do
        [ "$(dpkg-query -W -f='${db:Status-Status}' "$package" 2>/dev/null)" = installed ] || missing="$missing $package"
    done
    [ -z "$missing" ] && return
    echo "Installing:$missing"
    local root=""
    [ "$(id -u)" = 0 ] || root="sudo"
    if ! command -v apt-get >/dev/null || { [ "$root" ] && ! command -v sudo >/dev/null; }; then
        echo "This needs apt-get, and sudo or root. Install the packages yourself, then start again." >&2
        exit 1
    fi
    # Another package run may hold the lists for a while: try again instead of failing. Without a connection the
    # lists that are there may do.
    local try said
    for try in $(seq 60); do
        said=$($root env LC_ALL=C apt-get update -qq 2>&1) && break
        [[ "$said" == *"Could not get lock"* ]] || { echo "$said" >&2 && break; }
        sleep 5
    done
    $root env DEBIAN_FRONTEND=noninteractive apt-get -o DPkg::Lock::Timeout=900 install -y -qq \
        --no-install-recommends $missing >/dev/null
}

# build NAME SANITIZE [TARGET...]
build() {
    local folder="build/$1" sanitize="$2"
    shift 2
    # Every checkout on a machine shares one cache, whatever folder it lies in.
    export CCACHE_BASEDIR="$PWD" CCACHE_NOHASHDIR=1
    export CCACHE_SLOPPINESS=pch_defines,time_macros
    export CCACHE_PCH_EXTSUM=1 CCACHE_DEPEND=1
    [ -f "$folder/build.ninja" ] || cmake -S . -B "$folder" -G Ninja -DSANITIZE="$sanitize" >/dev/null
    # A terminal shows in one line how far it is.
    local quiet="--quiet"
    [ ! -t 1 ] || quiet=""
    cmake --build "$folder" -- $quiet "${@:-all}"
}
