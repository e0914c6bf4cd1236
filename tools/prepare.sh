# What ./play and ./test share. They read it from the root of the repository.

export PYTHONUTF8=1 # in every locale

as_root() {
    if [ "$(id -u)" = 0 ]; then
        "$@"
    else
        echo "This needs root, so sudo runs it: $*"
        sudo "$@"
    fi
}

install_missing_packages() {
    local wanted installed missing
    wanted=$(grep -v '^#' tools/debian_packages.txt | tr ' ' '\n')
    installed=$(dpkg-query -W -f '${db:Status-Status} ${Package}\n' $wanted 2>/dev/null | sed -n 's/^installed //p' || true)
    missing=$(grep -vxFf <(echo "$installed") <<<"$wanted" || true)
    [ -n "$missing" ] || return 0

    echo "Installing (a few minutes on a bare system):" $missing
    as_root apt-get update -qq
    as_root env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends $missing >/dev/null
}

# build PRESET TARGET...: into the folder PRESET below $BUILD, or below build/ unless that is set. Then $BUILD is that folder.
build() {
    local preset=$1
    shift
    BUILD=${BUILD:-build}/$preset
    install_missing_packages
    # A folder that was copied or moved here would go on building the sources from where it came.
    local home
    home=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$BUILD/CMakeCache.txt" 2>/dev/null || true)
    [ "$home" -ef . ] || rm -f "$BUILD/build.ninja" "$BUILD/CMakeCache.txt"
    if [ ! -f "$BUILD/build.ninja" ]; then
        # The pack builder downloads the sample's art, for which apt needs its lists.
        apt-cache show flare-game >/dev/null 2>&1 || as_root apt-get update -qq
        cmake --preset "$preset" -B "$BUILD" --log-level=WARNING
    fi
    # The world's sources are checked in seconds, so a mistake in them needn't wait for the compiler.
    if [[ " $* " == *" packs "* || " $* " == *" all "* ]]; then
        cmake --build "$BUILD" --target packs
    fi
    # With large pages the compiler is about a sixth quicker.
    GLIBC_TUNABLES=glibc.malloc.hugetlb=1:glibc.malloc.top_pad=33554432 cmake --build "$BUILD" --target "$@"
}
