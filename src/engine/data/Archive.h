#pragma once

#include <string>

// Zip archives, as the server sends them.
namespace Archive {

// Writes every file of the archive below the folder, which ends in a separator, each as whole as
// Files::write does. No folders are made: what lies in one that is missing is passed over. False when the
// archive or one of its files cannot be read or written to its end, or would leave the folder.
bool extract(const std::string& fullPath, const std::string& folder);

}  // namespace Archive
