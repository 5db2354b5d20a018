# Sourced by ./play, ./test, ./bench and tools/compile-each.sh: installs missing packages once, then builds one preset.
# Usage: prepare PRESET TARGET...
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."

# as_root COMMAND...: fails when this user may not run it as root.
as_root()
{
    if [ "$(id -u)" = 0 ]; then
        "$@"
    else
        command -v sudo >/dev/null && sudo "$@"
    fi
}

# The packages in tools/packages.txt, as this Debian names them. Debian 12 has a compiler and a Boost that are new enough only under names
# with a number. Later releases lack these names, and their default versions are new enough.
packages()
{
    if grep -qs '^12' /etc/debian_version; then
        cat tools/packages.txt
    else
        sed -E 's/-16|1\.81//' tools/packages.txt
    fi
}

install_packages()
{
    local missing install
    missing=$(dpkg-query -W -f='${db:Status-Abbrev} ${Package}\n' 2>/dev/null | awk '$1 == "ii" { print $2 }' | sort -u |
        comm -13 - <(packages | sort -u))
    [ -z "$missing" ] && return
    echo "Installing:" $missing >&2
    # Not "&&": the update also fails when only a foreign package source is broken.
    install="apt-get update; apt-get install -y --no-install-recommends "${missing//$'\n'/ }
    as_root env DEBIAN_FRONTEND=noninteractive sh -c "$install" >&2 </dev/null && return
    [ $? = 100 ] && exit 100 # apt-get did run as root, and has said why it failed
    printf '\nThe packages could not be installed. Run this command as root (after "su -"), then start again:\n%s\n' "$install" >&2
    exit 1
}

random_key()
{
    head -c 24 /dev/urandom | base64
}

# random_hex DIGITS
random_hex()
{
    head -c $(($1 / 2)) /dev/urandom | od -An -v -tx1 | tr -d ' \n'
}

support_app_id()
{
    echo "fernhold_mobile_$(random_hex 18 | tr a-f 0-5 | head -c 17)-$(random_hex 16 | head -c 15)"
}

# The test store signs its receipts, so that the server can tell them from forged ones.
store_private_key()
{
    openssl genpkey -algorithm ed25519 -outform DER | base64 -w 0
}
store_public_key()
{
    jq -j .storePrivateKey <<<"$settings" | base64 -d | openssl pkey -inform DER -pubout -outform DER | base64 -w 0
}

# Every setting that the game and its server read from the user's file. Add yours here, with the command that prints its first
# value: players who have a file already get it at their next start.
all_settings()
{
    setting keyLocal random_key   # for the player's files and replays
    setting keyRequest random_key # signs the requests to the game server, which reads it here too
    setting storePrivateKey store_private_key # signs receipts; only for the test store
    setting storePublicKey store_public_key   # checks these receipts
    local server event
    for server in Production Test; do
        setting "publisherKey$server" random_hex 32 # for the publisher's analytics
        for event in Launch Registration Purchase; do
            setting "attribution$event$server" random_hex 6 # the event's id at the attribution service
        done
    done

    # The support desk, and the page on which the game is sold.
    setting supportKey random_hex 32
    setting supportDomain echo support.fernhold.example
    setting supportAppId support_app_id
    setting storePage echo "market://details?id=example.fernhold"
}

# setting NAME COMMAND...: adds a setting to $settings, with what the command prints as its value. Never changes an existing one.
setting()
{
    [[ $settings == *"\"$1\":"* ]] && return
    local value
    value=$("${@:2}")
    settings=$(jq --arg name "$1" --rawfile value <(printf %s "$value") '.[$name] //= $value' <<<"$settings") ||
        { echo "The settings can't be read: mend or remove $file" >&2; exit 1; }
}

# The settings of this user. All clones share them, so that each finds the same account.
create_settings()
{
    local folder="${XDG_CONFIG_HOME:-$HOME/.config}/game"
    local file="$folder/settings.json"
    mkdir -p "$folder"
    (
        flock 9 # two clones may be started at once
        umask 077
        old=$(cat "$file" 2>/dev/null || true)
        # Each clone once kept its settings in settings/game.json. They are taken over, because the player's files need their keys.
        settings=${old:-$(cat settings/game.json 2>/dev/null || echo '{}')}
        all_settings
        [ "$settings" = "$old" ] && exit
        printf '%s\n' "$settings" >"$file.new"
        mv "$file.new" "$file"
    ) 9<"$folder"
}

# The compiler and the versions of the libraries. When one has changed, all must be compiled again. Ninja doesn't notice that, because the
# new files are as old as their packages. libssl-dev doesn't count: its many security updates change nothing for us.
build_tools()
{
    basename "$(command -v clang++-16 || command -v clang++)"
    dpkg-query -W -f='${Package} ${source:Upstream-Version}\n' $(packages | grep -e '-dev$' | grep -v libssl)
}

# is_configured FOLDER: whether this build folder is complete, builds the sources that lie here, and was made with the present tools. A
# copied or renamed project brings along a build folder that still belongs to its old place.
is_configured()
{
    [ -f "$1/build.ninja" ] && [ "$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$1/CMakeCache.txt" 2>/dev/null)" -ef . ] &&
        build_tools | cmp -s - "$1/tools"
}

prepare()
{
    local preset=$1
    shift
    install_packages
    create_settings
    if ! is_configured "build/$preset"; then
        rm -f "build/$preset/build.ninja" # if CMake is interrupted, the old one would pass for the new one
        cmake --fresh --preset "$preset" >&2
        build_tools >"build/$preset/tools"
    fi
    cmake --build "build/$preset" --target "$@" >&2
}
