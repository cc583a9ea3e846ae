#pragma once

#include "engine/nodes/Node.h"

#include <functional>
#include <string>

class Layout;
struct HeroRecord;

/// One hero in the list, as he is when the item is made: with his rank and slots, or, if the player doesn't
/// have him, with his soul stones.
class HeroListItem : public Node {
public:
    explicit HeroListItem(std::string id);

    void appear();  ///< fades the item in

    /// Null unless the soul stones suffice.
    Node* btnBeckon() const { return btnBeckon_; }

private:
    void showOwned(const HeroRecord& hero);
    void showNotOwned();
    void onTapped(std::function<void()> tapped);

    const std::string id_;
    Layout& page_;
    Node* btnBeckon_ = nullptr;
};
