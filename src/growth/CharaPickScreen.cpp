/*
 * Fills a list with the player's characters and asks before picking one that a party or an
 * expedition still holds. When the list collects its entries, the records are read into m_owned,
 * and the picked ids are later looked up in that same copy. Picking goes through chooseOrAsk,
 * which chooses at once or waits for a yes in a popup.
 */
#include "growth/CharaPickScreen.h"

#include <algorithm>

#include "core/DefineLib.h"
#include "ui/popups/Popup.h"
#include "ui/thumbnails/CharaThum.h"

void CharaPickScreen::addCharas(bool areCounted)
{
    auto charas = charaList();
    if (!areCounted) charas.count = nullptr;
    charas.collect = [this] {
        m_owned = CharaLib::readData();
        return collectCharas();
    };
    charas.make = [this](const _DetailData& pair) {
        return CharaLib::makeThumStatus(pair.chara, view(), CharaLib::getViewStatusNum(view(), pair.chara),
                                        pair.chara.lock_flg, glows(pair.chara));
    };
    addPicks<_DetailData>(std::move(charas),
                          {.standing = [this](const _DetailData& pair) { return standing(pair.chara); },
                           .ask = [this](const _DetailData& pair) { chooseOrAsk(pair.chara); }});
}

void CharaPickScreen::chooseOrAsk(const _CharaData& chara)
{
    // Whoever stays, to grow, has no such label.
    if (standing(chara).labels.empty()) return choose(chara.u_id);
    // There are two texts only: whoever has a label without being in an idle expedition gets the
    // party's question.
    const bool explores = m_rules.where.isInIdleExpedition(chara.u_id);
    const Questions questions = this->questions();
    // The answer comes after this call has returned, so the popup keeps a copy of the id and not
    // the reference to the record.
    showPopup(*this,
              {.lines = {CharaLib::makeThum(chara), {explores ? questions.expedition : questions.party, 12}},
               .yes = [this, u_id = chara.u_id](Popup& popup) {
                   popup.close();
                   choose(u_id);
               }});
}

std::vector<_CharaData> CharaPickScreen::chosen() const
{
    std::vector<_CharaData> charas;
    for (uint32_t u_id : picks().ids()) charas.push_back(CharaLib::setData(m_owned, u_id));
    return charas;
}

std::vector<RefPtr<Node>> CharaPickScreen::makeThumbnails(const std::vector<_CharaData>& charas)
{
    std::vector<RefPtr<Node>> thumbnails;
    for (const _CharaData& chara : charas) thumbnails.push_back(CharaLib::makeThum(chara));
    return thumbnails;
}

bool CharaPickScreen::hasRare(const std::vector<_CharaData>& charas)
{
    // A rare_id equal to DEF_RARE_R already counts, and an empty list gives false.
    return std::ranges::any_of(charas,
                               [](const auto& chara) { return chara.rare_id >= define().DEF_RARE_R; });
}

// One that was locked in its details is kept.
bool CharaPickScreen::stays(uint32_t id)
{
    // Judged by the records of the latest collect: a lock set since then counts only after the
    // list has collected again.
    return CharaLib::setData(m_owned, id).lock_flg == 0;
}
