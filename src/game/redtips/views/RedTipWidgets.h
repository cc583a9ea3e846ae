#pragma once

#include "engine/nodes/Sprite.h"

#include <memory>
#include <vector>

class Label;
class RedTip;

/// A red dot: something waits behind the button on which it lies.
class RedTipPoint : public Sprite {
public:
    RedTipPoint();
    /// Shown while the count is above 0.
    void bind(RedTip& tip);
};

/// The same with a number. Whoever owns it shows and hides it, unless it is bound.
class RedTipNum : public Sprite {
public:
    explicit RedTipNum(int number = 0);
    void updateLabel(int number);
    /// Shows the sum of these counts while it is above 0.
    void bind(const std::vector<RedTip*>& tips);

private:
    Label* label_;
};

/// Lays one on a button, at a share of its size.
RedTipNum& addBadge(Node& button, Vec2 place, const std::vector<RedTip*>& tips = {});

/// Marks a new mail.
std::unique_ptr<Label> createRedTipLabel();

/// A chest with a dot: a reward can be taken.
class RedTipBox : public Sprite {
public:
    RedTipBox();
    void bind(RedTip& tip);
};
