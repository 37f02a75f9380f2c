#pragma once

#include "Files.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <string>

/// An empty folder that is the writable one for as long as this lives, and is deleted afterwards.
class TemporaryFolder {
public:
    TemporaryFolder() : m_Path(testing::TempDir() + "vornhollow-XXXXXX")
    {
        if (!mkdtemp(m_Path.data()))
            std::abort();
        m_Path += '/';
        engine::Files::setWritableFolder(m_Path);
    }
    TemporaryFolder(const TemporaryFolder&) = delete;
    TemporaryFolder& operator=(const TemporaryFolder&) = delete;

    ~TemporaryFolder()
    {
        engine::Files::resetSearchFolders();
        engine::Files::setWritableFolder(m_Before);
        engine::Files::remove(m_Path);
    }

    /// The full path of a file in it, or of the folder itself.
    std::string path(std::string_view name = {}) const { return m_Path + std::string(name); }

    /// Answers the full path.
    std::string write(std::string_view name, std::string_view bytes) const
    {
        engine::Files::write(path(name), bytes);
        return path(name);
    }

    /// Makes the game find these bytes under `name`, in front of whatever the package has.
    void provide(std::string_view name, std::string_view bytes) const
    {
        write("provided/" + std::string(name), bytes);
        engine::Files::addSearchFolder(path("provided"));
    }

private:
    std::string m_Before = engine::Files::writableFolder();
    std::string m_Path;
};
