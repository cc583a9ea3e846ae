#include "game/rank/HRankCommand.h"

#include "net/CommandRows.h"

namespace {

const HttpRow<HRankCommand, HRankProxy> row{19};

}  // namespace

void HRankProxy::requestRankViewData(int type, int page, std::function<void(const Data&)> received) const {
    sendMsg(Rank_View{type, page, std::move(received)});
}
