/*
 * Ties a shaking box to a chapter's reward and keeps its look in step with the player's record.
 * setData stores which reward is meant, and refresh turns its state into a picture, both then and
 * whenever the dungeon data changes. A tap opens the reward's dialog for the stored box, whatever
 * its state.
 */
#include "game/campaign/views/RewardBox.h"

#include "base/Text.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/text/Label.h"
#include "game/campaign/ChapterBoxes.h"
#include "game/campaign/DungeonMgr.h"
#include "ui/screens/NotificationCenter.h"

ChapterBoxNode::ChapterBoxNode(ShakingBoxOptions options) : ShakingBox(std::move(options)) {
    gDungeonMgr->changed.connect(scope(), [this] { refresh(); });
    clicked.connect(scope(), [this] {
        gSceneMgr->getScene().openViewEx(StageReward{box_});
        _GSN(PLAY_DEFAULT_MUSIC{});
    });
}

void ChapterBoxNode::setData(ChapterBox box) {
    box_ = std::move(box);
    refresh();
}

void ChapterBoxNode::refresh() {
    const ChapterBoxState box = stateOf(box_);
    // Received is tested first, so a box that was emptied stays open whatever the other flag says.
    show(box.bReceived ? State::Open : box.bCanReceive ? State::Waiting : State::Locked);
}

BossRewardBox::BossRewardBox(ChapterBox box) : ChapterBoxNode({}) {
    setName("box_" + box.stage_id);
    setData(std::move(box));
}

RewardBox::RewardBox()
    : ChapterBoxNode({.closed = "button_reward_box_can_open.png",
                      .open = "button_reward_box_open.png",
                      .size = {70, 70},
                      .pictureAnchor = anchor::centre}),
      need_(add(Layout::load("starBoxNeed.layout"))) {}

// Hides the base's setData, which it calls at the end to store the box and paint its state.
void RewardBox::setData(const std::string& chapter, int star) {
    need_.part<Label>("need").setText(Finished{text::of("x ", star)});
    ChapterBoxNode::setData({.chapter_id = chapter, .receive_star = star});
}
