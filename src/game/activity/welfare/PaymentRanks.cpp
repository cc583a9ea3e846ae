/*
 * Asks for the ranking by diamonds bought, stores the answer in the player's data and passes the
 * ranking on.
 */
#include "game/activity/welfare/PaymentRanks.h"

#include "core/player/User.h"
#include "game/activity/ActivityActions.h"
#include "game/activity/welfare/PaymentRankRecords.h"
#include "net/http/GrantedRequest.h"

bool PaymentRanks::bolCanOpenPaymentRank() const {
    return gUser->getModuleData("actorInfo")["svip_lv"].whole() >= 1;
}

void PaymentRanks::requestPaymentRankView(Scoped<const PaymentRanking&> arrived) const {
    requestGranted(scope_, ViewPaymentRanking{}, [arrived](const auto& answer) {
        Data player = gUser->getModuleData("actorInfo");
        // The map has to exist before entries can be set in it.
        if (!player["AccumulatedRankReward"].isContainer()) player.set("AccumulatedRankReward", Data::map());
        Data record = player["AccumulatedRankReward"];
        // Entries are merged one by one, so what the answer leaves out keeps its earlier value,
        // and the ranking is read from the merged record.
        for (const auto& [name, value] : answer.entries()) record.set(name, value);
        arrived(readServerRecord<PaymentRanking>(record));
    });
}
