/*
 * Sets which buttons and marks of a goal's row are seen and enabled. Nothing is remembered here,
 * so a caller repeats the call when the state changes.
 */
#include "game/task/views/GoalOffers.h"

#include "engine/layout/Layout.h"
#include "ui/widgets/QVButton.h"

#include <utility>

void showOffer(const Layout& row, GoalOffer offer) {
    using enum GoalOffer;
    constexpr std::pair<const char*, GoalOffer> parts[] = {
        {"btnGo", Going}, {"taken", Taken}, {"ended", Ended}, {"allGone", AllGone}};
    // A row may lack some of these parts; find then gives null.
    for (const auto& [part, shown] : parts)
        if (Node* node = row.find(part)) node->setVisible(offer == shown);
    auto& claim = row.part<QVButton>("btnClaim");
    // A waiting goal keeps its button in view, but disabled.
    claim.setVisible(offer == Claimable || offer == Waiting);
    claim.setIsEnabled(offer == Claimable);
}

void showClaim(QVButton& button, Node& takenMark, GiftState state) {
    button.setVisible(state != GiftState::Taken);
    button.setIsEnabled(state == GiftState::Claimable);
    takenMark.setVisible(state == GiftState::Taken);
}
