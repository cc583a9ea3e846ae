#pragma once

#include "game/building/DiamondMessages.h"
#include "game/ui/QVCommonFrame.h"

class CheckBox;

/// Asks whether the player wants to spend diamonds. The tick "don't ask again" counts with a yes.
class UserDiamondTips : public QVCommonFrame {
public:
    explicit UserDiamondTips(DiamondQuestion question);

private:
    void createBase() override;
    void createCheckBox(Node& panel);
    void createButton();
    void confirm();
    void rememberTick() const;

    DiamondQuestion question_;
    CheckBox* tick_ = nullptr;
};

/// Asks, unless the player doesn't want to be asked, checks the diamonds, and calls `question.confirmed`.
void useDiamonds(const Scope& owner, const DiamondQuestion& question);
