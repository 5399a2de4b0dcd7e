/*
 * Shows a draw whose result is known beforehand, since the character comes from the player's own
 * records and not from a request. listed() shuts the way on and lets the guide speak, endGuide()
 * opens it again, and next() leaves for the request that reports the draw as over.
 */
#include "tutorial/TutorialGachaAnimScene.h"

#include "core/Sound.h"
#include "engine/Director.h"
#include "records/chara/CharaLib.h"
#include "tutorial/Guide.h"
#include "tutorial/TutorialInterChangeDownload.h"
#include "tutorial/TutorialLib.h"

namespace {

// The latest of the player's characters.
std::vector<DrawShow::Drawn> findCompanion(int8_t type)
{
    constexpr int8_t LatestFirst = 1;
    const auto charas = CharaLib::sortCharaData(CharaLib::readAllData(), LatestFirst);
    // Without any character a default record is shown, because front() must not be called on an
    // empty list.
    const _CharaData chara = charas.empty() ? _CharaData() : charas.front();
    return {{chara, chara.rare_id, DrawShow::announces(type, chara.rare_id), true}};
}

}  // namespace

TutorialGachaAnimScene::TutorialGachaAnimScene(int8_t type) : DrawShow(findCompanion(type), Taps::GoOn)
{
    m_guide = addChild(make<Guide>("Gacha"), Guide::Z);
}

void TutorialGachaAnimScene::listed()
{
    setNextEnabled(false);
    m_guide->teach({.phase = 2, .read = bind(this, &TutorialGachaAnimScene::endGuide), .isBelow = true});
}

void TutorialGachaAnimScene::endGuide()
{
    m_guide->rest();
    setNextEnabled(true);
}

void TutorialGachaAnimScene::next()
{
    Sound::playEffect("SE/All/ContentSelect.wav");
    Sound::playBGM("BGM/All/Main.m4a", true);
    Director::get().fadeTo(
        Scene::with(make<TutorialInterChangeDownload>(TutorialInterChangeDownload::Over::Gacha)),
        TutorialLib::_FADE_TIME);
}
