#pragma once

#include "engine/layout/Layout.h"

#include <map>

/// The upper corners of the older main screen: the lord at the left, the resources at the right.
class OlderPlayerPanel : public Node {
public:
    OlderPlayerPanel();

    /// Follows the player's records from now on; later calls do nothing.
    void bind();
    void showMaterials(bool shown) { page_.part("materials").setVisible(shown); }
    /// The icons to which rewards fly: "gold", "iron", "rice", "wood" and "stone".
    std::map<std::string, Weak<Node>> getMaterial() const;
    /// Shows a button with the diamonds in the corner; the resources make room for it.
    void addDiamond();

private:
    void showResource(const std::string& code);

    Layout& page_;
    bool isBound_ = false;
};
