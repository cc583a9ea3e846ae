#pragma once

#include "engine/nodes/Node.h"

#include <functional>
#include <memory>
#include <vector>

class Building;
class Layout;
class NeedCell;
struct BuildLvUpSteps;
struct BuildingRow;

/// What the next level of a building needs. The player begins the work there, or has it done at once for
/// diamonds.
class BuildLvUpPanel : public Node {
public:
    explicit BuildLvUpPanel(const BuildLvUpSteps& steps);

private:
    void showHarvest();

    void refreshSoon();
    void refresh();
    void showTime(double buffed, double usual);
    void showNeeds(const BuildingRow& next);

    /// Runs `then` unless the player minds losing the shield for beginners.
    void askAboutShield(std::function<void()> then);
    /// Points at the first need that stops the work and says what is missing; false when there is none.
    bool tellMissing(bool withDiamonds);
    void levelUp();
    void levelUpAtOnce();
    /// A callback that closes the dialog, if it is still open then.
    std::function<void()> closer();

    std::shared_ptr<Building> building_;
    std::function<void()> close_;
    Layout* page_ = nullptr;
    std::vector<NeedCell*> cells_;
    double price_ = 0;
    bool isDue_ = false;
};
