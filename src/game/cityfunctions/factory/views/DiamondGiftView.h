#pragma once

#include "engine/nodes/Node.h"

class Layout;
class QVScrollList;

/// The factory's second tab: the gifts that friends have sent. It is empty until the server has answered.
class DiamondGiftView : public Node {
public:
    DiamondGiftView();

private:
    void createBase();
    void refresh();

    Layout* page_ = nullptr;
    QVScrollList* gifts_ = nullptr;
};
