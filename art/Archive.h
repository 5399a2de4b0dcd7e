#pragma once

#include <string>

// Packs what belongs to an archive: the files beside "7.zip" that are named "7_..." or "7.sam". The same
// files always give the same archive.
bool makeArchive(const std::string& file);
