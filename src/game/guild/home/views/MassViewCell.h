#pragma once

#include "engine/nodes/Node.h"
#include "game/world/WorldMessages.h"

class Layout;

/// A rally in the guild's list: who attacks whom, with how many soldiers, and how long it still gathers.
class MassViewCell : public Node {
public:
    /// `side` is the one on which the player's guild stands.
    MassViewCell(const MassDataStruct& rally, SHOW_PARTAKEMASSVIEW::Side side);

private:
    void showCaller(const std::string& side);
    void showTarget(const std::string& side);
    void showLord(const std::string& side, std::unique_ptr<Node> portrait, const std::string& name);
    int arrived() const;
    void UpdateLabel();

    Layout* page_;
    const MassDataStruct options_;
};
