#pragma once

#include "game/items/bag/BagEntry.h"
#include "ui/icons/QVIcons.h"

class Layout;
class QVScrollList;
class Words;

/// The bag's left half: what the selected entry is, what it does and where more of it can be had.
class BagDetail : public Node {
public:
    BagDetail();

    /// No entry hides the panel.
    void show(const BagEntry& entry);

private:
    void showCount();
    void addValue(const Words& name, const std::string& value);
    void addHeading(const Words& heading);
    void addText(const std::string& markup);
    void addLine(std::unique_ptr<Node> line);

    BagEntry entry_;
    Layout& page_;
    Icon<ItemIconData>* icon_ = nullptr;
    QVScrollList& lines_;
};
