#pragma once

#include "game/research/views/Branches.h"
#include "ui/lists/CellTree.h"

#include <map>
#include <string>

class TechnologyCell;

/// The technologies of one branch, with lines to their prerequisites.
class TechnologyTree : public CellTree {
public:
    /// `screenName` is for the prompt about a branch that the table lacks.
    TechnologyTree(const Branch& branch, std::string screenName);

    /// Draws everything anew, and stays where it is scrolled to.
    void refershUI();
    /// Sets the guide's arrow on a technology and scrolls it into sight. Does nothing for one of another
    /// tree.
    void pointAt(const std::string& id);

private:
    void addTechNode();
    void refershLine();

    const Branch& branch_;
    std::string screenName_;
    std::map<std::string, TechnologyCell*> cells_;
    int rows_ = 0;
};

/// Adds the arrow that leads to a task's technology, above everything else in the parent.
void addTaskArrow(Node& parent, Vec2 target);
