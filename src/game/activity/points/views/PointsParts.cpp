/*
 * Small helpers for the points screens: a tip on a button, and a row of reward icons fitted to its
 * place.
 */
#include "game/activity/points/views/PointsParts.h"

#include "ui/rewards/RewardIcons.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/QVButton.h"

void explainBy(QVButton& button, const std::string& key) {
    // The key is copied, as the handler outlives this call; the button can be held by reference
    // because it owns the handler.
    button.onClicked([&button, key] {
        gTips->show({.data = LabelTips{.label = Words::key(key), .isMarkup = true}, .obj = button});
    });
}

void addRewards(Node& place, const Amounts<double>& rewards) {
    place.add(createRewardIcons(rewards, {.iconSize = 60, .maxWidth = place.size().width, .inList = true}))
        .align(anchor::left, place.size().at(anchor::left));
}
