#pragma once

#include "game/stage/views/screen/SkillButtonView.h"

/// The skill button that the battle screen had before `SkillButtonView`. It has no stars, spends a full anger
/// bar by itself, and presses itself in an automatic fight.
class OldSkillButtonView : public SkillButtonView {
public:
    /// `callback` hears true for each press of a button that is not disabled.
    OldSkillButtonView(std::string heroId, std::function<void(bool)> callback);

private:
    void press();
    void onFull() override;

    std::function<void(bool)> callback_;
};
