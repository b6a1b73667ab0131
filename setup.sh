# Sourced by run and test: makes sure that this machine has what the game needs, and does nothing slow when it does.
# Whoever needs more than the game names it in "more" before, so that everything missing is told at once.
need() {
    # Debian hides ldconfig and PostgreSQL's own programs.
    local PATH=$PATH:/sbin:/usr/sbin$(printf ':%s' /usr/lib/postgresql/*/bin)
    local missing=() libraries
    libraries=$(ldconfig -p)
    for pair in "$@"; do
        local probe=${pair%%=*} package=${pair#*=}
        case $probe in
            *.so*) [[ $libraries == *"$probe"* ]] || missing+=("$package") ;;
            *) command -v "$probe" >/dev/null || missing+=("$package") ;;
        esac
    done
    [ ${#missing[@]} -eq 0 ] && return
    command -v apt-get >/dev/null || { echo "Please install: ${missing[*]}" >&2; exit 1; }
    # What Debian recommends with them would be nearly as large again.
    local install="apt-get install --no-install-recommends ${missing[*]}"
    if [ "$(id -u)" -ne 0 ]; then
        echo "Some packages are missing. Please run: sudo apt-get update && sudo $install" >&2
        exit 1
    fi
    echo "Installing what is missing, which may take some minutes: ${missing[*]}"
    apt-get update -qq && DEBIAN_FRONTEND=noninteractive $install -y -qq >/dev/null || exit 1
}

if [ "$(uname)" = Linux ]; then
    need npm=npm libGL.so.1=libgl1 libX11.so.6=libx11-6 libXrandr.so.2=libxrandr2 libXinerama.so.1=libxinerama1 \
        libXcursor.so.1=libxcursor1 libXi.so.6=libxi6 libfontconfig.so.1=libfontconfig1 libicuuc.so=libicu-dev "${more[@]}"
    command -v dotnet >/dev/null || { echo "Please install the .NET 10 SDK." >&2; exit 1; }
fi
