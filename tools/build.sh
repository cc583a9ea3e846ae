# What `play` and `check` share: installs the packages that are missing and builds. Sourced, not run.

install_packages() {
    local listed missing
    mapfile -t listed < tools/packages
    missing=$(comm -23 <(printf '%s\n' "${listed[@]}" | sort) \
        <(dpkg-query -W -f='${Package} ${db:Status-Status}\n' "${listed[@]}" 2>/dev/null |
            sed -n 's/ installed$//p' | sort))
    [ -n "$missing" ] || return 0

    local install="apt-get install -y --no-install-recommends $(echo $missing)"
    local as_root=
    if [ "$(id -u)" != 0 ]; then
        if ! sudo -n true 2>/dev/null; then
            echo "Some packages are missing. Install them with:"
            echo "    sudo apt-get update && sudo $install"
            exit 1
        fi
        as_root="sudo -n"
    fi
    echo "Installing what is missing: "$missing
    { $as_root apt-get update -q && $as_root env DEBIAN_FRONTEND=noninteractive $install; } \
        >build-packages.log 2>&1 </dev/null || { tail -n 20 build-packages.log; exit 1; }
    rm -f build-packages.log
}

# build FOLDER TARGET [cmake option...]
# A terminal sees the progress; anywhere else only what failed is printed.
build() {
    local folder=$1 target=$2
    shift 2
    cmake -S . -B "$folder" -G Ninja "$@" >"$folder.log" 2>&1 || { cat "$folder.log"; exit 1; }
    rm -f "$folder.log"
    if [ -t 1 ]; then
        cmake --build "$folder" --target $target || exit 1
    elif ! cmake --build "$folder" --target $target >"$folder/build.log" 2>&1; then
        # Without ninja's progress, and without the long command that follows each "FAILED:".
        sed -E -e '/^\[[0-9]+\/[0-9]+\] /d' -e '/^FAILED: /{n;d}' "$folder/build.log"
        exit 1
    fi
}

# usage STATUS prints the comment at the head of the script and ends.
usage() {
    sed -n '2,/^[^#]/s/^# \?//p' "$(basename "$0")"
    exit "$1"
}

has_display() { [ -n "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ]; }
