#include "game/rank/PagedRanking.h"

std::map<int, Data> PagedRanking::take(const Data& info) {
    const bool isFirst = page_ == 0;
    page_ = int(info["page"].whole(nextPage()));
    lastPage_ = int(info["page_max"].whole(page_));
    if (const auto own = info["my_rank"].asWhole(); own && isFirst) ownPlace_ = int(*own);

    // The first page is in order and may lack the places.
    std::map<int, Data> rows;
    int counted = 0;
    for (const Data& row : info["rank_list"].values()) {
        ++counted;
        const auto place = row["rank"].asWhole();
        rows[isFirst || !place ? counted : int(*place)] = row;
    }
    return rows;
}
