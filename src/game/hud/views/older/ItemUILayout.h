#pragma once

#include "base/Data.h"
#include "engine/nodes/Node.h"
#include "game/hud/views/older/MainUIFunctionEntry.h"

class QVButton;

/// The look of an icon of the older main screen: button, caption, notice mark, glow and count-down.
class ItemUILayout : public Node {
public:
    static constexpr float side = 90;

    explicit ItemUILayout(MainUIFunctionEntry entry);

    const MainUIFunctionEntry& option() const { return option_; }
    QVButton& button() const { return *button_; }
    /// The icon follows the truths `bNotice`, `bShake` and `bShowName` of this record.
    Data getBindData() const { return bound_; }

    void playingEffects();
    void stopEffects();

private:
    /// Makes a part when the truth first holds, and shows it while it does.
    void showWhile(const char* truth, Node& (ItemUILayout::*make)());
    Node& addCaption();
    Node& addNotice();
    void shake(bool on);
    void addCountDown(double seconds);

    MainUIFunctionEntry option_;
    Data bound_;
    Node* area_;
    QVButton* button_;
    Weak<Node> glow_;
};
