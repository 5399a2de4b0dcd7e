#pragma once

#include <cstddef>
#include <vector>

namespace ThumLabelLib {

// What lists lay over a thumbnail to say how it stands.
enum class Label {
    SelectExplore,
    SubExplore,
    AllExplore,
    NowExplore,
    SelectParty,
    SubParty,
    MainParty,
    SelectNow,
    LvMax,
    Equip,
    LvShort,
    Dimmed,
    Count,
};

// The others only tell something.
constexpr bool keepsFromChoosing(Label label)
{
    return label != Label::SubExplore && label != Label::AllExplore && label != Label::SubParty &&
           label != Label::Equip;
}

}  // namespace ThumLabelLib

// How an entry of a list stands: the labels on it, one over the other.
struct Standing {
    std::vector<ThumLabelLib::Label> labels;

    bool isOff() const { return !labels.empty() && ThumLabelLib::keepsFromChoosing(labels.back()); }
};

// When an entry gets a label. The rules of a list are a table, asked whenever somebody wants to know:
//
//     constexpr StandingRule<CharaSale, _CharaData> Rules[] = {
//         {Label::Dimmed, [](auto&, auto& chara) { return chara.lock_flg != 0; }},
//         {Label::MainParty, [](auto& sale, auto& chara) { return sale.isInMainParty(chara.u_id); }},
//         {Label::SubParty, [](auto& sale, auto& chara) { return sale.isInOtherParty(chara.u_id); }},
//     };
template <class Model, class Record>
struct StandingRule {
    ThumLabelLib::Label label;
    bool (*applies)(const Model& model, const Record& record);
};

// In the order of the table, up to the first that keeps the entry from being chosen. Of those that only tell
// something, the first counts.
template <class Model, class Record, size_t Count>
Standing standingBy(const StandingRule<Model, Record> (&rules)[Count], const Model& model,
                    const Record& record)
{
    Standing standing;
    for (const auto& [label, applies] : rules) {
        if (!standing.labels.empty() && !keepsFromChoosing(label)) continue;
        if (applies(model, record)) standing.labels.push_back(label);
        if (standing.isOff()) break;
    }
    return standing;
}
