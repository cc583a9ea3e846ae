#pragma once

#include "engine/widgets/ScrollView.h"

#include <optional>

struct ListViewOptions {
    Size size;  ///< of what is seen
    ScrollDirection direction = ScrollDirection::Vertical;
    bool bounce = true;
    float gap = 0;
};

/// Rows one below the other, or side by side, each with a size of its own. Positions count from 1.
class ListView : public ScrollView {
public:
    explicit ListView(ListViewOptions options);

    /// The row gets as much room as its `layoutSize` asks for.
    void addRow(std::unique_ptr<Node> row);
    void removeRow(int position);
    /// Rows that are added at once in place of the old ones stand where those stood, as far as the new length
    /// allows. A list that shows something else instead begins with `scrollToTop`.
    void removeRows();
    /// Scrolls the row to the middle, as far as the ends of the list allow.
    void showRow(int position);
    int rowCount() const { return int(slots_.size()); }
    /// The node that was added.
    Node& row(int position) const;
    /// To be called when rows have changed their size or visibility, or removed themselves.
    void layOut();

    /// A tap on a row, unless something on the row has taken it.
    Signal<Node&, int> clicked;

protected:
    void takeParts(std::vector<std::unique_ptr<Node>> parts) override;

private:
    int positionOf(const Node& slot) const;

    ListViewOptions options_;
    std::vector<Node*> slots_;
    std::optional<Vec2> kept_;  ///< the place of the rows that were removed in this frame, from the top left
};
