/*
 * Looks texts up by code in a table that starts with two entries.
 */
#include "core/TesmirErrors.h"

#include <map>

#include "engine/PerRun.h"

namespace {

struct Texts {
    std::string english, chinese;
};
struct Known : std::map<int16_t, Texts> {
    Known() : map{{0, {"No Error.", "沒有錯誤。"}}, {101, {"No Action Power.", "行動值不足"}}} {}
};
PerRun<Known> known;

}  // namespace

std::string TesmirErrors::GetString(int16_t code, int language)
{
    // Code 0 is there from the start, so at() finds an entry for an unknown code too.
    const Texts& texts = known->at(known->contains(code) ? code : 0);
    return language == Chinese ? texts.chinese : texts.english;
}

void TesmirErrors::SetString(int16_t code, const std::string& english, const std::string& chinese)
{
    known->emplace(code, Texts{english, chinese});
}
