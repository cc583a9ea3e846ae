#include "game/world/SWorldProxy.h"

#include "core/messages/Questions.h"
#include "game/world/HWorldCommand.h"
#include "game/world/TransferMessages.h"
#include "game/world/WorldMessages.h"
#include "game/world/WorldMgr.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"

namespace {

Data place(int k, int x, int y) { return Data::map({{"k", k}, {"x", x}, {"y", y}}); }

void goHome(const SWorldProxy& proxy, const RequestMarchHome& march) {
    const auto& [k, cell] = march.target;
    switch (march.type) {
        case March_Type::MARCH_TP_COLLECT:
            return proxy.goBackCollectRes(k, cell.x, cell.y);
        case March_Type::MARCH_TP_GARRISON:
            return proxy.goBackStationed(k, cell.x, cell.y);
        case March_Type::MARCH_TP_HELP:
            return proxy.goBackReinforce(k, cell.x, cell.y);
        case March_Type::MARCH_TP_OCCUPY:
            return proxy.goBackCamp(k, cell.x, cell.y);
        default:
            return;
    }
}

}  // namespace

SWorldProxy::SWorldProxy(SWorldCommand& command) : ProxyBase(command) {
    const Scope& scope = command.scope();
    gQuestions->obey<ReloadMap>(scope, [this](const auto&) {
        const auto& world = *_GPHC<HWorldCommand>();
        requestMapData(0, world.getKingdom(),
                       gWorldMgr->getLastCenterMeshId().value_or(world.getSelfMeshId()));
    });
    gQuestions->obey<RequestDeliveryRandPos>(scope, [this](const auto&) { requestDeliveryRandPos(); });
    gQuestions->obey<RequestMassData>(scope, [this](const auto&) { requestMassData(); });
    gQuestions->obey<RequestMeshDetailedData>(scope, [this](const RequestMeshDetailedData& cell) {
        requestMeshDetailedData(cell.kingdom, cell.meshId.x, cell.meshId.y);
    });
    gQuestions->obey<RequestMarchRecall>(
        scope, [this](const RequestMarchRecall& march) { requestMarchRecall(march.marchId); });
    gQuestions->obey<RequestMarchHome>(scope,
                                       [this](const RequestMarchHome& march) { goHome(*this, march); });
    gQuestions->obey<RequestCancleMass>(
        scope, [this](const RequestCancleMass& rally) { requestCancleMass(rally.massId); });
    gQuestions->obey<RequestLaunchMarch>(
        scope, [this](const RequestLaunchMarch& march) { requestLaunchMarch(march.order); });
}

void SWorldProxy::requestMapData(int f, int k, MeshId meshId) const {
    if (ONLY_SHOW_TILE_MAP) return;
    sendMsg({"Req_Map_Data"}, Data::map({{"k", k}, {"f", f}, {"x", meshId.x}, {"y", meshId.y}}));
    _GSN(SHOW_REQUEST_DATA_LOADING{true});
}
void SWorldProxy::requestMeshDetailedData(int k, int x, int y) const {
    sendMsg({"Req_Map_Mesh_Detailed_Data"}, place(k, x, y));
}
void SWorldProxy::requestMapMeshDetailedData(int k, MeshId meshId) const {
    sendMsg({"Map_Mesh_Detailed_Data"}, place(k, meshId.x, meshId.y));
}
void SWorldProxy::requestDeliveryDesignPos(MeshId meshId, const std::string& itemId) const {
    sendMsg({"Req_Castle_Transfer_To_Designated_Point"},
            Data::map({{"itemId", itemId}, {"x", meshId.x}, {"y", meshId.y}}));
}
void SWorldProxy::requestDeliveryRandPos() const {
    sendMsg({"Req_Castle_Transfer_To_Rand_Point"}, Data::map({{"itemId", "TRANSFER_RANDOM"}}));
}

void SWorldProxy::requestLaunchMarch(const MarchOrder& order) const {
    sendMsg({"Req_March"}, order.fields());
}
void SWorldProxy::requestMarchAccelerate(const std::string& mId, const std::string& itemId) const {
    sendMsg({"Req_March_Accelerate"}, Data::map({{"mId", mId}, {"itemId", itemId}}));
}
void SWorldProxy::requestMarchRecall(const std::string& mId) const {
    sendMsg({"Req_March_Recall"}, Data::map({{"mId", mId}, {"itemId", "RECALL_M"}}));
}
void SWorldProxy::goBackCollectRes(int k, int x, int y) const {
    sendMsg({"Req_GoBack_Collect_Res"}, place(k, x, y));
}
void SWorldProxy::goBackStationed(int k, int x, int y) const {
    sendMsg({"Req_GoBack_Stationed"}, place(k, x, y));
}
void SWorldProxy::goBackReinforce(int k, int x, int y) const {
    sendMsg({"Req_GoBack_Reinforce"}, place(k, x, y));
}
void SWorldProxy::goBackCamp(int k, int x, int y) const { sendMsg({"Req_GoBack_Camp"}, place(k, x, y)); }
void SWorldProxy::requestGuildMemberReinforceData(int k, int x, int y) const {
    sendMsg({"Req_Get_GuildMember_Reinforce_DATA"}, place(k, x, y));
}

void SWorldProxy::requestMassData() const { sendMsg({"Req_Mass_List_DATA"}); }
void SWorldProxy::requestCancleMass(const std::string& massId) const {
    sendMsg({"Req_Mass_Cancle_By_Publisger"}, Data::map({{"massId", massId}}));
}
void SWorldProxy::requestPublisherRepatriate(const std::string& massId, const std::string& uid) const {
    sendMsg({"Req_Publisher_Repatriate"}, Data::map({{"massId", massId}, {"uid", uid}}));
}
