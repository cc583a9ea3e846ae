#pragma once

#include "engine/nodes/Node.h"

class Layout;
class QVProgressBar;
class ScrollView;
struct InvitationRecord;

/// What the player gets for inviting friends: for their number, for their levels, and a share of the diamonds
/// that they buy. It shows the record that is known, so its host asks for that first.
class InviteFriendView : public Node {
public:
    /// The room is at least 630 x 426.
    explicit InviteFriendView(Size room);

private:
    void addTop();
    void addNumberReward(int number);
    void addContent(ScrollView& scroll);
    void addLevel(int number);
    void refresh();
    void showNumber(const InvitationRecord& record);
    void showRebate(const InvitationRecord& record);
    void showLevels(const InvitationRecord& record);
    void showCode(const InvitationRecord& record);

    Layout* page_;
    QVProgressBar* bar_;
    int chosen_ = 1;  ///< of the rewards for levels
};
