#pragma once

#include "base/Scope.h"
#include "engine/nodes/Node.h"
#include "game/world/marches/MarchLook.h"

#include <map>
#include <string>

class ArrowLine;
class MarchAction;

/// The lines and figures of the marches on the map. It belongs to the map.
class MarchMgr {
public:
    struct Layers {
        std::map<March_Line_Type, Node*> lines;
        std::map<std::string, Node*, std::less<>> figures;  ///< by their kinds: "Ordinary", "Truck"
    };

    explicit MarchMgr(Layers layers);
    ~MarchMgr();

    /// Draws the march, or brings it up to date.
    void addMarch(const MarchDataStruct& march);
    void removeMarch(const MarchDataStruct& march);
    /// The map has moved: what of it is on the screen, in its own points.
    void update(const Rect& screen);

    /// The figure that walks there; nothing when the march has none.
    Node* getMarchActionById(const std::string& marchId) const;

private:
    struct Shown {
        Weak<ArrowLine> line;
        Weak<MarchAction> figure;
    };

    void drawLine(Shown& shown, const MarchDataStruct& march, const MarchLook& look);
    void drawFigure(Shown& shown, const MarchDataStruct& march, MarchFigure kind);
    void addAttackCreepAction(const std::string& marchId);
    void moveFigures();

    Layers layers_;
    std::map<std::string, Shown> marches_;  ///< by their ids
    Vec2 screenCentre_;
    Weak<Node> clock_;
    Scope scope_;
};
