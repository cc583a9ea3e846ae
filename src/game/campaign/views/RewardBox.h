#pragma once

#include "game/campaign/ChapterMessages.h"
#include "game/campaign/views/ShakingBox.h"

class Layout;

/// A box of a chapter. It follows the record, and a tap shows what it holds.
class ChapterBoxNode : public ShakingBox {
public:
    explicit ChapterBoxNode(ShakingBoxOptions options);
    void setData(ChapterBox box);

private:
    void refresh();

    ChapterBox box_;
};

/// Stands beside a boss stage.
class BossRewardBox : public ChapterBoxNode {
public:
    explicit BossRewardBox(ChapterBox box);
};

/// Stands on the star bar, with the stars that it needs below it.
class RewardBox : public ChapterBoxNode {
public:
    RewardBox();
    void setData(const std::string& chapter, int star);

private:
    Layout& need_;
};
