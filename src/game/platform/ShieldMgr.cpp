#include "game/platform/ShieldMgr.h"

#include "core/Edition.h"
#include "game/platform/Platform.h"

void ShieldMgr::reset() {
    const std::string& channel = gEdition->GAME_CHANNEL;
    isIOSReviewe_ = gEdition->isStoreReview;
    isHideTranslateBtn_ =
        channel == ChannelType::PLATFORM_ZINTPasko || channel == ChannelType::PLATFORM_ZINTTirrel;
}
