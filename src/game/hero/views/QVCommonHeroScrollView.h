#pragma once

#include "base/Data.h"
#include "engine/nodes/Node.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

class QVButton;
class QVScrollList;

struct HeroStripOptions {
    Data
        tbHeroInfo;  ///< the heroes by their own ids: "id", "lv", "star", "military_lv", "battle_on", "sword"
    std::string idu;      ///< chosen at first, unless they are sorted
    bool sorted = false;  ///< those in battle first, then by level and power; the first of them is chosen
    std::function<void(const std::string& idu)> fun;
    bool bolNotShowAddNewHero = false;  ///< no way to the summoning below the heroes
};

/// The player's heroes in a strip of 100 x 460, of which one is chosen. Placed by its left bottom corner.
class QVCommonHeroScrollView : public Node {
public:
    explicit QVCommonHeroScrollView(HeroStripOptions options);

    void choose(const std::string& idu);
    void cleanAllChooseFrame();
    /// By the kind of the hero.
    const std::map<std::string, Node*>& getAryHeroIcon() const { return icons_; }
    void pageUpCallback() { page(-1); }
    void pageDownCallback() { page(1); }

private:
    void fill();
    void addSummoning();
    QVButton& addArrow(float rotation, float height, int direction);
    void page(int direction);
    void checkBoarder();

    HeroStripOptions options_;
    QVScrollList* list_;
    QVButton *up_, *down_;
    std::map<std::string, Node*> icons_;
    std::vector<std::pair<std::string, std::function<void(bool)>>> marks_;
};
