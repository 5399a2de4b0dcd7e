#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Dictionary.h"

// Which files the server lists, and which of them are on the phone as it has them. The download cache
// remembers the MD5 of every file fetched, and the version of the server's list that it reflects.
namespace DownloadLib {

// Leaves for the maintenance page or the new-version pop-up when the code says so. Gives the code back.
int checkReturnCode(int code);

// The files of a reply that have to be fetched: those of "dl_file" that are missing or have changed, or,
// where the reply has none, all of "dl_list". Changed ones are deleted here, so that they count as missing. A
// reply with a "dl_ver" lists something only when it is another version than the cache's.
std::vector<std::string> setDLPath(const Dictionary& reply);

// Begins a new login: nothing listed before is waited for any longer. When a file has gone from the phone, no
// version of the list holds any more, so that the server names all of them again.
void Init_DL_FILE_CacheFile();
// Remembers a file that has come, unless other bytes were listed for it.
void SetDLFile_To_CacheFile(const std::string& path, std::string_view bytes);
// Whether a file need not be fetched any more, as when an archive has brought it before its turn.
bool hasCome(const std::string& path);
// A downloaded file that cannot be read any more goes, and the sign of the archive that has brought it, so
// that the next login fetches them again. Others are left alone.
void loseFile(const std::string& fullPath);
std::string readCacheVersion();
// Takes over the version of the server's list, once every file in it has been remembered.
void Save_DL_FILE_Ver();
void Clear_DL_FILE_CacheFile();

}  // namespace DownloadLib
