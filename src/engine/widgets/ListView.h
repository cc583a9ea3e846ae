#pragma once

#include "engine/widgets/ScrollView.h"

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
    void removeRows();
    int rowCount() const { return int(slots_.size()); }
    /// The node that was added.
    Node& row(int position) const;
    /// To be called when rows have changed their size or visibility, or removed themselves.
    void layOut();

    /// Makes new rows instead of the present ones: the first ones at once, then one a frame, so that no frame
    /// builds a whole list. A row that isn't made is left out.
    using MakeRow = std::function<std::unique_ptr<Node>(int position)>;
    void fill(int count, MakeRow make, int atOnce = 1, std::function<void()> done = {});

    /// A tap on a row, unless something on the row has taken it.
    Signal<Node&, int> clicked;

protected:
    void takeParts(std::vector<std::unique_ptr<Node>> parts) override;

private:
    int positionOf(const Node& slot) const;

    ListViewOptions options_;
    std::vector<Node*> slots_;
    TimerId filling_ = 0;
};
