#!/usr/bin/env bash
# Finds what the batches of the build hide: compiles every source by itself, where a missing include shows, and then all sources
# of each target as one, where names meet that should be private. Makes no program, and takes a quarter of an hour of all cores.
# Usage: tools/compile-each.sh [FOLDER OR FILE]... With names, only those are compiled by themselves: tools/compile-each.sh src/plan
source "$(dirname "${BASH_SOURCE[0]}")/setup.sh"
install_packages
export CCACHE_DISABLE=1

# compile PATTERN OPTION...: what the compiler says about the matching sources of a build with these options.
compile()
{
    cmake --preset play -B build/each -DCMAKE_EXPORT_COMPILE_COMMANDS=ON "${@:2}" >/dev/null
    jq -r --arg pattern "$1" '.[] | select(.file | test($pattern)) |
            "cd \(.directory | @sh) && \(.command | sub(" -o .* -c "; " -fsyntax-only -c "))"' build/each/compile_commands.json |
        xargs -d '\n' -P "$(nproc)" -I{} nice sh -c '{}'
}

status=0
for part in "${@:-.}"; do
    compile "^$PWD/${part#./}" -DCMAKE_UNITY_BUILD=OFF || status=1
done
[ $# -gt 0 ] || compile /Unity/ -DCMAKE_UNITY_BUILD=ON -DCMAKE_UNITY_BUILD_BATCH_SIZE=0 || status=1
exit $status
