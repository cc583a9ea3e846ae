#pragma once

#include "game/items/bag/BagMessages.h"
#include "ui/dialogs/QVCommonFrame.h"

struct HeroRecord;

/// Lists the player's heroes for an experience item. A tap asks how many he gets; a hold feeds him at once.
class BagUseExpView : public QVCommonFrame {
public:
    explicit BagUseExpView(BagUseExp use)
        : QVCommonFrame({.title = "word_heroExp"}), item_(std::move(use.item_id)) {}

private:
    void createBase() override;
    std::unique_ptr<Node> createCell(const HeroRecord& hero) const;

    std::string item_;
};
