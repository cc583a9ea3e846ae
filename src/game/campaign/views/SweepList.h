#pragma once

#include "base/Words.h"
#include "core/tables/Cost.h"
#include "engine/nodes/Node.h"

#include <optional>

class QVScrollList;

/// What one battle or floor of a sweep has brought, or a box, or the total.
struct SweepRow {
    Words title;
    bool isBanner = false;  ///< the title stands centred on a strip
    std::optional<double> heroExp;
    Amounts<double> items;  ///< shown in the order of the item table, without the lord's experience
};

/// The results of a sweep: a list that grows row by row and keeps the newest in view. Its rows are named
/// "row1" onwards.
///
///     auto& list = area.make<SweepList>(area.size());
///     list.append({.title = _T("copy_warDoor", 1), .items = drops});
class SweepList : public Node {
public:
    explicit SweepList(Size size);

    void append(const SweepRow& row);
    void clear();
    /// While this is off, the list neither scrolls nor shows tips.
    void setTouchEnabled(bool enabled) { cover_.setVisible(!enabled); }

private:
    QVScrollList& list_;
    Node& cover_;
};
