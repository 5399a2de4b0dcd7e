#pragma once

#include "engine/data/Dictionary.h"

// What every request's body begins with: which checks the server is to leave out.
namespace RequiredCheckLib {

inline Dictionary requiredCheck()
{
    return {{"not_ver_chk", "0"}, {"not_mainte_chk", "0"}};
}

inline Dictionary requiredNotCheck()
{
    return {{"not_ver_chk", "1"}, {"not_mainte_chk", "1"}};
}

inline Dictionary requiredMainteOnlyCheck()
{
    return {{"not_ver_chk", "1"}, {"not_mainte_chk", "0"}};
}

// Also has the server give back the action points that time has brought.
inline Dictionary requiredCheckRecoveryCheck()
{
    return {{"not_ver_chk", "0"}, {"not_mainte_chk", "0"}, {"rcvr_flg", "1"}};
}

}  // namespace RequiredCheckLib
