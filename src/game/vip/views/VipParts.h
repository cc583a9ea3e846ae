#pragma once

#include "engine/nodes/Node.h"
#include "ui/widgets/QVProgressBar.h"

class Label;

/// The bar of VIP points and of diamonds paid.
ProgressBarOptions vipBarOptions(float length);

/// The way through all VIP levels: a bar with a mark for each, which follows the player's points. Its anchor
/// is the left middle of the bar.
class VipLadder : public Node {
public:
    explicit VipLadder(float length);

private:
    void showProgress();
    void showMarks();

    QVProgressBar* bar_;
    Node* marks_;
    double shown_ = 0;  ///< the share that the bar shows
};

struct VipTimeParts {
    Node& clock;             ///< seen while VIP runs
    Label& time;             ///< the time left
    Label* state = nullptr;  ///< says whether VIP runs; without it `time` says that it doesn't
};
/// Keeps the parts of a VIP page right, every second as long as they live.
void followVipTime(const VipTimeParts& parts);

/// Calls `draw` now and whenever that number of the player's record is written.
void followPlayer(const Node& owner, const char* name, std::function<void(double)> draw);
