#pragma once

#include "base/Signal.h"
#include "engine/widgets/ScrollView.h"

#include <functional>
#include <memory>

class Layout;

/// A tall picture with a button below that lead to a part of the game.
class HubCard : public Node {
public:
    /// The layout includes `hubCard`.
    HubCard(const char* layout, const std::string& image, const Words& title);

    Signal<> touched;  ///< anywhere; never on a closed card
    void setSelected(bool on);

protected:
    void leadOn(const std::function<void()>& go);
    /// A closed card is grey and takes no tap.
    void setOpen(bool isOpen);

    Layout& page_;
};

/// The cards of a hub, side by side. The one that was touched last has a frame of light.
class HubCards : public ScrollView {
public:
    /// A card begins every `step` points.
    HubCards(Size size, float step);

    /// The first one is selected until the player touches another.
    void addCard(std::unique_ptr<HubCard> card);
    void clear();

private:
    void select(HubCard& card);

    const float step_;
    int count_ = 0;
    Weak<HubCard> selected_;
};
