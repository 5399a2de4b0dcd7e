#pragma once

#include "engine/nodes/Animation.h"
#include "engine/nodes/Layer.h"
#include "records/home/LoginBonusLib.h"

// The calendar of what each day's first login gives. The day reached today gets its stamp; a tap hurries, the
// next one closes, or goes on with the login campaigns.
class LoginBonusScene final : public Layer, public AnimationListener {
public:
    LoginBonusScene();

private:
    void fillIn();
    void addStamps();
    void addStampToday();
    void play() { m_calendar->play("start"); }
    void animationEnded(int id, const std::string& section) override;
    void touchBegan(const Touch&) override;
    void answer() { m_answers = true; }
    void finish();
    void leave();

    int m_day;
    Animation* m_calendar;
    Animation* m_sign;
    Animation* m_stamp = nullptr;
    // A moment after it has opened, and after each tap.
    bool m_answers = false;
    // All has been shown.
    bool m_isDone = false;
};
