#include "growth/CharaPickScreen.h"

#include <algorithm>

#include "core/DefineLib.h"
#include "core/Routes.h"
#include "core/Sound.h"
#include "core/UserLib.h"
#include "ui/CharaThum.h"
#include "ui/NumberLib.h"
#include "ui/Popup.h"

void CharaPickScreen::addCharas()
{
    auto collect = [this] {
        m_owned = CharaLib::readData();
        return collectCharas();
    };
    auto makeThumbnail = [this](const _DetailData& pair) {
        return CharaLib::makeThumStatus(pair.chara, view(), CharaLib::getViewStatusNum(view(), pair.chara),
                                        pair.chara.lock_flg, glows(pair.chara));
    };
    auto showDetails = [](size_t index, auto& pairs) { return routes().charaDetail(index, pairs, false); };
    auto makeBox = [](auto& pairs) {
        return NumberLib::makeBlackBox(NumberLib::CharaBox, static_cast<int64_t>(pairs.size()),
                                       UserLib::readStatusData().chara_max);
    };
    addPicks<_DetailData>(
        {.collect = collect, .make = makeThumbnail, .details = showDetails, .count = makeBox},
        {.standing = [this](const _DetailData& pair) { return standing(pair.chara); },
         .ask = [this](const _DetailData& pair) { chooseOrAsk(pair.chara); }});
}

void CharaPickScreen::chooseOrAsk(const _CharaData& chara)
{
    const bool explores = m_rules.where.isInIdleExpedition(chara.u_id);
    if (!explores && !m_rules.where.isInOtherParty(chara.u_id)) return choose(chara.u_id);
    const Questions questions = this->questions();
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
    return std::ranges::any_of(charas,
                               [](const auto& chara) { return chara.rare_id >= define().DEF_RARE_R; });
}

RefPtr<MenuItem> CharaPickScreen::makeClearButton()
{
    return MenuItem::create("All/Button/SelectClear.png", bind(this, [this] {
                                Sound::playEffect("SE/All/ContentSelect.wav");
                                takeAllBack();
                            }));
}

// One that was locked in its details is kept.
bool CharaPickScreen::stays(uint32_t id)
{
    return CharaLib::setData(m_owned, id).lock_flg == 0;
}
