#include "Zip.h"

#include "Files.h"
#include "Log.h"

#include <unzip.h>

#include <algorithm>
#include <map>

namespace engine {

namespace {

constexpr size_t MostEntries = 65'535;
constexpr uint64_t LargestEntry = 128 << 20;
constexpr uint64_t LargestSum = 1 << 30;
constexpr unsigned long IsEncrypted = 1;

/// The name as a relative path; nothing when it could lead out of the folder.
std::optional<std::string> safeName(std::string name)
{
    std::replace(name.begin(), name.end(), '\\', '/');
    name.erase(0, name.find_first_not_of('/'));
    if (name.empty() || name.find('\0') != name.npos || ('/' + name + '/').find("/../") != name.npos)
        return std::nullopt;
    return name;
}

} // namespace

struct Zip::Archive {
    struct Place {
        unz64_file_pos position{};
        bool isEncrypted = false;
    };

    ~Archive() { unzClose(file); }

    unzFile file = nullptr;
    std::string path;
    std::string password;
    /// One for each entry.
    std::vector<Place> places;
};

Zip::Zip() : m_Archive(std::make_unique<Archive>()) {}

Zip::~Zip() = default;

std::unique_ptr<Zip> Zip::open(const std::string& path, std::string password)
{
    std::unique_ptr<Zip> zip(new Zip);
    zip->m_Archive->file = unzOpen64(Files::fullPath(path).c_str());
    zip->m_Archive->path = path;
    zip->m_Archive->password = std::move(password);
    return zip->listEntries() ? std::move(zip) : nullptr;
}

bool Zip::refuse(std::string_view reason) const
{
    logProblem("the archive {} is refused: {}", m_Archive->path, reason);
    return false;
}

bool Zip::listEntries()
{
    const unzFile file = m_Archive->file;
    unz_global_info64 whole{};
    if (!file || unzGetGlobalInfo64(file, &whole) != UNZ_OK)
        return refuse("it is missing or no zip file");
    if (whole.number_entry > MostEntries)
        return refuse("it has too many entries");

    std::map<std::string, size_t> indexOf;
    uint64_t sum = 0;
    for (uint64_t number = 0; number < whole.number_entry; ++number) {
        unz_file_info64 info{};
        Archive::Place place;
        char rawName[1024];
        if ((number == 0 ? unzGoToFirstFile(file) : unzGoToNextFile(file)) != UNZ_OK ||
            unzGetCurrentFileInfo64(file, &info, rawName, sizeof rawName, nullptr, 0, nullptr, 0) != UNZ_OK ||
            unzGetFilePos64(file, &place.position) != UNZ_OK || info.size_filename > sizeof rawName)
            return refuse("its list of entries is damaged");
        if (info.uncompressed_size > LargestEntry || (sum += info.uncompressed_size) > LargestSum)
            return refuse("it would unpack to an absurd size");
        place.isEncrypted = info.flag & IsEncrypted;

        const auto name = safeName({rawName, info.size_filename});
        if (!name)
            continue;
        const size_t index = indexOf.emplace(*name, indexOf.size()).first->second;
        m_Entries.resize(indexOf.size());
        m_Archive->places.resize(indexOf.size());
        m_Entries[index] = {*name, info.uncompressed_size};
        m_Archive->places[index] = place;
    }
    if (m_Entries.size() < whole.number_entry)
        logProblem("the archive {}: {} entries that leave the folder or stand twice are passed over", m_Archive->path,
                   whole.number_entry - m_Entries.size());
    return true;
}

std::optional<std::string> Zip::read(size_t index)
{
    const Entry& entry = m_Entries.at(index);
    const Archive::Place& place = m_Archive->places[index];
    const unzFile file = m_Archive->file;
    const char* password = place.isEncrypted ? m_Archive->password.c_str() : nullptr;

    if (unzGoToFilePos64(file, &place.position) == UNZ_OK && unzOpenCurrentFilePassword(file, password) == UNZ_OK) {
        std::string bytes(entry.size, '\0');
        const int count = unzReadCurrentFile(file, bytes.data(), static_cast<unsigned>(bytes.size()));
        if (unzCloseCurrentFile(file) == UNZ_OK && count == static_cast<int>(bytes.size()))
            return bytes;
    }
    refuse(fmt::format("{} is damaged or needs another password", entry.name));
    return std::nullopt;
}

bool Zip::extractTo(const std::string& folder)
{
    // Unpacking twice is cheap next to the download, and keeps only one entry in memory.
    for (size_t index = 0; index < m_Entries.size(); ++index) {
        if (!read(index))
            return false;
    }
    Files::refresh();
    for (size_t index = 0; index < m_Entries.size(); ++index) {
        const std::string path = folder + m_Entries[index].name;
        if (m_Entries[index].isFolder()) {
            if (!Files::makeFolder(path))
                return refuse(fmt::format("the folder {} cannot be made", path));
        } else if (const auto bytes = read(index); !bytes || !Files::write(path, *bytes)) {
            return false;
        }
    }
    return true;
}

} // namespace engine
