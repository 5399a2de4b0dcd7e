#pragma once

#include <string>

// Keeps a folder for one writer. It goes with the process, however that ends, and leaves nothing behind.
class FolderLock {
public:
    // The folder is made when it is missing.
    explicit FolderLock(const std::string& folder);
    ~FolderLock();
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;

    // Whether another game or server has the folder.
    bool isTaken() const { return m_isTaken; }

private:
    int m_folder;
    bool m_isTaken;
};
