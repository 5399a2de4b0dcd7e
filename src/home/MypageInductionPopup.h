#pragma once

#include "core/Routes.h"
#include "ui/Popup.h"

// Says what a character of the party is ready for, and leads to where it is done.
class MypageInductionPopup : public Popup {
protected:
    MypageInductionPopup(RefPtr<Node> frame, const std::string& text, const std::string& note,
                         const std::string& caption, Routes::Screen Routes::*target);
};

class MypageInductionLimitOverPopup final : public MypageInductionPopup {
public:
    MypageInductionLimitOverPopup();
};

class MypageInductionAwakingPopup final : public MypageInductionPopup {
public:
    MypageInductionAwakingPopup();
};
