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
build() {
    local folder=$1 target=$2
    shift 2
    cmake -S . -B "$folder" -G Ninja "$@" >"$folder.log" 2>&1 || { cat "$folder.log"; exit 1; }
    rm -f "$folder.log"
    cmake --build "$folder" --target $target || exit 1
}

has_display() { [ -n "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ]; }
