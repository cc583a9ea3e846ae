#pragma once

#include "engine/nodes/Node.h"
#include "game/cityfunctions/factory/FactoryRecords.h"

class Layout;
class QVScrollList;

/// The factory's first tab: the materials, the recipes and the composition. It is empty until the server has
/// answered.
class DiamondCompositionView : public Node {
public:
    DiamondCompositionView();

private:
    void createBase();
    void createLeftNode();
    void createRightNode();
    void showMaterials();
    void showNeeds();
    void takeComposition();
    void select(int recipe);

    Layout* page_ = nullptr;
    QVScrollList* materials_ = nullptr;
    Composition composition_;
    bool isFinished_ = false;
    int curIdx_ = 1;  ///< the selected recipe
};
