#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Reads a zip archive. Every failure gives one log line.
class Zip {
public:
    struct Entry {
        /// A relative path with "/" between its parts that stays inside whatever folder it is appended to.
        std::string name;
        uint64_t size = 0;

        bool isFolder() const { return name.ends_with('/'); }
    };

    /// Null when the file is no archive, or one of an absurd size. `password` is for the entries that need one.
    static std::unique_ptr<Zip> open(const std::string& path, std::string password = {});
    ~Zip();

    /// Without those whose path would leave the folder. Of a name that stands twice, only the later counts.
    const std::vector<Entry>& entries() const { return m_Entries; }
    /// The bytes of `entries()[index]`; nothing unless they have the announced size and check sum.
    std::optional<std::string> read(size_t index);
    /// Writes all entries below `folder` (a full path ending with "/"), replacing what is there. When one of them is
    /// damaged, none is written.
    bool extractTo(const std::string& folder);

private:
    struct Archive;

    Zip();
    bool listEntries();
    bool refuse(std::string_view reason) const;

    std::unique_ptr<Archive> m_Archive;
    std::vector<Entry> m_Entries;
};

} // namespace engine
