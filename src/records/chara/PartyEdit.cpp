/*
 * Lets the player fill the places of battle parties and expeditions, and keeps each change as a
 * draft. PartyEdit holds the shown party, the chosen place and the waiting character; as soon as a
 * place and a character are both chosen, or two places, changed stores the result and clears the
 * choice. BattleParties and ExpeditionParties supply the parties, the rules that label or bar a
 * character, the question to ask first and the file for the draft. m_members mirrors the shown
 * party and has to be found again after every change.
 */
#include "records/chara/PartyEdit.h"

#include <algorithm>

#include "core/DefineLib.h"

namespace {

using enum ThumLabelLib::Label;

// The last rule tests the same condition for which question returns a text.
constexpr StandingRule<PartyEdit, _CharaData> BattleRules[] = {
    {SelectParty, [](auto& edit, auto& chara) { return edit.has(chara.u_id); }},
    {SelectParty, [](auto& edit, auto& chara) { return edit.hasGroupOf(chara); }},
    {NowExplore, [](auto& edit, auto& chara) { return edit.where().isAway(chara.u_id); }},
    {AllExplore, [](auto& edit, auto& chara) { return edit.where().isInIdleExpedition(chara.u_id); }},
};

// Rules can overlap: the member in the chosen place also passes has, so the narrower SelectNow
// stands ahead of it.
constexpr StandingRule<PartyEdit, _CharaData> ExpeditionRules[] = {
    {SelectNow,
     [](auto& edit, auto& chara) {
         // None is ruled out first, as it is no index into the members.
         return edit.place() != PartyEdit::None && edit.members()[edit.place()].chara.u_id == chara.u_id;
     }},
    {SelectExplore, [](auto& edit, auto& chara) { return edit.has(chara.u_id); }},
    {MainParty, [](auto& edit, auto& chara) { return edit.where().isInMainParty(chara.u_id); }},
    {SelectExplore, [](auto& edit, auto& chara) { return edit.hasGroupOf(chara); }},
    {NowExplore, [](auto& edit, auto& chara) { return edit.where().isAway(chara.u_id); }},
    {SubParty, [](auto& edit, auto& chara) { return edit.where().isInOtherParty(chara.u_id); }},
    {SubExplore, [](auto& edit, auto& chara) { return edit.where().isInIdleExpedition(chara.u_id); }},
};

}  // namespace

void PartyEdit::readOwned()
{
    m_charas = CharaLib::readData();
    m_weapons = WeaponLib::readData();
    findMembers();
}

void PartyEdit::read()
{
    // The order counts: readParties lays the draft over what m_where holds, and readOwned then
    // finds the members of the resulting parties.
    m_where = Whereabouts::read();
    readParties(CharaLib::readData());
    readOwned();
}

void PartyEdit::findMembers() { m_members = DetailLib::members(places(), m_charas, m_weapons); }

void PartyEdit::show(size_t party)
{
    // The choice is dropped along with the old party, so a place chosen there cannot be applied to
    // this one.
    m_shown = party;
    m_place = None;
    m_chara = 0;
    findMembers();
}

void PartyEdit::choosePlace(int place)
{
    // The first place chosen waits for a partner, unless a character is waiting already and goes
    // straight in.
    if (m_place == None) {
        m_place = place;
        if (m_chara) changed();
        return;
    }
    // Choosing places 0 and 2 of {7, 9, 0, 4} gives {0, 9, 7, 4}. Choosing the same place twice
    // changes nothing and ends the choice.
    std::swap(places()[m_place], places()[place]);
    // Otherwise changed would write a waiting character over the place just swapped.
    m_chara = 0;
    changed();
}

void PartyEdit::chooseChara(const _CharaData& chara)
{
    if (standing(chara).isOff()) return;
    // Choosing the waiting character again lets go of it.
    m_chara = m_chara == chara.u_id ? 0 : chara.u_id;
    if (m_chara && m_place != None) changed();
}

void PartyEdit::changed()
{
    if (m_chara) {
        // This has to come before the character is placed. In an expedition it clears the
        // character from all of them, the shown one included, and would wipe out the new place as
        // well.
        leaveOthers(m_chara);
        places()[m_place] = m_chara;
    }
    keep();
    show(m_shown);
}

