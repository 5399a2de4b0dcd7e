#pragma once

#include "engine/nodes/Animation.h"
#include "engine/nodes/Scene.h"
#include "records/home/LoginCampaignLib.h"

// The stamp of a day, as it comes down. It stands by its corner.
RefPtr<Animation> makeStruckStamp(int id, AnimationListener* listener, int design);

// Congratulates on today's present of each campaign that counts the days of logging in, one after another,
// and leads home.
class LoginCampaignScene final : public Layer {
public:
    // Null when no campaign has presents.
    static RefPtr<Scene> open(Layer& caller);
    explicit LoginCampaignScene(std::vector<_LoginCampaignData> campaigns);

private:
    void showNext();
    RefPtr<Node> makeCells(const _LoginCampaignData& campaign);
    void strikeStamp();
    void answer() { m_sign->setVisible(true); }
    void goHome();
    void touchBegan(const Touch&) override;

    std::vector<_LoginCampaignData> m_campaigns;
    size_t m_next = 0;
    Node* m_frame = nullptr;
    // Where today's stamp will be struck.
    Node* m_cell = nullptr;
    int32_t m_stamp = 0;
    // While it is to be seen, a tap leads on.
    Animation* m_sign;
};
