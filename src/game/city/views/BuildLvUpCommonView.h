#pragma once

#include "game/city/BuildingMessages.h"
#include "game/city/UpgradeNeeds.h"
#include "ui/dialogs/QVCommonFrame.h"

#include <memory>

class Building;
class BuildingBase;

/// What the next level of a building brings and needs. The player begins the work there, or has it done at
/// once for diamonds.
class BuildLvUpCommonView : public QVCommonFrame {
public:
    explicit BuildLvUpCommonView(const BuildLvUpCommon& options);

private:
    bool checkPrecondition() override { return building_ != nullptr; }
    void createBase() override;
    void createPicture();

    void refreshSoon();
    void refresh();
    void createIntroduction();
    void createHarvest();
    void createButtons();
    void createTime(double seconds);
    void createNeeds();
    void addNeed(Node& row, const UpgradeNeed& need, float left, float width);
    void flash(Node& row, float left, float width);

    /// Runs `then` unless the player minds losing the shield for beginners.
    void askAboutShield(std::function<void()> then);
    bool isMissing(std::initializer_list<UpgradeNeed::Kind> kinds);
    void levelUp();
    void levelUpAtOnce();
    /// A callback that closes the dialog, if it is still open then.
    std::function<void()> closer();
    /// The building's node on the map; null outside the city.
    BuildingBase* node() const;

    std::shared_ptr<Building> building_;
    double seconds_ = 0;  ///< the duration of the work, with buffs
    double price_ = 0;
    std::vector<UpgradeNeed> needs_;
    std::vector<std::function<void()>> flashes_;  ///< one for each need
    Node* right_ = nullptr;
    Weak<Node> frame_;
    bool isDue_ = false;
};
