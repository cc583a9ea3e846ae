#pragma once

#include "core/Services.h"

/// What some players may not see: offers and downloads while a shop examines the game, and the translation of
/// texts in the editions of the partners.
class ShieldMgr {
public:
    ShieldMgr() { reset(); }
    void reset();

    bool isIOSReviewe() const { return isIOSReviewe_; }
    void setIOSReviewe(bool on) { isIOSReviewe_ = on; }
    bool isHideTranslateBtn() const { return isHideTranslateBtn_; }
    void setHideTranslateBtn(bool on) { isHideTranslateBtn_ = on; }

private:
    bool isIOSReviewe_ = false;
    bool isHideTranslateBtn_ = false;
};

inline constexpr Service<ShieldMgr> gShieldMgr;
