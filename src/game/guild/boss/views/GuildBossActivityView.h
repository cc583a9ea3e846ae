#pragma once

#include "game/guild/GuildMessages.h"
#include "game/guild/views/GuildFrame.h"

class GuildBoss;
class Layout;

/// The guild's boss: leaders summon it, and members fight it for its rewards.
class GuildBossActivityView : public GuildFrame {
public:
    explicit GuildBossActivityView(GuildBossActivity options);

private:
    /// Who has no guild is told so by the server.
    bool isForAll() const override { return true; }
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
