#pragma once

#include <minizip/zip.h>

#include <string>
#include <utility>
#include <vector>

/// Writes a zip archive with these names and contents, as they are, and answers its path.
inline std::string writeZip(std::string path, const std::vector<std::pair<std::string, std::string>>& entries)
{
    const zipFile file = zipOpen(path.c_str(), APPEND_STATUS_CREATE);
    for (const auto& [name, bytes] : entries) {
        zipOpenNewFileInZip(file, name.c_str(), nullptr, nullptr, 0, nullptr, 0, nullptr, Z_DEFLATED, Z_NO_COMPRESSION);
        zipWriteInFileInZip(file, bytes.data(), static_cast<unsigned>(bytes.size()));
        zipCloseFileInZip(file);
    }
    zipClose(file, nullptr);
    return path;
}
