#pragma once

#include "engine/nodes/Node.h"
#include "game/items/resolve/ResolvePicks.h"

class Layout;
class QVScrollList;

/// A page of the resolve screen: the items to pick from on the right, the picked ones and their reward on the
/// left.
class ResolvePage : public Node {
public:
    explicit ResolvePage(const ResolveKind& kind);

private:
    void createGrid();
    void createQualityBoxes();
    void createFooter();
    std::unique_ptr<Node> createRow(const std::string& id);
    void refresh();
    void refreshGrid();
    void refreshRows();
    void confirm();

    ResolvePicks picks_;
    Layout& page_;
    QVScrollList& grid_;
    QVScrollList& rows_;
};
