#pragma once

#include "engine/nodes/Node.h"
#include "game/hero/summon/SummonRecord.h"

#include <functional>

class Layout;

/// One half of the summon screen: the normal or the top summon, once or ten times. It follows the free
/// summons by itself.
class SummonPanel : public Node {
public:
    SummonPanel(bool isTop, std::function<void(SummonRecord::Type)> chosen);

    static constexpr float slideSeconds = 0.7f;

    void enableButtons(bool enabled);
    void slideOut();
    void slideIn();

private:
    struct Side;

    void addTips();
    void refreshFree();

    const Side& side_;
    Layout& page_;
    Vec2 home_;
};

/// Fills a part made from "summonPrice.layout".
void showScrollPrice(Node& part, const SummonRecord::Terms& terms);
