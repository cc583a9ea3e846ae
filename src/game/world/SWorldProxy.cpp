/*
 * Turns calls from the game into named gate messages, each with a small map of fields, and keeps
 * no state of its own. Plain questions go through `sendMsg` and report nothing back, while orders
 * go through `sendOrder` and hand its result to the caller. The constructor also lets code that
 * does not know this class ask for a map reload, a random transfer or the list of rallies by
 * message.
 */
#include "game/world/SWorldProxy.h"

#include "core/messages/Questions.h"
#include "game/world/HWorldCommand.h"
#include "game/world/TransferMessages.h"
#include "game/world/WorldMessages.h"
#include "game/world/WorldMgr.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"

#include <tuple>

namespace {

// Field names are part of the protocol. The detail requests and the `goBack` orders share this
// shape, so a change here reaches all of them.
Data place(int k, int x, int y) { return Data::map({{"k", k}, {"x", x}, {"y", y}}); }

}  // namespace

// The handlers capture `this` but are registered in the command's scope, so the proxy must stay
// alive as long as they can be called.
SWorldProxy::SWorldProxy(SWorldCommand& command) : ProxyBase(command) {
    const Scope& scope = command.scope();
    gQuestions->obey<ReloadMap>(scope, [this](const auto&) {
        const auto& world = *_GPHC<HWorldCommand>();
        // A reload keeps the place where the player was looking; his own cell serves only when no
        // centre has been recorded.
        requestMapData(0, world.getKingdom(),
                       gWorldMgr->getLastCenterMeshId().value_or(world.getSelfMeshId()));
    });
    // The order's result is dropped on purpose, as the message has no way to return it;
    // `std::ignore` satisfies `[[nodiscard]]`.
    gQuestions->obey<RequestDeliveryRandPos>(scope,
                                             [this](const auto&) { std::ignore = requestDeliveryRandPos(); });
    gQuestions->obey<RequestMassData>(scope, [this](const auto&) { requestMassData(); });
}

void SWorldProxy::requestMapData(int f, int k, MeshId meshId) const {
    // Leaves before the loading notice too, which would otherwise announce cells that were never
    // asked for.
    if (ONLY_SHOW_TILE_MAP) return;
    sendMsg({"Req_Map_Data"}, Data::map({{"k", k}, {"f", f}, {"x", meshId.x}, {"y", meshId.y}}));
    _GSN(SHOW_REQUEST_DATA_LOADING{true});
}
void SWorldProxy::requestMeshDetailedData(int k, int x, int y) const {
    sendMsg({"Req_Map_Mesh_Detailed_Data"}, place(k, x, y));
}
// Carries the same three fields as `requestMeshDetailedData` under another message name, so the
// two are not interchangeable.
void SWorldProxy::requestMapMeshDetailedData(int k, MeshId meshId) const {
    sendMsg({"Map_Mesh_Detailed_Data"}, place(k, meshId.x, meshId.y));
}
bool SWorldProxy::requestDeliveryDesignPos(MeshId meshId, const std::string& itemId) const {
    return sendOrder({"Req_Castle_Transfer_To_Designated_Point"},
                     Data::map({{"itemId", itemId}, {"x", meshId.x}, {"y", meshId.y}}));
}
bool SWorldProxy::requestDeliveryRandPos() const {
    return sendOrder({"Req_Castle_Transfer_To_Rand_Point"}, Data::map({{"itemId", "TRANSFER_RANDOM"}}));
}

bool SWorldProxy::requestLaunchMarch(const MarchOrder& order) const {
    return sendOrder({"Req_March"}, order.fields());
}
bool SWorldProxy::requestMarchAccelerate(const std::string& mId, const std::string& itemId) const {
    return sendOrder({"Req_March_Accelerate"}, Data::map({{"mId", mId}, {"itemId", itemId}}));
}
bool SWorldProxy::requestMarchRecall(const std::string& mId) const {
    // The item is fixed here, so callers name only the march.
    return sendOrder({"Req_March_Recall"}, Data::map({{"mId", mId}, {"itemId", "RECALL_M"}}));
}
bool SWorldProxy::goBackCollectRes(int k, int x, int y) const {
    return sendOrder({"Req_GoBack_Collect_Res"}, place(k, x, y));
}
bool SWorldProxy::goBackStationed(int k, int x, int y) const {
    return sendOrder({"Req_GoBack_Stationed"}, place(k, x, y));
}
bool SWorldProxy::goBackReinforce(int k, int x, int y) const {
    return sendOrder({"Req_GoBack_Reinforce"}, place(k, x, y));
}
bool SWorldProxy::goBackCamp(int k, int x, int y) const {
    return sendOrder({"Req_GoBack_Camp"}, place(k, x, y));
}
void SWorldProxy::requestGuildMemberReinforceData(int k, int x, int y) const {
    sendMsg({"Req_Get_GuildMember_Reinforce_DATA"}, place(k, x, y));
}

void SWorldProxy::requestMassData() const { sendMsg({"Req_Mass_List_DATA"}); }
bool SWorldProxy::requestCancleMass(const std::string& massId) const {
    return sendOrder({"Req_Mass_Cancle_By_Publisger"}, Data::map({{"massId", massId}}));
}
bool SWorldProxy::requestPublisherRepatriate(const std::string& massId, const std::string& uid) const {
    return sendOrder({"Req_Publisher_Repatriate"}, Data::map({{"massId", massId}, {"uid", uid}}));
}
