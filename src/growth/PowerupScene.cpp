/*
 * Has the player choose a base and then the materials that feed it, and sends the choice to the
 * server. The overrides judge, price and preview the current picks through PowerupLib, using the
 * prices read once into m_prices. From there start() asks for confirmation, the popup's button
 * calls grow(), and the reply goes to PowerupAnimScene. The preview is worked out here, but what
 * the animation tells comes from the server's result.
 */
#include "growth/PowerupScene.h"

#include <algorithm>

#include "core/DefineLib.h"
#include "engine/data/Fill.h"
#include "growth/PowerupAnimScene.h"
#include "ui/NumberLib.h"
#include "ui/requests/Ask.h"
#include "ui/StatusPanel.h"
#include "ui/thumbnails/CharaThum.h"

PowerupScene::PowerupScene()
    : GrowthScreen({.title = "PowerupLabel.png",
                    .startButton = "Powerup/StartButton",
                    .hint = "按住角色可確認其能力值",
                    .bases = SortList::PowerupBase,
                    .materials = SortList::PowerupChara},
                   define().DEF_CHARA_POWERUP_SELECT_MAX)
{
    // The base that baseChosen() stored last is offered again when the screen opens.
    begin(PowerupLib::readBaseCharaUid());
}

Standing PowerupScene::standing(const _CharaData& chara) const
{
    // The same list serves both steps: until there is a base, a character is judged as a base,
    // afterwards as a material.
    return hasBase() ? m_rules.asPowerupMaterial(chara) : m_rules.asPowerupBase(chara);
}

bool PowerupScene::glows(const _CharaData& chara) const
{
    // The check for a base must come first, since the rest reads base(). The base is told apart by
    // its u_id, so it never glows as its own material.
    return hasBase() && chara.u_id != base().u_id && PowerupLib::breaksLimit(base(), chara);
}

int64_t PowerupScene::price() const
{
    // One pick is taken off for the base: 5 picks cost as much as 4 materials at the base's level.
    return PowerupLib::getPrice(m_prices, base().lv, static_cast<int8_t>(picks().count() - 1));
}

int64_t PowerupScene::gain() const
{
    int64_t exp = 0;
    for (const _CharaData& material : materials()) exp += PowerupLib::getExp(base(), material, m_prices);
    return exp;
}

int PowerupScene::breaks() const
{
    const auto count = std::ranges::count_if(
        materials(), [this](const auto& chara) { return PowerupLib::breaksLimit(base(), chara); });
    // Matches beyond the limit are not counted. If the limit were 4 and the base stood at 3, three
    // matching materials would give min(3, 4 - 3) = 1.
    return std::min(static_cast<int>(count), define().DEF_CHARA_LV_LIMIT_NUM - base().lv_limit_num);
}

std::vector<RefPtr<Node>> PowerupScene::baseNotes() const
{
    // Without a base the maximum is passed, as for a character with no breaks left.
    return {CharaLib::makeLvLimitOverRest(hasBase() ? base().lv_limit_num : define().DEF_CHARA_LV_LIMIT_NUM)};
}

// The campaigns that are on.
std::vector<RefPtr<Node>> PowerupScene::startNotes() const
{
    std::vector<RefPtr<Node>> notes;
    if (m_prices.price_flg) notes.push_back(Sprite::create("All/Icon/PriceHalf.png"));
    if (m_prices.sp_flg) notes.push_back(Sprite::create("All/Icon/GreatUp.png"));
    return notes;
}

void PowerupScene::start()
{
    const int64_t gain = this->gain();
    std::vector<RefPtr<Node>> status = startNotes();
    // Inserted at the front so that the frame comes before the campaign icons. It takes two
    // figures, the gain that previewExp() finds for this base and the plain sum of the materials.
    status.insert(status.begin(),
                  CharaLib::makeMyStatusFrame(baseWithWeapon().front().chara,
                                              static_cast<int32_t>(PowerupLib::previewExp(base(), gain).gain),
                                              static_cast<int32_t>(gain)));
    std::vector<Block> notes{{"消耗素材角色來強化基礎角色", 11}};
    if (breaks() > 0) notes.emplace_back(fill("進行 %d 次界限突破", breaks()), 11);
    const std::string warning = fill("素材角色中包含\n稀有以上的%s。", define().DEF_NAME_CHARA);
    askBefore({.frame = PopupLib::Frame::Big,
               .status = NumberLib::makeRow(status, 2),
               .notes = std::move(notes),
               .warning = hasRare(materials()) ? warning : "",
               .button = "Popup/Button/Powerup.png",
               .act = [this](Popup& popup) { grow(popup); }});
}

void PowerupScene::grow(Layer& popup)
{
    // The characters are copied before the request goes out, so the animation has them as they
    // were picked, whatever the reply brings in user_chara.
    const auto show = [charas = chosen()](Layer&, const Dictionary& reply) {
        std::vector<int32_t> totals;
        const Dictionary& table = reply.dictionary("exp_table");
        // The level keys are dropped here, so PowerupAnimScene depends on the table being walked
        // from level 1 upwards.
        for (const auto& [level, total] : table) totals.push_back(static_cast<int32_t>(table.number(level)));
        auto result = PowerupLib::setResultData(reply.dictionary("result_data"));
        Director::get().replaceAll(Scene::with(make<PowerupAnimScene>(charas, result, std::move(totals))));
    };
    ask(popup, {.request = {.path = "powerup/set_chara.php",
                            .keys = keys(),
                            .parts = {"user_status", "user_party", "user_explore", "user_chara",
                                      "user_weapon", optional("user_mission")},
                            .read =
                                [](const Dictionary& reply) {
                                    // The code that follows reads both tables without asking
                                    // again, so a reply that lacks either is refused.
                                    return reply.dictionary("result_data").exists() &&
                                           reply.dictionary("exp_table").exists();
                                }},
                .next = show});
}
