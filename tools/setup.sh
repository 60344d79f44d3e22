# Sourced by ./play, ./check and ./bench. Installs what a fresh Debian 12 needs to build the game.
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."

fail() {
    echo "$*" >&2
    exit 1
}

missing_packages() {
    local installed
    installed=$(dpkg-query -W -f '${db:Status-Status} ${Package}\n' 2>/dev/null | sed -n 's/^installed //p') || true
    # Node.js from another source brings its own npm, which conflicts with Debian's npm package.
    if command -v npm >/dev/null; then installed+=$'\nnpm'; fi
    grep -v '^#' tools/packages.txt | grep -vxF "$installed" || true
}

install_packages() {
    local missing
    missing=$(missing_packages | xargs)
    [ -n "$missing" ] || return 0
    grep -qs '^VERSION_CODENAME=bookworm$' /etc/os-release || fail "Missing, by their names in Debian 12: $missing"
    local as_root=(env)
    if [ "$(id -u)" != 0 ]; then
        command -v sudo >/dev/null || fail "Only root can install what is missing: $missing"
        as_root=(sudo env)
    fi
    local apt=("${as_root[@]}" DEBIAN_FRONTEND=noninteractive apt-get -q -o DPkg::Lock::Timeout=600)
    "${apt[@]}" update
    # shellcheck disable=SC2086
    "${apt[@]}" install -y --no-install-recommends $missing
}

install_npm_packages() {
    cmp -s package-lock.json node_modules/installed.json && return 0
    npm ci --no-audit --no-fund
    cp package-lock.json node_modules/installed.json
}

# configure play|check: prepares a build. Afterwards ninja knows every target, even of files that were just added.
configure() {
    local home
    home=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "build/$1/CMakeCache.txt" 2>/dev/null) || true
    if [ ! "$home" -ef . ]; then
        cmake --fresh --preset "$1" # the build is new, or the checkout was moved
    elif [ ! "build/$1/build.ninja" -nt CMakePresets.json ]; then
        cmake --preset "$1"
    fi
    ninja -C "build/$1" --quiet build.ninja | sed '/no work to do/d'
}

install_packages
install_npm_packages
