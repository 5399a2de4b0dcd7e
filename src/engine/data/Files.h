#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The files of the app's package, found through search folders, and those of its writable folder, which is
// its owner's alone. Full paths are taken as they are.
namespace Files {

// The folder with the app's package, which is searched last. Search folders lie below it, unless they are
// full paths.
void setAssetRoot(std::string folder);
void addSearchFolder(std::string folder);
// Makes the folder when it is missing. It ends in a separator afterwards.
void setWritableFolder(std::string folder);
const std::string& writableFolder();

// The full path of a picture, sound or text, or "" when no search folder has it.
std::string find(std::string_view path);

bool exists(const std::string& fullPath);
std::optional<std::string> read(const std::string& fullPath);
// What tells a file from the one that stood in its place before: which it is, how long, and of when.
using Mark = std::array<int64_t, 4>;
std::optional<Mark> mark(const std::string& fullPath);
// Written aside and renamed: whoever kills the app finds the old file or the new one, whole. Missing
// folders are made.
//
// When the phone itself goes off, both may be lost, unless the new one is flushed to the disk before the old
// one goes. That takes its time: it is for what nobody can give back, such as who plays or a paid receipt.
enum class Flush { No, Yes };
bool write(const std::string& fullPath, std::string_view bytes, Flush flush = Flush::No);
// For files of one folder that were written without: all of them at once. Those that are missing don't
// matter.
bool flush(const std::vector<std::string>& fullPaths);
// Tells a full disk from other reasons why something was not stored. Each thread knows of its own writes.
bool lastWriteFailed();
// From then on the thread finds no room for what it writes, as on a full disk. For tests.
void setFull(bool isFull);
// At the end of the file that is there. Whoever kills the app finds the file with a part of it, or none.
bool append(const std::string& fullPath, std::string_view bytes);
bool remove(const std::string& fullPath);
bool makeFolders(const std::string& fullPath);

// True for a path that stays below the folder it is appended to: relative, not empty, without "..". Every
// path that comes from outside must pass here before it names a file.
bool isSafePath(std::string_view path);

}  // namespace Files
