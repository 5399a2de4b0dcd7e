#pragma once

#include "engine/nodes/Animation.h"
#include "engine/nodes/Layer.h"
#include "ui/requests/Ask.h"
#include "weapon/ForgeAnim.h"

// What the forge has done, for its animation.
struct ForgeWork {
    // What went into the kettle, and the weapon that it became.
    _WeaponCreateData recipe;
    _WeaponCreateResultData result;
    WeaponLib::Ingredients ingredients = WeaponLib::Ingredients::Materials;
    // There was no room for something, which waits in the gift box. The player is told by this.
    bool isGiven = false;
    const char* notice = "因為武器持有欄位已滿\n因此已送至禮物盒";
    // What came of it has a screen of its own: nothing but the mixing is shown, and a tap ends it.
    bool endsWithMix = false;
    // Taps make no sound, but for the one that skips to an ordinary result.
    bool isQuiet = false;
    Next next;

    // For a weapon of the player's that went into the kettle itself.
    static ForgeWork on(const _WeaponData& weapon);
    // A reply brings the gift box's list only when something went there, and may have an empty one otherwise.
    static bool keepGifts(const Dictionary& reply);
};

// Plays the forge's animation from section to section, and shows the weapon that has come of it. Taps skip
// ahead.
class RewardShowAnimScene final : public Layer, public AnimationListener {
public:
    // Takes the place of all screens.
    static void show(ForgeWork work);
    explicit RewardShowAnimScene(ForgeWork work);

    void touchBegan(const Touch& touch) override;
    void animationEnded(int id, const std::string& section) override;

private:
    void begin();
    void play(int step);
    void playSounds(int step);
    void click();
    void stopEffects();
    void showWeapon();
    void leave();
    void goOn();

    ForgeWork m_work;
    Animation* m_kettle;
    Animation* m_sign;
    int m_step;
    std::vector<int> m_effects;
};
