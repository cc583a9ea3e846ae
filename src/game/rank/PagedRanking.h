#pragma once

#include "base/Data.h"

#include <map>
#include <optional>

/// A ranking that the server sends page by page.
class PagedRanking {
public:
    /// Takes the answer with the next page, and gives its rows by their places.
    std::map<int, Data> take(const Data& info);

    int nextPage() const { return page_ + 1; }
    bool hasNextPage() const { return page_ < lastPage_; }
    /// Nothing for a player who isn't listed, and before the first page is there.
    std::optional<int> ownPlace() const { return ownPlace_; }
    bool isEmpty() const { return page_ == 0; }

private:
    int page_ = 0, lastPage_ = 1;
    std::optional<int> ownPlace_;
};
