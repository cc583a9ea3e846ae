#pragma once

#include "engine/nodes/Node.h"

#include <string>

class NineSlice;

struct PanelOptions {
    Size size;
    std::string image;  ///< a nine-slice behind the content; none leaves it clear
};

/// A piece of a screen that holds others.
class Panel : public Node {
public:
    explicit Panel(const PanelOptions& options);

    void setSize(Size size) override;

private:
    NineSlice* background_ = nullptr;
};
