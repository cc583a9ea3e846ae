#pragma once

#include "game/rank/PagedRanking.h"
#include "ui/lists/LongList.h"

#include <functional>
#include <memory>
#include <utility>
#include <vector>

/// The picture or the number of a place, around its middle: the first three have medals.
std::unique_ptr<Node> createPlace(int place);

/// The rows of a ranking. The first page is asked for at once, the next ones when the player pulls the list
/// past its end.
///
///     auto& list = area.make<RankingList>(RankingList::Options{.size = area.size(), .ask = …, .createRow =
///     …}); list.arrived.connect(scope(), [this] { refresh(); });
class RankingList : public LongList {
public:
    struct Options {
        Size size;
        /// Has to call back with the answer of the server; not at all when there is none.
        std::function<void(int page, std::function<void(const Data& info)> received)> ask;
        std::function<std::unique_ptr<Node>(int place, const Data& row)> createRow;
    };
    explicit RankingList(Options options);

    const PagedRanking& ranking() const { return ranking_; }
    Signal<> arrived;  ///< one more page

private:
    void request();
    void show(const Data& info);

    Options options_;
    PagedRanking ranking_;
    std::vector<std::pair<int, Data>> rows_;  ///< by their places
};
