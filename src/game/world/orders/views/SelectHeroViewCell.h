#pragma once

#include "engine/nodes/Node.h"
#include "game/world/WorldEnums.h"

#include <functional>
#include <string>

class Layout;

/// A hero who can be taken on a march. One who is away can't be chosen.
class SelectHeroViewCell : public Node {
public:
    enum class Kind { AtHome, Marching };

    SelectHeroViewCell(std::string hero, bool selected, Kind kind,
                       std::function<void(SelectHeroViewCell&)> tapped, March_Type march);

    void setState(bool selected);
    bool getState() const { return selected_; }
    const std::string& getHeroId() const { return hero_; }
    Kind getType() const { return kind_; }

private:
    void showRank(int rank, March_Type march);
    void showStars(int count);

    const std::string hero_;
    const Kind kind_;
    Layout& page_;
    bool selected_ = false;
};
