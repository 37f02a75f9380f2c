/*
 * Opens zip archives with minizip, but unlocks and inflates the entries itself. Opening checks the
 * whole list of entries and fills two lists with the same indexes: the public entries and their
 * places in the archive. Reading fetches the packed bytes, unlocks them, inflates them and lastly
 * compares size and check sum, which is where failures of the earlier steps show. Extraction reads
 * everything once as a test before it writes. Reads move the position of one shared file handle,
 * so they can't overlap.
 */
#include "Zip.h"

#include "Files.h"
#include "Log.h"

#include <unzip.h>

#include <algorithm>
#include <map>

namespace engine {

namespace {

constexpr size_t MostEntries = 65'535;
// 128 MiB for one entry, packed or unpacked, and 1 GiB for all unpacked. The first also lets sizes
// fit the narrower integers that minizip and zlib take.
constexpr uint64_t LargestEntry = 128 << 20;
constexpr uint64_t LargestSum = 1 << 30;
constexpr unsigned long IsEncrypted = 1;

/// The name as a relative path; nothing when it could lead out of the folder.
std::optional<std::string> safeName(std::string name)
{
    // Comes before the check, so that "..\x" is recognised as "../x".
    std::replace(name.begin(), name.end(), '\\', '/');
    name.erase(0, name.find_first_not_of('/'));
    // The added slashes let one search find ".." at either end too: "a/.." becomes "/a/../", while
    // "a..b" passes.
    if (name.empty() || name.find('\0') != name.npos || ('/' + name + '/').find("/../") != name.npos)
        return std::nullopt;
    return name;
}

Bytef* asBytes(std::string& bytes)
{
    return reinterpret_cast<Bytef*>(bytes.data());
}

// Minizip is usually built without passwords, so entries are read as they are packed and opened here. Each step gives
// what it can; the check sum decides in the end.

std::string packedBytes(unzFile file, const unz64_file_pos& position, uint64_t size)
{
    constexpr int AsPacked = 1;
    if (unzGoToFilePos64(file, &position) != UNZ_OK || unzOpenCurrentFile2(file, nullptr, nullptr, AsPacked) != UNZ_OK)
        return {};
    std::string bytes(size, '\0');
    // An error comes back as a negative number and leaves no bytes; a short read leaves what
    // arrived.
    bytes.resize(std::max(0, unzReadCurrentFile(file, bytes.data(), static_cast<unsigned>(size))));
    unzCloseCurrentFile(file);
    return bytes;
}

/// The traditional cipher of the zip format.
std::string unlocked(std::string bytes, std::string_view password)
{
    constexpr size_t HeaderSize = 12;
    // The starting keys are fixed by the format. The password changes them first, then each
    // unlocked byte does.
    uint32_t keys[] = {0x12345678, 0x23456789, 0x34567890};
    const auto mix = [table = get_crc_table()](uint32_t sum, uint32_t byte) {
        return table[(sum ^ byte) & 0xFF] ^ sum >> 8;
    };
    const auto advance = [&](char plain) {
        keys[0] = mix(keys[0], plain);
        // Relies on unsigned arithmetic wrapping at 32 bits, as the cipher demands.
        keys[1] = (keys[1] + (keys[0] & 0xFF)) * 134775813 + 1;
        keys[2] = mix(keys[2], keys[1] >> 24);
    };
    std::for_each(password.begin(), password.end(), advance);
    for (char& byte : bytes) {
        const uint32_t stream = keys[2] | 2;
        // The cast keeps bits 8 to 15 of the product, which depend only on the low 16 bits of the
        // key. The keys then advance with the plain byte, so the order of these two lines matters.
        byte ^= static_cast<char>(stream * (stream ^ 1) >> 8);
        advance(byte);
    }
    // The header says nothing about the content, but it has to pass through the keys before it can
    // go.
    return bytes.erase(0, HeaderSize);
}

/// Never more than `size`, whatever the packed bytes would grow to.
std::string inflated(std::string packed, uint64_t size)
{
    std::string bytes(size, '\0');
    z_stream stream{.next_in = asBytes(packed),
                    .avail_in = static_cast<uInt>(packed.size()),
                    .next_out = asBytes(bytes),
                    .avail_out = static_cast<uInt>(size)};
    // Negative window bits mean bare deflate data, without the zlib header that zip entries lack.
    if (inflateInit2(&stream, -MAX_WBITS) == Z_OK) {
        inflate(&stream, Z_FINISH);
        inflateEnd(&stream);
    }
    // The result of inflate isn't looked at: a broken stream gives fewer or wrong bytes, which
    // read() notices.
    bytes.resize(stream.total_out);
    return bytes;
}

} // namespace

struct Zip::Archive {
    struct Place {
        unz64_file_pos position{};
        unz_file_info64 info{};
    };

