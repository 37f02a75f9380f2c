/*
 * Takes a lock with flock, without waiting, on a descriptor kept open for the object's life;
 * closing it ends the claim.
 */
#include "FileLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>

namespace engine {

FileLock::FileLock(const std::string& path)
    : m_Descriptor(open(path.c_str(), O_RDONLY | O_CLOEXEC)),
      m_IsHeldByAnother(m_Descriptor >= 0 && flock(m_Descriptor, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK)
{
}

FileLock::~FileLock()
{
    if (m_Descriptor >= 0)
        close(m_Descriptor);
}

} // namespace engine
