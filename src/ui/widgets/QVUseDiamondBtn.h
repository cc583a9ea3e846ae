#pragma once

#include "ui/widgets/QVButton.h"

#include <functional>
#include <string>

struct UseDiamondOptions {
    Words text;
    double num = 0;  ///< the price in diamonds
    std::string icon = "D_40_40.png";
    std::string promt_key;  ///< the "don't ask again" key; see `spendDiamonds`
    Words tips = "castle_diamondAcceleration";
    std::function<void()> ensureCallback;  ///< sends the request that costs the diamonds
    Words niltips;                         ///< shown when there is nothing to pay for
};

/// A button that finishes something at once for diamonds, after asking the player.
class QVUseDiamondBtn : public QVButton {
public:
    explicit QVUseDiamondBtn(UseDiamondOptions options);

    void setNum(double num);
    double getNum() const { return options_.num; }
    void setString(const Words& text);
    void setCallback(std::function<void()> callback) { options_.ensureCallback = std::move(callback); }
    void setTips(Words tips) { options_.tips = std::move(tips); }

private:
    void ask();

    UseDiamondOptions options_;
    Label *caption_, *price_;
    Node* icon_;
};
