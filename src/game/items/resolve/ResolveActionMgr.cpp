#include "game/items/resolve/ResolveActionMgr.h"

#include "game/items/ItemActions.h"
#include "game/items/UserItemMgr.h"
#include "ui/prompts/Prompts.h"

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
    gNetwork->request(scope(), ResolveEquip{counts}, [resolved](const Reply<ResolveEquip>& reply) {
        if (!reply) return showMsg(Words::key(reply.msg));
        for (const auto& [id, count] : reply.asked.counts) gItemMgr->removeItem(id, count);
        if (resolved) resolved();
    });
}
