# What ./play and ./test share. They read it from the root of the repository.

install_missing_packages() {
    local wanted installed missing as_root=()
    wanted=$(grep -v '^#' tools/debian_packages.txt | tr ' ' '\n')
    installed=$(dpkg-query -W -f '${db:Status-Status} ${Package}\n' $wanted 2>/dev/null | sed -n 's/^installed //p' || true)
    missing=$(grep -vxFf <(echo "$installed") <<<"$wanted" || true)
    [ -n "$missing" ] || return 0

    [ "$(id -u)" = 0 ] || as_root=(sudo)
    echo "Installing" $missing
    "${as_root[@]}" apt-get update -qq
    "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends $missing
}

# build PRESET TARGET...: into $BUILD, which is build/PRESET unless it is set.
build() {
    local preset=$1
    shift
    BUILD=${BUILD:-build/$preset}
    install_missing_packages
    [ -f "$BUILD/build.ninja" ] || cmake --preset "$preset" -B "$BUILD" --log-level=WARNING
    cmake --build "$BUILD" --target "$@"
}
