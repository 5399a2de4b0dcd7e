/*
 * Shows the characters of GalleryDownload::Charas in a row, with a grid of buttons beneath, each
 * playing one animation section on the whole row at once. The characters are made first and their
 * pointers gathered in a vector, which playAll copies; every button then holds its own copy of
 * playAll. So the callbacks still work after charas has returned, for as long as the page keeps
 * the characters.
 */
#include "app/GalleryDownload.h"
#include "app/GalleryPages.h"
#include "records/things/WeaponLib.h"
#include "ui/animations/CharaAnimLib.h"

namespace {

constexpr uint8_t People = 1, Bears = 3;
constexpr uint32_t FirstBear = 25;

}  // namespace

void GalleryPages::charas(Node& page, Gallery&)
{
    std::vector<CharaAnimLib*> charas;
    float x = 34;
    for (int chara : GalleryDownload::Charas) {
        // The count so far serves as the weapon: 0 for the first character, which is given
        // NoWeapon, then 1 to 4 for the others.
        int weapon = static_cast<int>(charas.size());
        auto* one = page.addChild(CharaAnimLib::create(chara < int(FirstBear) ? People : Bears, chara,
                                                       weapon ? weapon : CharaAnimLib::NoWeapon, weapon, 0,
                                                       nullptr, 0.5f));
        one->setPosition(fromTop(page, x, 110));
        charas.push_back(one);
        x += 63;
    }

    constexpr struct {
        const char* caption;
        const char* section;
    } Sections[] = {
        {"走路", CharaAnimLib::Walk},
        {"跑步", CharaAnimLib::Run},
        {"等待", CharaAnimLib::Wait},
        {"站立", CharaAnimLib::Stand},
        {"跳", CharaAnimLib::Jump},
        {"高跳", CharaAnimLib::HighJump},
        {"受傷", CharaAnimLib::Damage},
        {"倒下", CharaAnimLib::Down},
        {"勝利", CharaAnimLib::Win},
        {"再勝利", CharaAnimLib::WinRepeat},
        {"蓄力", CharaAnimLib::Charge},
        {"落下", CharaAnimLib::Fall},
        {"揮手", CharaAnimLib::SwingHand},
        {"失敗", CharaAnimLib::Failed},
        {"再失敗", CharaAnimLib::FailedRepeat},
    };
    auto playAll = [charas](const std::string& section) {
        for (auto* chara : charas) chara->playSection(section, true);
    };
    int index = 0;
    auto addSection = [&](const char* caption, const std::string& section) {
        // Four buttons to a row: index 5 is column 1 of row 1, so x = 121 and y = 268.
        addButton(
            page, caption,
            fromTop(page, 43.0f + 78.0f * static_cast<float>(index % 4),
                    230.0f + 38.0f * static_cast<float>(index / 4)),
            [playAll, section](MenuItem*) { playAll(section); }, 74);
        ++index;
    };
    for (auto& [caption, section] : Sections) addSection(caption, section);
    // Kinds count from 1 and the names from 0, hence kind - 1.
    for (int kind : {1, 2, 3, 4})
        addSection(std::array{"劍", "斧", "槍", "杖"}[kind - 1], WeaponLib::getAttackFrameName(kind));
    playAll(CharaAnimLib::Stand);
}
