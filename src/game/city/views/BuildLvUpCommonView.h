#pragma once

#include "game/city/BuildingMessages.h"
#include "ui/dialogs/QVCommonFrame.h"

#include <memory>
#include <vector>

class Building;
class Layout;
class NeedCell;
struct BuildingRow;

/// What the next level of a building brings and needs. The player begins the work there, or has it done at
/// once for diamonds.
class BuildLvUpCommonView : public QVCommonFrame {
public:
    explicit BuildLvUpCommonView(const BuildLvUpCommon& options);

private:
    bool checkPrecondition() override { return building_ != nullptr; }
    void createBase() override;
    void showLevel();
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
    Layout* page_ = nullptr;
    std::vector<NeedCell*> cells_;
    double price_ = 0;
    bool isDue_ = false;
};