    ~Archive() { unzClose(file); }

    unzFile file = nullptr;
    std::string path;
    std::string password;
    /// One for each entry.
    std::vector<Place> places;
};

Zip::Zip() : m_Archive(std::make_unique<Archive>()) {}

// Defined here because the unique_ptr needs the complete Archive to destroy it.
Zip::~Zip() = default;

std::unique_ptr<Zip> Zip::open(const std::string& path, std::string password)
{
    // The constructor is private, so make_unique can't reach it. On failure the Zip is destroyed
    // and its Archive closes the file.
    std::unique_ptr<Zip> zip(new Zip);
    zip->m_Archive->file = unzOpen64(Files::fullPath(path).c_str());
    zip->m_Archive->path = path;
    zip->m_Archive->password = std::move(password);
    return zip->listEntries() ? std::move(zip) : nullptr;
}

// Returns false so that callers can log and fail in one statement.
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
        Archive::Place place;
        unz_file_info64& info = place.info;
        char rawName[1024];
        if ((number == 0 ? unzGoToFirstFile(file) : unzGoToNextFile(file)) != UNZ_OK ||
            unzGetCurrentFileInfo64(file, &info, rawName, sizeof rawName, nullptr, 0, nullptr, 0) != UNZ_OK ||
            unzGetFilePos64(file, &place.position) != UNZ_OK || info.size_filename > sizeof rawName)
            return refuse("its list of entries is damaged");
        // The size of the entry is checked before it is added, so the sum can't overflow. Entries
        // passed over later count as well.
        if (std::max(info.uncompressed_size, info.compressed_size) > LargestEntry ||
            (sum += info.uncompressed_size) > LargestSum)
            return refuse("it would unpack to an absurd size");

        // Built from the stated length, since minizip adds no closing zero when the name fills the
        // buffer; a zero inside the name also reaches safeName this way.
        const auto name = safeName({rawName, info.size_filename});
        if (!name)
            continue;
        // A known name keeps its index and a new one gets the next. The names a, b, a give 0, 1,
        // 0: two entries remain, the later "a" replaces the first, and one is reported as passed
        // over.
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
    // at() throws for an index out of range, which also covers the unchecked access to places
    // below.
    const Entry& entry = m_Entries.at(index);
    const auto& [position, info] = m_Archive->places[index];

    std::string bytes = packedBytes(m_Archive->file, position, info.compressed_size);
    // Entries are compressed first and encrypted after, so unlocking has to come before inflating.
    // Stored entries skip the second step.
    if (info.flag & IsEncrypted)
        bytes = unlocked(std::move(bytes), m_Archive->password);
    if (info.compression_method == Z_DEFLATED)
        bytes = inflated(std::move(bytes), entry.size);
    if (bytes.size() == entry.size && crc32_z(0, asBytes(bytes), bytes.size()) == info.crc)
        return bytes;
    refuse(fmt::format("{} is damaged or needs another password", entry.name));
    return std::nullopt;
}

bool Zip::extractTo(const std::string& folder)
{
    // Unpacking twice is cheap next to the download, and keeps only one entry in memory.
    for (size_t index = 0; index < m_Entries.size(); ++index) {
        // The bytes are dropped at once; this pass only finds damage or a wrong password before
        // the folder is touched.
        if (!read(index))
            return false;
    }
    Files::refresh();
    for (size_t index = 0; index < m_Entries.size(); ++index) {
        // Plain joining is enough, since safeName has removed leading slashes and the folder ends
        // with one.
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
