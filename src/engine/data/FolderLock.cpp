#include "engine/data/FolderLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>

#include "engine/data/Files.h"

FolderLock::FolderLock(const std::string& folder)
{
    Files::makeFolders(folder);
    m_folder = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    // Where folders can't be locked, the game goes on all the same.
    m_isTaken = m_folder >= 0 && flock(m_folder, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
}

FolderLock::~FolderLock()
{
    if (m_folder >= 0) close(m_folder);
}
