#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// The files of the package, found through a list of search folders, and the one folder that may be written to.
/// A name that begins with "/" is a full path and is taken as it stands. For the main thread only.
namespace engine::Files {

/// The first that has a file wins. Each ends with "/". At the start: resources/, then what the build has packed.
const std::vector<std::string>& searchFolders();
/// Puts `folder` in front of all others; one that is in the list already moves there.
void addSearchFolder(std::string_view folder);
/// Leaves only the package's own folders.
void resetSearchFolders();

/// Changes whenever a name may have come to mean another file. A cache that sees a new number looks again.
unsigned generation();
/// Tells the caches that files in the search folders have changed.
void refresh();

/// Empty when there is no such file.
std::string fullPath(std::string_view name);
bool exists(std::string_view name);
/// All bytes of a file; nothing, and no log line, when it is missing, unreadable or absurdly large.
std::optional<std::string> read(std::string_view name);
/// "Battle/" for "Battle/Battle_0.plist"; empty for a bare name.
std::string_view folderOf(std::string_view name);

/// Ends with "/". Made when it is first asked for.
const std::string& writableFolder();
void setWritableFolder(std::string_view folder);

// These take a full path, or one within the writable folder.

enum class Readers { Anybody, Owner };

/// Writes a whole file, with the folders on the way to it. A killed process leaves the old file or the new one, never
/// a part. A failure is logged.
bool write(std::string_view path, std::string_view bytes, Readers readers = Readers::Anybody);
/// The same for what the player can't get back. A power cut spares it too, so this waits for the disk.
bool writeForGood(std::string_view path, std::string_view bytes, Readers readers = Readers::Anybody);
bool makeFolder(std::string_view path);
/// Deletes a file, or a folder with all that is in it. True when it is gone afterwards.
bool remove(std::string_view path);

} // namespace engine::Files
