/*
 * Finds files by name in a list of search folders, reads them whole, and writes files below one
 * writable folder. Both kinds of write go through `replaceFile`, which fills a draft and renames
 * it over the target. The folders live in one shared state, whose generation grows when the search
 * folders change or `refresh` is called, so that caches elsewhere can tell their contents are out
 * of date.
 */
#include "Files.h"

#include "BuildSettings.h"
#include "Log.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cstdio>
#include <cstring>
#include <filesystem>

namespace engine {

namespace {

constexpr off_t LargestFile = 256 << 20;

std::vector<std::string> packageFolders()
{
    return {fmt::format("{}resources/", BuildSettings::sourceFolder()),
            fmt::format("{}package/", BuildSettings::buildFolder())};
}

struct State {
    std::vector<std::string> searchFolders = packageFolders();
    std::string writableFolder;
    // Starts at 1 so that it differs from the 0 in a new FileCache.
    unsigned generation = 1;
};

State& state()
{
    // Made at first use, so it is ready even for calls during static initialisation.
    static State state;
    return state;
}

std::string asFullFolder(std::string_view folder)
{
    std::error_code ignored;
    // An absolute path keeps its meaning when the working directory changes. The closing slash
    // lets names be appended directly.
    std::string full = std::filesystem::absolute(folder, ignored);
    if (!full.ends_with('/'))
        full += '/';
    return full;
}

/// Nothing for what is no ordinary file: reading a pipe or a device might never end.
std::optional<off_t> sizeOf(const std::string& path)
{
    struct stat status {};
    if (stat(path.c_str(), &status) != 0 || !S_ISREG(status.st_mode))
        return std::nullopt;
    return status.st_size;
}

std::string writablePath(std::string_view path)
{
    return path.starts_with('/') ? std::string(path) : Files::writableFolder() + std::string(path);
}

enum class Sync { No, Yes };

bool writeNewFile(const std::string& path, std::string_view bytes, Files::Readers readers, Sync sync)
{
    // The mode counts just when the file is created, and the process's umask still takes bits away
    // from it.
    const mode_t mode = readers == Files::Readers::Owner ? 0600 : 0666;
    const int descriptor = open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, mode);
    std::FILE* file = descriptor >= 0 ? fdopen(descriptor, "wb") : nullptr;
    if (!file)
        return false;
    // fwrite answers 0 for an empty text, which would look like a failure. The flush comes before
    // fsync, which sees nothing of what is still in the stream's buffer.
    const bool written = (bytes.empty() || std::fwrite(bytes.data(), bytes.size(), 1, file) == 1) &&
                         std::fflush(file) == 0 && (sync == Sync::No || fsync(descriptor) == 0);
    // fclose stands first so that the file is closed even when writing has failed.
    return std::fclose(file) == 0 && written;
}

/// Else a power cut could take back that a file has been renamed.
void syncFolder(std::string_view path)
{
    const int descriptor = open(std::string(path).c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (descriptor < 0)
        return;
    fsync(descriptor);
    close(descriptor);
}

bool replaceFile(std::string_view path, std::string_view bytes, Files::Readers readers, Sync sync)
{
    const std::string target = writablePath(path);
    // The draft lies beside its target, such as save.json.4711.new, because a rename cannot cross
    // file systems. Readers find the old file or the new one, not half of either, and the process
    // id keeps two programs from sharing a draft.
    const std::string draft = fmt::format("{}.{}.new", target, getpid());
    Files::makeFolder(Files::folderOf(target));
    if (writeNewFile(draft, bytes, readers, sync) && std::rename(draft.c_str(), target.c_str()) == 0) {
        if (sync == Sync::Yes)
            syncFolder(Files::folderOf(target));
        return true;
    }
    logProblem("{} cannot be written: {}", target, std::strerror(errno));
    std::remove(draft.c_str());
    return false;
}

} // namespace

const std::vector<std::string>& Files::searchFolders()
{
    return state().searchFolders;
}

void Files::addSearchFolder(std::string_view folder)
{
    const std::string full = asFullFolder(folder);
    auto& folders = state().searchFolders;
    // A folder that is added again moves to the front instead of standing there twice. The latest
    // addition is searched first.
    std::erase(folders, full);
    folders.insert(folders.begin(), full);
    refresh();
}

void Files::resetSearchFolders()
{
    state().searchFolders = packageFolders();
    refresh();
}

unsigned Files::generation()
{
    return state().generation;
}

void Files::refresh()
{
    ++state().generation;
}

std::string Files::fullPath(std::string_view name)
{
    // A C string ends at the first zero byte, so the system would look up a shorter name than the
    // one given.
    if (name.find('\0') != name.npos)
        return {};
    if (name.starts_with('/'))
        return sizeOf(std::string(name)) ? std::string(name) : std::string();
    for (std::string path : searchFolders()) {
        // `path` is a copy, so appending leaves the search folders alone. An empty name yields the
        // folders themselves, which are no ordinary files and are passed over.
        if (sizeOf(path.append(name)))
            return path;
    }
    return {};
}

bool Files::exists(std::string_view name)
{
    return !fullPath(name).empty();
}

std::optional<std::string> Files::read(std::string_view name)
{
    const std::string path = fullPath(name);
    const auto size = sizeOf(path);
    std::FILE* file = size && *size <= LargestFile ? std::fopen(path.c_str(), "rb") : nullptr;
    if (!file)
        return std::nullopt;
    std::string bytes(*size, '\0');
    // A file that has shrunk since its size was taken counts as unreadable. An empty file gives an
    // empty string, not nothing.
    const bool whole = std::fread(bytes.data(), 1, bytes.size(), file) == bytes.size();
    std::fclose(file);
    if (!whole)
        return std::nullopt;
    return bytes;
}

std::string_view Files::folderOf(std::string_view name)
{
    // Keeps the slash: "a/b.png" gives "a/". Without a slash, rfind answers npos, which plus 1
    // wraps to 0 and gives an empty folder.
    return name.substr(0, name.rfind('/') + 1);
}

const std::string& Files::writableFolder()
{
    if (state().writableFolder.empty())
        setWritableFolder(fmt::format("{}writable/", BuildSettings::buildFolder()));
    return state().writableFolder;
}

void Files::setWritableFolder(std::string_view folder)
{
    // Stored before the folder is made. The full path starts with a slash, so `makeFolder` doesn't
    // ask for the writable folder again.
    state().writableFolder = asFullFolder(folder);
    if (!makeFolder(state().writableFolder))
        logProblem("the writable folder {} cannot be made", state().writableFolder);
}

bool Files::write(std::string_view path, std::string_view bytes, Readers readers)
{
    return replaceFile(path, bytes, readers, Sync::No);
}

bool Files::writeForGood(std::string_view path, std::string_view bytes, Readers readers)
{
    return replaceFile(path, bytes, readers, Sync::Yes);
}

bool Files::makeFolder(std::string_view path)
{
    std::error_code error;
    std::filesystem::create_directories(writablePath(path), error);
    return !error;
}

bool Files::remove(std::string_view path)
{
    // An empty name would mean the writable folder itself.
    if (path.empty())
        return false;
    std::error_code error;
    // Takes a folder with everything in it. A path that doesn't exist is no error, so the answer
    // is still true.
    std::filesystem::remove_all(writablePath(path), error);
    return !error;
}

} // namespace engine
