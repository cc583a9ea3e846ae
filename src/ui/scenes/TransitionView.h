#pragma once

#include "base/Random.h"
#include "engine/nodes/Node.h"

#include <memory>

class Label;
class TransitionBar;

/// The loading screen: a background, a bar with its knob, and a tip that changes.
class TransitionView : public Node {
public:
    /// What lies behind the bar.
    enum Background {
        Animated = 0,
        Guide = 1,  ///< the guide's picture or the animated one, at random
        Castle = 2,
        Land = 3,
    };
    explicit TransitionView(int background);

    void updatePercent(float share);

protected:
    void onNodeEvent(NodeEvent event) override;

private:
    void build();
    void addBackground();
    void addGuideText();
    void showTip();

    int background_;
    Random random_;
    TransitionBar* bar_ = nullptr;
    Label* tip_ = nullptr;
    int tipNumber_ = 0;
};
