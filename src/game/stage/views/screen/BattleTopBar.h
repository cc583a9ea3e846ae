#pragma once

#include "engine/nodes/Node.h"

class BattleClock;
class Layout;
class QVButton;
struct BattleStart;
namespace battle {
class BattleBase;
}

/// The upper edge of the battle screen: the time, what has been won, the opponent's card, and the buttons
/// for skipping, auto-fight and pause.
class BattleTopBar : public Node {
public:
    BattleTopBar(const BattleStart& start, const battle::BattleBase& battle, BattleClock& clock);

    /// The pause overlay is open.
    bool isButtonPaused() const { return bool(overlay_); }
    QVButton& autoButton() const;
    /// Hides the buttons that lead out of the battle, and auto-fight unless it is kept.
    void removeQuit(bool keepAuto);

    // --- What the beaten teams have dropped. The places are those of the icons on the screen.
    void showDrops(double gold, double items);
    Vec2 goldPlace() const;
    Vec2 boxPlace() const;

private:
    void updateUI(int secondsLeft);
    void togglePause();
    void setUpAutoFight(bool isLocked);
    void toggleAutoFight();
    void showAutoFight();
    void askForWorldLevel();
    void showWorldLevel(int serverLv);
    void showOpponent(const BattleStart& start);
    void showFps();

    const battle::BattleBase& battle_;
    BattleClock& clock_;
    Layout& page_;
    Weak<Node> overlay_;
};
