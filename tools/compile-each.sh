#!/usr/bin/env bash
# Finds mistakes that the batches of the build hide. First compiles every source on its own, which shows missing includes, then all
# sources of each target together, which shows private names that clash. Makes no program. Takes a quarter of an hour on all cores.
# Usage: tools/compile-each.sh [FOLDER OR FILE]... With names, only compiles their sources on their own: tools/compile-each.sh src/plan
source "$(dirname "${BASH_SOURCE[0]}")/setup.sh"
install_packages
export CCACHE_DISABLE=1

# compile PATTERN OPTION...: prints the compiler's messages about the sources that match, in a build with these options. Fails when no
# source matches.
compile()
{
    local commands
    cmake --fresh --preset play -B build/each -DCMAKE_EXPORT_COMPILE_COMMANDS=ON "${@:2}" >/dev/null
    commands=$(jq -r --arg pattern "$1" '.[] | select(.file | test($pattern)) |
            "cd \(.directory | @sh) && \(.command | sub(" -o .* -c "; " -fsyntax-only -c "))"' build/each/compile_commands.json)
    [ -n "$commands" ] || { echo "There are no sources in ${1#"^$PWD/"}" >&2; return 1; }
    xargs -d '\n' -P "$(nproc)" -I{} nice sh -c '{}' <<<"$commands"
}

status=0
for part in "${@:-.}"; do
    compile "^$PWD/${part#./}" -DCMAKE_UNITY_BUILD=OFF || status=1
done
[ $# -gt 0 ] || compile /Unity/ -DCMAKE_UNITY_BUILD=ON -DCMAKE_UNITY_BUILD_BATCH_SIZE=0 || status=1
exit $status
