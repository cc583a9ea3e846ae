# What `play` and `check` share: installs the packages that are missing and builds. Sourced, not run.

# Each line of tools/packages names a package, or several in the place of each other: the first that the distribution
# offers counts. A line that ends in "-" can go without.
missing_packages() {
    awk '!listed && /^[^ ]/ { name = substr($1, 1, length($1) - 1) }
        !listed && /^ +Installed:/ && $2 != "(none)" { installed[name] }
        !listed && /^ +Candidate:/ && $2 != "(none)" { offered[name] }
        listed { choice = $NF; for (i = NF; i > 0; i--) if ($i in offered) choice = $i }
        listed && choice != "-" && !(choice in installed) { print choice }' \
        <(LC_ALL=C apt-cache policy $(<tools/packages)) listed=1 tools/packages
}

install_packages() {
    command -v apt-get >/dev/null || return 0  # then `build` tells what it lacks
    local missing=$(missing_packages)
    [ -n "$missing" ] || return 0

    local install="apt-get install -y --no-install-recommends" as_root=
    if [ "$(id -u)" != 0 ]; then
        if ! sudo -n true 2>/dev/null; then
            echo "Some packages are missing. Install them with:"
            echo "    sudo apt-get update && sudo $install" $missing
            exit 1
        fi
        as_root="sudo -n"
    fi
    run_apt $as_root apt-get update -q
    missing=$(missing_packages)  # a fresh machine hears only now what is offered
    echo "Installing what is missing:" $missing
    run_apt $as_root env DEBIAN_FRONTEND=noninteractive $install $missing
    rm -f build-packages.log
}

run_apt() {
    "$@" >build-packages.log 2>&1 </dev/null && return
    tail -n 20 build-packages.log
    tell_needs
    exit 1
}

tell_needs() {
    echo "The packages are known by these names on Debian 12 and 13 and Ubuntu 24.04. Elsewhere, install their like:"
    sed 's/ -$//; s/ / or /g' tools/packages | paste -sd ',' | sed 's/,/, /g' | fold -s -w 110
}

# build FOLDER TARGET [cmake option...]
# A terminal sees the progress; anywhere else only what failed is printed.
build() {
    local folder=$1 target=$2
    shift 2
    if ! cmake -S . -B "$folder" -G Ninja "$@" >"$folder.log" 2>&1; then
        cat "$folder.log"
        command -v apt-get >/dev/null || tell_needs
        exit 1
    fi
    rm -f "$folder.log"
    if [ -t 1 ]; then
        cmake --build "$folder" --target $target || exit 1
    elif ! cmake --build "$folder" --target $target >"$folder/build.log" 2>&1; then
        # Without ninja's progress, and without the long command that follows each "FAILED:".
        sed -E -e '/^\[[0-9]+\/[0-9]+\] /d' -e '/^FAILED: /{n;d}' "$folder/build.log"
        exit 1
    fi
}

# usage STATUS prints the comment at the head of the script and ends. The script has gone into the project's folder.
usage() {
    (cd "$OLDPWD" && sed -n '2,/^[^#]/s/^# \?//p' "$0")
    exit "$1"
}

has_display() { [ -n "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ]; }
