#pragma once

#include "engine/nodes/Node.h"
#include "game/task/sevendays/SevenDayTables.h"

#include <vector>

class Layout;

/// One day of an event: a column of page tabs, and beside it the selected page. Pages are made when they are
/// first selected.
class SevenDayTaskTabView : public Node {
public:
    explicit SevenDayTaskTabView(int day);

private:
    struct Tab {
        TAB_TYPE panel;
        Layout* node;
        Node* page = nullptr;
    };

    void addTab(TAB_TYPE panel);
    void onListSelect(TAB_TYPE panel);
    void refresh();

    int day_;
    Layout& layout_;
    std::vector<Tab> tabs_;
};
