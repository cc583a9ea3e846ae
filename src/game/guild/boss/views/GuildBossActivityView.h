#pragma once

#include "game/guild/GuildMessages.h"
#include "ui/dialogs/QVCommonFrame.h"

class GuildBoss;
class Layout;

/// The guild's boss: leaders summon it, and members fight it for its rewards.
class GuildBossActivityView : public QVCommonFrame {
public:
    explicit GuildBossActivityView(GuildBossActivity options);

private:
    void createBase() override;
    void build();
    void bindButtons();
    void refresh();
    void refreshTimes();
    void showFigure();
    void showSummonsLeft();

    /// The floor whose rewards are shown, and which a summon asks for.
    void pickLayer(int level);
    void openLayerList();
    void openHarmRank();

    void summonHandler();
    void addSummonTime();
    void clearTimeHandler();

    const GuildBossActivity options_;
    GuildBoss& boss_;
    Layout* page_ = nullptr;
    int layerNum_ = 0;
    int toldLevel_ = 0;  ///< the boss's own floor, when it was last looked at
    std::string figure_;
    Weak<Node> layers_, harmRank_;
};
