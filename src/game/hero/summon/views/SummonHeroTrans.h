#pragma once

#include "ui/dialogs/QVCommonFrame.h"

/// Tells that a hero whom the player had already has become soul stones.
class SummonHeroTrans : public QVCommonFrame {
public:
    /// `list` lies beneath the notice and doesn't scroll while it is open.
    explicit SummonHeroTrans(int stones, Weak<Node> list = {});

private:
    void createBase() override;
    void onExit() override;

    int stones_;
    Weak<Node> list_;
};