bool PartyEdit::has(uint32_t u_id) const
{
    // Only the shown party is searched. Empty places have u_id 0, so ask only about a real
    // character.
    return std::ranges::any_of(m_members,
                               [u_id](const _DetailData& member) { return member.chara.u_id == u_id; });
}

bool PartyEdit::hasGroupOf(const _CharaData& chara) const
{
    const auto isOfGroup = [&](const _DetailData& member) { return member.chara.group_id == chara.group_id; };
    // A member of the same group is no obstacle if it stands in the chosen place, since the
    // newcomer replaces it. With any other place chosen, or none, it is.
    return std::ranges::any_of(m_members, isOfGroup) && !(m_place != None && isOfGroup(m_members[m_place]));
}

BattleParties::BattleParties()
{
    // Reading needs this class's readParties, which a base constructor could not reach.
    read();
    // Without a main party, the one shown at first stays.
    const auto main = std::ranges::find(m_where.parties, 1, &_PartyData::main_flg);
    if (main != m_where.parties.end()) show(static_cast<size_t>(main - m_where.parties.begin()));
}

// Those that are not stored are empty.
void BattleParties::readParties(const Dictionary& charas)
{
    std::vector<_PartyData> parties(std::max<int>(1, define().DEF_PARTY_MAX));
    for (size_t i = 0; i < parties.size(); ++i) parties[i].party_id = static_cast<int32_t>(i + 1);
    // A party goes to the place of its number, party 3 to index 2, and numbers outside the limit
    // are left out.
    for (const _PartyData& stored : m_where.parties)
        if (stored.party_id >= 1 && stored.party_id <= static_cast<int32_t>(parties.size()))
            parties[stored.party_id - 1] = stored;
    m_where.parties = PartyLib::withTempData(std::move(parties), charas);
}

Standing BattleParties::standing(const _CharaData& chara) const
{
    // The rules are written for PartyEdit, hence the cast.
    return standingBy(BattleRules, static_cast<const PartyEdit&>(*this), chara);
}

std::string BattleParties::question(const _CharaData& chara) const
{
    if (!m_where.isInIdleExpedition(chara.u_id)) return {};
    return "已設定為探索隊！\n編成完畢後將會被解除喔\n確定要繼續嗎？";
}

void BattleParties::keep() { PartyLib::writeTempData(m_where.parties); }

ExpeditionParties::ExpeditionParties(size_t shown)
{
    read();
    // The index must lie within the expeditions, which number at least one after read.
    show(shown);
}

void ExpeditionParties::readParties(const Dictionary& charas)
{
    // Missing expeditions are added empty, and those beyond the limit are cut off.
    m_where.expeditions.resize(std::max<size_t>(1, define().DEF_EXPLORE_PARTY_MAX));
    m_where.expeditions = ExploreLib::withTempData(std::move(m_where.expeditions), charas);
}

Standing ExpeditionParties::standing(const _CharaData& chara) const
{
    return standingBy(ExpeditionRules, static_cast<const PartyEdit&>(*this), chara);
}

std::string ExpeditionParties::question(const _CharaData& chara) const
{
    constexpr const char* Leaves = "！\n編成完畢後將會被解除\n確定要繼續嗎？";
    // A character in both a battle party and an idle expedition gets just this question.
    if (m_where.isInOtherParty(chara.u_id)) return std::string("已設定為隊伍") + Leaves;
    if (m_where.isInIdleExpedition(chara.u_id)) return std::string("已設定為其他探索隊") + Leaves;
    return {};
}

// The parties for battles stay as they are until the server has the draft.
void ExpeditionParties::leaveOthers(uint32_t u_id)
{
    // Taking 9 out of {7, 9, 0, 4} leaves {7, 0, 0, 4}; the others do not move up.
    for (_ExplorePartyData& party : m_where.expeditions) std::ranges::replace(party.chara_uid, u_id, 0u);
}

void ExpeditionParties::keep() { ExploreLib::writeTempData(m_where.expeditions); }
