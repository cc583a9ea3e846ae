#include "game/rank/older/RankListMgr.h"

#include "net/http/GrantedRequest.h"

namespace {

const ModuleRow<RankListMgr> row{47, "rankListMgr", "app.Mgr.RankListMgr"};

struct RankView {
    static constexpr auto action = "RankingAction.rankView";
    int type = 0, page = 1;
    Data fields() const { return Data::map({{"type", type}, {"page", page}}); }
    using Answer = Data;
};

}  // namespace

void RankListMgr::getRankList(int type, int page, std::function<void(const Data&)> received) const {
    requestGranted(scope(), RankView{type, page}, std::move(received));
}
