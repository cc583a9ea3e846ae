#pragma once

#include "engine/nodes/Node.h"

#include <optional>

class Layout;
struct LordJailDataStruct;

/// The player's captured or dead lord, around the node's origin: how long his present state lasts, and the
/// ways out of it. It follows the jail record, and asks the server for the next one when the time is over.
class LordInPrisonLeftCell : public Node {
public:
    LordInPrisonLeftCell();

private:
    void bindButtons();
    void createFigure();
    void payRansom();

    void refresh();
    void refershLordStateUI(const LordJailDataStruct& jail);
    void updateTime(const LordJailDataStruct& jail);

    Layout& page_;
    std::optional<double> fetchedEnd_;  ///< the end of the last record whose successor was asked for
};
