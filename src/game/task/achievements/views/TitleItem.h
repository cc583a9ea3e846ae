#pragma once

#include "engine/nodes/Node.h"

class Layout;
struct TitleEntry;

/// A title in the list of the titles screen. It bears the title's id as its name.
class TitleItem : public Node {
public:
    explicit TitleItem(const TitleEntry& title);

    /// The selected title bobs in front of a light.
    void setSelected(bool selected);
    void setWorn(bool worn);

private:
    Layout& cell_;
    bool selected_ = false;
};
