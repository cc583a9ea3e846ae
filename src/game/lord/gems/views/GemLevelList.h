#pragma once

#include "ui/lists/QVScrollList.h"

#include <optional>
#include <set>

/// The gems that can be composed: a header for each level, which opens to a row for each kind.
class GemLevelList : public QVScrollList {
public:
    struct Selection {
        int level = 2;
        std::optional<int> kindIndex;  ///< counted from 0; none: the header
    };

    /// Fills `place`, whose child it is to become.
    explicit GemLevelList(const Node& place);

    /// Shows the present counts, and stays where it is scrolled to.
    void refresh();
    const Selection& selection() const { return selection_; }
    Signal<> rowTapped;

private:
    void addHeader(int level);
    void addRow(int level, int kindIndex);

    Selection selection_;
    std::set<int> openLevels_{selection_.level};
};
