/*
 * Asks how many friends don't play yet, and offers the invitation view after a login.
 */
#include "game/activity/SocialFriends.h"

#include "core/LocalData.h"
#include "game/activity/ActivityActions.h"
#include "game/city/FirstOffers.h"
#include "game/gifts/invitations/InvitationMessages.h"
#include "game/lord/UserLordMgr.h"
#include "net/http/GrantedRequest.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

ViewFriends::Answer ViewFriends::read(const Data& info) {
    const Data strangers = info["friends_no_user"];
    // A missing entry gives an empty answer, not a count of 0.
    if (!strangers) return {};
    return {static_cast<int>(strangers["count"].whole())};
}

void SocialFriends::getFriend(Scoped<std::optional<int>> arrived) const {
    requestGranted(scope_, ViewFriends{}, [arrived](const auto& answer) { arrived(answer.strangers); });
}

void SocialFriends::checkInviteFriend() const {
    constexpr int beginning = 12, occasion = 4;
    // Level 12 is still too low; 13 is enough.
    if (gLocal->get(firstEnterCity) == 1 && gLordMgr->getLordLv() > beginning)
        gSceneMgr->getScene().openView(InviteToGame{occasion});
    // Cleared even when the level was too low, so later calls do nothing until the flag is 1
    // again.
    gLocal->set(firstEnterCity, 0);
}
