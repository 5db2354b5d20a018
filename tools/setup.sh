# Sourced by ./play, ./test and ./bench: installs missing packages once, then builds one preset.
# Usage: prepare PRESET TARGET...
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."

# Large memory pages where the machine offers them: big pictures then begin some thousand page faults earlier.
export GLIBC_TUNABLES="${GLIBC_TUNABLES:-glibc.malloc.hugetlb=1}"

install_packages()
{
    local missing
    missing=$(dpkg-query -W -f='${db:Status-Abbrev} ${Package}\n' 2>/dev/null | awk '$1 == "ii" { print $2 }' | sort -u |
        comm -13 - <(sort -u tools/packages.txt))
    [ -z "$missing" ] && return
    echo "Installing:" $missing >&2
    local root=()
    [ "$(id -u)" = 0 ] || root=(sudo)
    "${root[@]}" apt-get update -qq >&2
    # shellcheck disable=SC2086
    "${root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends $missing >&2 </dev/null
}

# The keys of this user, for the player's files, for replays, and for the requests to the game server, which reads them here
# too. All clones share them: each must find the same account.
create_settings()
{
    local folder="${XDG_CONFIG_HOME:-$HOME/.config}/game"
    local file="$folder/settings.json"
    mkdir -p "$folder"
    (
        flock 9 # two clones may be started at once
        [ -s "$file" ] && exit
        umask 077
        if [ -s settings/game.json ]; then
            cat settings/game.json # where each clone once kept its own: the player's files were made with them
        else
            printf '{\n  "keyLocal": "%s",\n  "keyRequest": "%s"\n}\n' \
                "$(head -c 24 /dev/urandom | base64)" "$(head -c 24 /dev/urandom | base64)"
        fi >"$file.new"
        mv "$file.new" "$file"
    ) 9<"$folder"
}

prepare()
{
    local preset=$1
    shift
    install_packages
    create_settings
    if [ ! -f "build/$preset/build.ninja" ]; then
        cmake --preset "$preset" >&2
    fi
    cmake --build "build/$preset" --target "$@" >&2
}
