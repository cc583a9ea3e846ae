#pragma once

#include "engine/nodes/Node.h"

class Layout;
struct Nobility;

/// A title in the list of the peerage: its emblem, its name and how far the lord is from it.
class PeerageRow : public Node {
public:
    explicit PeerageRow(int level);

    int level() const { return level_; }
    void show(const Nobility& nobility);
    void select(bool selected);

private:
    const int level_;
    Layout& page_;
};
