#pragma once

#include "base/Signal.h"
#include "engine/nodes/Node.h"

#include <optional>
#include <string>
#include <vector>

class Layout;
class QVListView;
class QVPageBar;

/// Kinds of soldiers to pick from, six to a page, with a dot for each page below. The item of "S1" is the
/// part "soldier_S1".
class SoldierPages : public Node {
public:
    SoldierPages();

    Signal<const std::string&> picked, asked;  ///< a tap on an item, and on its question button

    /// Ticks the chosen soldier and turns to his page.
    void show(const std::vector<std::string>& soldiers, const std::optional<std::string>& chosen);

private:
    void fill();
    std::unique_ptr<Layout> createItem(const std::string& soldier);

    std::vector<std::string> soldiers_;
    std::vector<Layout*> items_;
    QVListView& list_;
    QVPageBar& bar_;
};
