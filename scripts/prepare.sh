# Sourced by ./play, ./package, ./test and ./bench: checks for dependencies and installs the missing ones.

say() { echo "grimtread: $*" >&2; }
fail() { say "$*"; exit 1; }

# Debian's package for each library or program that is needed at run time. The game checks for those of its window itself, too.
window_needs=$(<scripts/window-needs.txt)
virtual_screen_needs='
Xvfb              xvfb
swrast_dri.so     libgl1-mesa-dri
'
# The servers that tests start, on ports of their own.
service_needs='
redis-server      redis-server
rabbitmq-server   rabbitmq-server
pg_ctlcluster     postgresql
'

is_installed() {
    case $1 in
        swrast_dri.so) compgen -G '/usr/lib*/dri/swrast_dri.so' >/dev/null || compgen -G '/usr/lib*/*/dri/swrast_dri.so' >/dev/null ;;
        *.so.*) ldconfig -p 2>/dev/null | grep -q "$1" || /sbin/ldconfig -p 2>/dev/null | grep -q "$1" ;;
        *) command -v "$1" >/dev/null || [ -x "/usr/sbin/$1" ] ;;
    esac
}

# install_missing "FILE PACKAGE ...": installs the packages whose file is not there.
install_missing() {
    local file package missing=()
    while read -r file package; do
        [ -z "$file" ] || is_installed "$file" || missing+=("$package")
    done <<<"$1"
    [ ${#missing[@]} -gt 0 ] || return 0

    command -v apt-get >/dev/null ||
        fail "these libraries or programs are missing; install them with your system's package manager (Debian's names): ${missing[*]}"

    local as_root=()
    if [ "$(id -u)" != 0 ]; then
        command -v sudo >/dev/null || fail "missing; install as root: apt-get install ${missing[*]}"
        [ -t 0 ] || fail "missing; install with: sudo apt-get install ${missing[*]}"
        read -r -p "grimtread: install ${missing[*]} with sudo apt-get? [y/N] " answer
        [[ $answer == [yY]* ]] || fail "install them yourself, then start again: sudo apt-get install ${missing[*]}"
        as_root=(sudo)
    fi

    say "installing ${missing[*]}"
    "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive bash -c \
        '{ apt-get update && apt-get install -y --no-install-recommends "$@"; } >/tmp/grimtread-install.log 2>&1' _ "${missing[@]}" ||
        { tail -20 /tmp/grimtread-install.log >&2; fail "apt-get could not install ${missing[*]}"; }
}

need_services() {
    local file package new=() as_root=()
    while read -r file package; do
        [ -z "$file" ] || is_installed "$file" || new+=("$package")
    done <<<"$service_needs"
    install_missing "$service_needs"

    # Debian starts and enables newly installed services. Stop and disable them: the tests start their own.
    [ ${#new[@]} -gt 0 ] && [ -d /run/systemd/system ] || return 0
    [ "$(id -u)" = 0 ] || as_root=(sudo)
    "${as_root[@]}" systemctl disable --quiet --now "${new[@]}"
}

need_test_tools() { install_missing "$virtual_screen_needs"$'xdotool xdotool\npgrep procps\npulseaudio pulseaudio\nopenbox openbox'; }

need_dotnet() {
    command -v dotnet >/dev/null && dotnet --list-sdks | grep -q '^10\.' && return
    if command -v apt-cache >/dev/null && apt-cache show dotnet-sdk-10.0 >/dev/null 2>&1; then
        install_missing 'no-dotnet-sdk dotnet-sdk-10.0'
    else
        fail "the .NET 10 SDK is missing: get it from https://dotnet.microsoft.com/download, then start again"
    fi
}

# start_background PROGRAM ...: runs it in the background until this script exits, in its own session so that Ctrl+C stops the game first.
background_pids=()
start_background() {
    setsid "$@" >/dev/null 2>&1 &
    background_pids+=($!)
}

# Stops the background programs in reverse order and waits for each to exit.
stop_background() {
    local i
    for ((i = ${#background_pids[@]} - 1; i >= 0; i--)); do
        kill "${background_pids[i]}" && wait "${background_pids[i]}"
    done 2>/dev/null
}
trap stop_background EXIT

# Ensures that a window can open: on the desktop, or on a virtual screen if there is none.
need_screen() {
    install_missing "$window_needs"
    [ -z "${DISPLAY:-}" ] && ! has_wayland_desktop || return 0
    install_missing "$virtual_screen_needs"
    say "no display here: starting under a virtual screen"
    local display_file
    display_file=$(mktemp)
    start_background Xvfb -displayfd 3 -screen 0 1280x720x24 -nolisten tcp -noreset 3>"$display_file"
    while [ ! -s "$display_file" ] && kill -0 "${background_pids[-1]}" 2>/dev/null; do
        sleep 0.05
    done
    [ -s "$display_file" ] || fail "the virtual screen did not start"
    export DISPLAY=":$(cat "$display_file")" SDL_VIDEO_DRIVER=x11 # even if the user prefers Wayland
    rm -f "$display_file"
}

# WAYLAND_DISPLAY names a socket. It can outlive its desktop, for instance in tmux.
has_wayland_desktop() { (cd "${XDG_RUNTIME_DIR:-/}" && [ -S "${WAYLAND_DISPLAY:-}" ]) 2>/dev/null; }

# build PROJECT: builds in Release. After a failure, prints each line of the output once: not every reason is marked as an error.
build() {
    local output
    output=$(dotnet build "$1" -c Release -v quiet 2>&1) || { awk '!seen[$0]++' <<<"$output"; return 1; }
}

# build_if_changed PROJECT ...: builds in Release, unless nothing has changed since the last build.
build_if_changed() {
    local stamp="$1/bin/built"
    local excluded=(-name bin -o -name obj -o -name .git -o -name artifacts -o -name dist -o -name logs -o -name 'grimtread-*.png')
    if [ -f "$stamp" ] && [ -z "$(find . -mindepth 1 \( "${excluded[@]}" \) -prune -o -newer "$stamp" -print -quit)" ]; then
        return
    fi
    say "building"
    local project
    for project in "$@"; do
        build "$project" >&2 || fail "the build failed"
    done
    touch "$stamp"
}

# run PROGRAM ...: forwards SIGINT, SIGTERM and SIGHUP to the program as SIGTERM, and returns its exit code.
run() {
    "$@" &
    local program=$!
    trap 'kill -TERM "$program" 2>/dev/null' INT TERM HUP
    while kill -0 "$program" 2>/dev/null; do
        wait "$program" # a signal ends this early
    done
    wait "$program"
}
