#!/usr/bin/env bash
# Lets the game of a build folder walk to its first camp, out of sight, and keep the pictures and the music that it makes.
# Without them it starts slower and looks the same, so nothing here stops a build.
cd "$1" || exit 0
mkdir -p premade
find premade -type f ! -newer game -delete
data=$(mktemp -d)
trap 'rm -rf "$data"' EXIT
coproc server { exec ./server --port 0 --data "$data/accounts.json" --with $$; }
read -r address <&"${server[0]}" &&
    timeout 120 ./game --offscreen --server "$address" --data "$data/game" --new-player Visitor --until CampScene --seconds 60 --premake \
        >"$data/log" 2>&1 || echo "The game could not make its pictures ahead: $(tail -n 1 "$data/log" 2>/dev/null)" >&2
exit 0
