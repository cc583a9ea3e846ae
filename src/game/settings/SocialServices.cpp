/*
 * Holds a fixed table of sign-in services and picks those with at least one channel name that
 * matches this edition. The result points into that static table, so callers may keep the pointers
 * in callbacks, as the account views do, but don't own them.
 */
#include "game/settings/SocialServices.h"

#include "core/Channel.h"
#include "game/settings/BindAcountMgr.h"

#include <algorithm>

namespace {

const SocialService services[] = {
    {2,
     AccountBindType::FB,
     "Mobile_Accsetting_5",
     "icon_facebook.png",
     {"ZintGooglePlay", "Quorlan", "IOS"}},
    {3, AccountBindType::VK, "VK", "icon_VK.png", {"Russia"}},
    {1,
     AccountBindType::GP,
     "Mobile_Accsetting_6",
     "icon_google.png",
     {"ZintGooglePlay", "Quorlan", "Russia"}},
    {4, AccountBindType::GameCenter, "GameCenter", "icon_GameCenter.png", {"IOS"}},
};

}  // namespace

std::vector<const SocialService*> socialServices() {
    std::vector<const SocialService*> here;
    for (const SocialService& service : services)
        if (std::ranges::any_of(service.channels, [](std::string_view name) { return isChannel(name); }))
            here.push_back(&service);
    return here;
}
