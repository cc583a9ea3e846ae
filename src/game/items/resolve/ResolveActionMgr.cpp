/*
 * Sends the request to break items down and, once it is granted, takes them out of the bag before
 * telling the caller.
 */
#include "game/items/resolve/ResolveActionMgr.h"

#include "game/items/ItemActions.h"
#include "game/items/UserItemMgr.h"
#include "net/http/GrantedRequest.h"

namespace {

const ModuleRow<ResolveActionMgr> row{32, "ResolveActionMgr", "app.Mgr.ResolveActionMgr"};

struct ResolveEquip {
    static constexpr auto action = "ItemAction.resolveEquip";
    ItemCounts counts;
    Data fields() const { return Data::map({{"item", writeCounts(counts)}}); }
    struct Answer {};
};

}  // namespace

void ResolveActionMgr::equipResolve(const ItemCounts& counts, std::function<void()> resolved) {
    // The counts are copied, because ResolvePicks::resolve clears the map it passed without
    // waiting for the answer.
    requestGranted(scope(), ResolveEquip{counts}, [counts, resolved] {
        for (const auto& [id, count] : counts) gItemMgr->removeItem(id, count);
        if (resolved) resolved();
    });
}
