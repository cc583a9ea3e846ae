#pragma once

#include "engine/layout/Layout.h"
#include "game/arena/ArenaChallenge.h"
#include "game/arena/ArenaMgr.h"
#include "ui/screens/BaseView.h"

#include <functional>
#include <optional>
#include <string>

struct DiamondSpending;

/// What the main screens of both arenas have in common: attempts, the settlement, the cool-down, the line of
/// battles, the ways to the other screens, and the way to a challenge.
class ArenaScreen : public BaseView {
public:
    void init() override;

protected:
    /// The layout includes "arenaCommon".
    ArenaScreen(ArenaMgr& mgr, const char* layout);

    virtual void build() = 0;
    /// All is new.
    virtual void showAll() = 0;
    virtual void showOpponents() = 0;
    /// Attempts, points, cool-down, reward.
    virtual void showStanding();
    virtual void close() = 0;

    void challenge(const ArenaFighter& opponent, std::function<void(double sword)> onSwordChange = {});
    virtual void refuseWithoutAttempts(const ArenaFighter& opponent);
    void buyAttempt();
    virtual void boughtAttempt() {}

    Layout& page() const { return *page_; }
    void onClicked(const char* button, std::function<void()> clicked) const;

    ArenaMgr& mgr_;

private:
    void onEnter() override {}  // it is told whenever the record has come
    void bindButtons();
    void openResults();
    void refresh();
    void forceQuite();
    template <class... Views>
    void removeOpen() const {
        ((mgr_.getView<Views>() ? mgr_.removeView<Views>() : void()), ...);
    }
    void endCoolDown();
    void spend(const DiamondSpending& spending, std::function<void()> buy);

    const char* layout_;
    Layout* page_ = nullptr;
    std::optional<double> settlement_;  ///< to which it counts down
    Weak<Node> closingPrompt_;
};
