#pragma once

#include "base/Words.h"
#include "engine/nodes/Node.h"
#include "game/lord/equip/LordEquip.h"

#include <string>

class Layout;

/// The right side of the forge for one piece: what its two tabs share.
class ForgeTab : public Node {
public:
    /// The server has forged a piece; the hammer is about to fall.
    virtual void onForged() {}

protected:
    ForgeTab(EquipPiece piece, const char* layout);

    /// Says what is lacking, and opens the way to it a moment later.
    void tellLack(const Words& message, std::function<void()> openWay);
    /// Whether the player has this much gold. If not, he is told so and offered the items that hold it.
    bool hasGold(double cost);
    /// Green when the player has so much of a material or of gold, else red.
    static Color colorOfNeed(const std::string& code, double needed);
    /// Adds a line to a column of the attribute panel. A bonus of 0 is not shown.
    static void addEffectLine(Node& column, float pitch, const Words& name, const std::string& value,
                              double bonus, bool hasArrow);

    EquipPiece piece_;
    Layout& page_;
};

/// The colour of a piece's name. A special piece takes its number for its quality.
Color colorOfEquip(const std::string& equip);
/// "Lv.20": the lord's level that a piece needs.
Finished lordLevelOfEquip(const std::string& equip);
