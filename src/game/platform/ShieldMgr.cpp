#include "game/platform/ShieldMgr.h"

#include "core/Channel.h"

void ShieldMgr::reset() {
    isIOSReviewe_ = gEdition->isStoreReview;
    isHideTranslateBtn_ = isPartner();
}
