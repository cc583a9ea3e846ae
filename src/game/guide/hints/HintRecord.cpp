/*
 * Keeps the ids of followed hints in one versioned local record, a map from lord uid to id list,
 * which is read whole and written back whole.
 */
#include "game/guide/hints/HintRecord.h"

#include "core/LocalData.h"
#include "game/lord/UserLordMgr.h"

namespace {

constexpr const char* LOCAL_CASH_KEY = "GUIDE_WEAK_CASH";
constexpr int LOCAL_CASH_VERSION = 1;

/// The lists of ids by the lords' uids.
Data listsOfLords() {
    const Data record = gLocal->getData(LOCAL_CASH_KEY);
    return record["version"].whole() >= LOCAL_CASH_VERSION && record["data"].isMap() ? record["data"]
                                                                                     : Data::map();
}

}  // namespace

std::set<std::string> hintRecord::read() {
    std::set<std::string> ids;
    for (const Data& id : listsOfLords()[gLordMgr->getLordUid()].values()) ids.insert(id.text());
    return ids;
}

// Starts from what is stored: the set drops duplicate ids, and the other lords' lists are written
// back along with this one.
void hintRecord::add(const std::vector<std::string>& ids) {
    std::set<std::string> all = read();
    all.insert(ids.begin(), ids.end());
    Data lists = listsOfLords();
    lists.set(gLordMgr->getLordUid(), Data::list(std::vector<Data>(all.begin(), all.end())));
    gLocal->writeData(LOCAL_CASH_KEY, Data::map({{"version", LOCAL_CASH_VERSION}, {"data", lists}}));
}
