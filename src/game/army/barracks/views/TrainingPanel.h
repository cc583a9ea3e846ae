#pragma once

#include "engine/nodes/Node.h"

#include <string>

class Layout;

/// The order of one barracks: counts down, speeds it up or buys it off, and collects it at its end.
class TrainingPanel : public Node {
public:
    explicit TrainingPanel(std::string build_idu);

    /// The panel is hidden while the barracks have no order.
    void refresh();

private:
    void speedUp() const;

    std::string build_idu_;
    Layout& page_;
};
