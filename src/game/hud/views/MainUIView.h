#pragma once

#include "engine/layout/Layout.h"
#include "game/hud/HudMessages.h"
#include "ui/screens/UiBaseNode.h"

#include <string_view>

class MainUiCell;

/// The main screen over city and world: who the player is, what he has, and the way to every function. It
/// keeps nothing but what it shows; each time it is shown it builds itself from the player's records.
class MainUIView : public UiScreen<SHOW_MAINUIVIEW> {
public:
    /// With it go the queues and the chat, which belong to other features.
    void removeUI() override;

    /// All bars, with the buttons that the player has now.
    void updateUIButtom();
    /// A notch pushes the side bars in; see `UPDATE_MAINUI_LEFT_POS`.
    void updateLeftUIPos(float offset);
    void onLordLevelUp();

    /// The badge of one button, or of all of them.
    void refershRedTip(std::string_view button);
    void refershRedTips();

    void removeGuideRemindView();

    /// The button of a function, when the main screen has it now.
    MainUiCell* getIcon(std::string_view id) const;
    /// A room of the screen: `part<LordPanel>("lord")`. Only while it is shown.
    template <class Part>
    Part& part(std::string_view name) const {
        return page_->part<Part>(name);
    }

private:
    void build() override;
    Weak<Node> findTarget(const RewardTarget& reward) const;
    std::vector<Vec2> placesOf(MAINUI_POS direction) const;
    Rect freeMapArea() const;
    void buildWayOut();
    void showMemory();
    void placeTopLeftBar();
    void showTaskFlag();
    void enterWorld();
    void enterMainCity();
    void showJoinGuildView();

    Weak<Layout> page_;
    bool hasOfferedGuild_ = false;  ///< stays so when the screen is hidden
};
