#!/usr/bin/env bash
# Runs the game of a build folder without a window until it shows its first camp, and keeps the pictures and the music that it makes.
# Without them the game only starts slower, so a failure here doesn't stop the build.
cd "$1" || exit 0
mkdir -p premade
find premade -type f ! -newer game -delete
data=$(mktemp -d)
trap 'rm -rf "$data"' EXIT
coproc server { exec ./server --port 0 --data "$data/accounts.json" --with $$; }
# A mistake in the content can cause many more errors, so the first one tells most.
cause() { grep -m 1 '^ERROR' "$data/log" || tail -n 1 "$data/log"; }
read -r address <&"${server[0]}" &&
    timeout 120 ./game --offscreen --server "$address" --data "$data/game" --new-player Visitor --until CampScene --seconds 60 --premake \
        >"$data/log" 2>&1 || echo "The game could not make its pictures ahead: $(cause 2>/dev/null)" >&2
exit 0
