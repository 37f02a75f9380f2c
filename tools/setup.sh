# Shared by ./play and ./check, which run it from the project's root: installs what is missing and builds.

say() { printf '\033[1m%s\033[0m\n' "$*"; }

give_up() {
    printf '%s\n' "$*" >&2
    exit 1
}

install_missing_packages() {
    command -v dpkg-query >/dev/null ||
        give_up "This is neither Debian nor Ubuntu. Install the like of packages.txt, then build with CMake."

    local package missing=() as_root=()
    for package in $(sed 's/#.*//' packages.txt); do
        [ "$(dpkg-query -W -f='${db:Status-Status}' "$package" 2>/dev/null)" = installed ] || missing+=("$package")
    done
    [ ${#missing[@]} -gt 0 ] || return 0

    if [ "$(id -u)" != 0 ]; then
        command -v sudo >/dev/null || give_up "Without root or sudo these can't be installed: ${missing[*]}"
        as_root=(sudo)
    fi
    say "Installing ${missing[*]}"
    "${as_root[@]}" apt-get update -qq &&
        "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive \
            apt-get install -y -qq --no-install-recommends "${missing[@]}" >/dev/null ||
        give_up "These packages could not be installed: ${missing[*]}"
}

# configure FOLDER [CMAKE OPTION ...]: prepares a build folder, unless that has been done, by CMake's own choice or ours.
configure() {
    local folder=$1
    shift
    [ -f "$folder/build.ninja" ] || [ -f "$folder/Makefile" ] ||
        CMAKE_GENERATOR=Ninja cmake -S . -B "$folder" --log-level=WARNING "$@" ||
        give_up "CMake could not prepare $folder."
}

# build FOLDER [TARGET ...]
build() {
    local folder=$1
    shift
    cmake --build "$folder" --parallel "$(nproc)" ${1:+--target "$@"} || give_up "The build in $folder failed."
}
