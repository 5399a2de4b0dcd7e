#pragma once

#include "engine/nodes/Animation.h"
#include "engine/nodes/Layer.h"

// A character that moves. All of one motion number share an animation; each wears its own pictures there, and
// those of its weapon. It stands by its centre, and plays nothing by itself.
class CharaAnimLib : public Layer {
public:
    // The animation's sections. WeaponLib::getAttackFrameName names those of the attacks.
    static constexpr const char* Walk = "walk";
    static constexpr const char* Run = "run";
    static constexpr const char* Wait = "wait";
    static constexpr const char* Stand = "mypage";
    static constexpr const char* Jump = "jump";
    static constexpr const char* HighJump = "jump2";
    static constexpr const char* Damage = "damage";
    static constexpr const char* Down = "down";
    static constexpr const char* Win = "win";
    static constexpr const char* WinRepeat = "win_repeat";
    static constexpr const char* Charge = "charge";
    static constexpr const char* Fall = "gacha";
    static constexpr const char* SwingHand = "swinghand";
    static constexpr const char* Failed = "failed";
    static constexpr const char* FailedRepeat = "failed_repeat";

    // Where its pictures lie. Those of parts and effects are named by patterns with a %s.
    struct Pictures {
        std::string (*parts)(uint32_t chara_id);
        std::string (*weapon)(uint32_t weapon_id);
        std::string (*effects)(int32_t effect);
    };
    static const Pictures Downloaded;

    static constexpr uint32_t NoWeapon = UINT32_MAX;

    // The effect is the kind of the weapon's blow. The listener hears the ends of sections, with the tag.
    static RefPtr<CharaAnimLib> create(uint8_t motion_id, uint32_t chara_id, uint32_t weapon_id,
                                       int32_t effect, int tag, AnimationListener* listener = nullptr,
                                       float scale = 1)
    {
        return make<CharaAnimLib>(motion_id, chara_id, weapon_id, effect, tag, listener, scale);
    }
    CharaAnimLib(uint8_t motion_id, uint32_t chara_id, uint32_t weapon_id, int32_t effect, int tag,
                 AnimationListener* listener, float scale, const Pictures& pictures = Downloaded);

    // Becomes another character, in the same place.
    void replaceAnim(uint8_t motion_id, uint32_t chara_id, uint32_t weapon_id, int32_t effect);

    void playSection(const std::string& section, bool loop = false) { m_animation->play(section, loop); }
    void pause() { m_animation->pause(); }
    void resume() { m_animation->resume(); }
    bool getPlayFlg() const { return m_animation->isPlaying(); }
    void setFlipX(bool flipped) { m_animation->setMirrored(flipped); }

private:
    Pictures m_pictures;
    Animation* m_animation;
    float m_scale;
};
