#pragma once

#include <string>

namespace engine {

/// Claims a file or a folder among all programs that ask for it, for as long as this lives. The claim isn't written
/// anywhere, so it ends with its program, however that ends.
class FileLock {
public:
    explicit FileLock(const std::string& path);
    FileLock(const FileLock&) = delete;
    FileLock& operator=(const FileLock&) = delete;
    ~FileLock();

    /// What is missing, or lies where nothing can be locked, is held by nobody.
    bool isHeldByAnother() const { return m_IsHeldByAnother; }

private:
    int m_Descriptor;
    bool m_IsHeldByAnother;
};

} // namespace engine
