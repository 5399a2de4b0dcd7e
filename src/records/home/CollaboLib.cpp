/*
 * Stores one collaboration as a single record and builds the paths of its pictures from its id.
 */
#include "records/home/CollaboLib.h"

#include "core/AssetPath.h"
#include "core/DefineLib.h"

namespace {

constexpr RecordFile collaboFile{"CollaboData.plist"};

}  // namespace

namespace CollaboLib {

bool writeCollaboData(const Dictionary& collabo) { return collaboFile.write(collabo); }
_CollaboData readCollaboData() { return readRecord<_CollaboData>(collaboFile.read()); }

// The pattern comes from define() and the id fills it in, so the stored record is not needed for
// it.
std::string getPresentImgFullPath(int collaboId)
{
    return assetPath(define().DEF_IMG_COLLABO_PRESENT_IMG_PATH, collaboId);
}

std::string getButtonImgFullPath(int collaboId)
{
    return assetPath(define().DEF_IMG_COLLABO_BUTTON_IMG_PATH, collaboId);
}

}  // namespace CollaboLib
