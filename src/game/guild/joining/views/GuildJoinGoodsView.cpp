/*
 * Fills a panel once from the reward table and the unlock rules, and closes on either of its
 * buttons; nothing in it sends a request.
 */
#include "core/language/LangManager.h"
#include "core/player/FunctionUnlock.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/GuildTables.h"
#include "ui/dialogs/QVPanelBase.h"
#include "ui/icons/Busts.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

/// What a guild is good for, in front of the list of guilds.
class GuildJoinGoodsView : public QVPanelBase {
public:
    GuildJoinGoodsView() : QVPanelBase({.maskAlpha = 255}) {}

private:
    void createBase() override {
        const Layout& page = add(Layout::load("guildJoinGoods.layout"));
        page.part("guide").add(createSkeletonById("10015")).align(anchor::bottom, {});
        // The negative x scale mirrors the figure left to right.
        page.part("guide").setScale(Vec2{-1, 1});
        const auto rewards = guildRules::getReward();
        const auto diamonds = std::ranges::find(rewards, "D", &std::pair<std::string, double>::first);
        // Without a row for "D" the search ends at rewards.end(), which must not be read, so the
        // label shows 0.
        page.part<Label>("diamonds")
            .setText(Finished{text::of(diamonds == rewards.end() ? 0 : diamonds->second)});
        page.part<LayoutBox>("rewardLine").layOut();
        // Only while UNION is locked does the label name the level it takes; otherwise it keeps
        // what the layout gave it.
        if (!functions::bolUnlockByLordLv("UNION"))
            page.part<Label>("unlock").setText(_T("guild_Unlock", functions::getLordLvByItemType("UNION")));
        for (const char* button : {"btnJoin", "btnClose"})
            page.part<QVButton>(button).onClicked([this] { onClose(); });
    }
};

static const ViewRow<GuildJoinGoodsView> row{"app.View.Guild.GuildJoinGoodsView", GuildJoinGoods{}};
