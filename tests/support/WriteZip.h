#pragma once

#include <minizip/zip.h>

#include <string>
#include <utility>
#include <vector>

/// Writes a zip archive with these names and contents, as they are, and answers its path.
inline std::string writeZip(std::string path, const std::vector<std::pair<std::string, std::string>>& entries,
                            const char* password = nullptr)
{
    const zipFile file = zipOpen(path.c_str(), APPEND_STATUS_CREATE);
    for (const auto& [name, bytes] : entries) {
        const auto size = static_cast<unsigned>(bytes.size());
        zipOpenNewFileInZip3(file, name.c_str(), nullptr, nullptr, 0, nullptr, 0, nullptr, Z_DEFLATED, 0, 0, -MAX_WBITS,
                             DEF_MEM_LEVEL, Z_DEFAULT_STRATEGY, password,
                             crc32(0, reinterpret_cast<const Bytef*>(bytes.data()), size));
        zipWriteInFileInZip(file, bytes.data(), size);
        zipCloseFileInZip(file);
    }
    zipClose(file, nullptr);
    return path;
}
