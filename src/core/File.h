#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/data/Dictionary.h"
#include "engine/data/Files.h"

// What the game keeps on the phone. Paths count from the writable folder; a path that leads out of it names
// no file, so nothing is read, written or deleted there.
namespace File {

// What nobody can give back is flushed to the disk before the old file goes.
using Files::Flush;

// For pictures and sounds among them; "" for a path that leads out.
std::string fullPath(std::string_view path);

// Refuses a dictionary that does not exist: a reply without a part never wipes the stored one.
bool writeDictionary(const std::string& path, const Dictionary& dictionary, Flush flush = Flush::No);
// Does not exist when the file does not, or holds something else.
Dictionary readDictionary(const std::string& path);
bool writeBinary(const std::string& path, std::string_view bytes, Flush flush = Flush::No);
std::optional<std::string> readBinary(const std::string& path);
bool fileExists(const std::string& path);
bool dropFile(const std::string& path);

}  // namespace File
