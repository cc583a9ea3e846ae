/*
 * Shows the guild's rallies on two tabs, one for those it has called and one for those aimed at
 * it. Opening asks the server for the rallies and at once shows what is already known; when new
 * data arrives, refershUI filters and sorts it again for the tab in side_. Choosing a tab goes
 * through show, which sets side_ and the headings before it fills the list.
 */
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/guild/GuildMassMessages.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/home/views/MassViewCell.h"
#include "game/guild/views/GuildScreen.h"
#include "game/redtips/RedTips.h"
#include "game/redtips/views/RedTipWidgets.h"
#include "game/world/SWorldProxy.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

using Side = SHOW_PARTAKEMASSVIEW::Side;

// Ties a tab's button to the side it lists and to the count in its badge. Both build and show walk
// this table, so a new tab needs only an entry here as far as its button goes.
struct Tab {
    const char* button;
    Side side;
    RedTip GuildTips::*count;
};
constexpr Tab tabs[] = {{"btnJoinMass", Side::Publisher, &GuildTips::massAttack},
                        {"btnHelpMember", Side::Attacked, &GuildTips::massDefense}};

/// The rallies in which the player's guild stands on this side, the next to set out first.
std::vector<MassDataStruct> ralliesOn(Side side) {
    // The world's data also holds rallies that don't concern the player's guild, so the guild's id
    // is compared with one end of each rally: the publisher's for Publisher, the assailant's for
    // the other side.
    const std::string& own = _GPHC<HGuildCommand>()->getGid();
    std::vector<MassDataStruct> rallies;
    for (const auto& [id, rally] : _GPSC<SWorldCommand>()->massData())
        if ((side == Side::Publisher ? rally->publisher.guildId : rally->assailant.guildId) == own)
            rallies.push_back(*rally);
    // Rallies that end at the same time keep the order in which the world's data lists them.
    std::ranges::stable_sort(rallies, {},
                             [](const MassDataStruct& rally) { return rally.publisher.endTime; });
    return rallies;
}

}  // namespace

/// The rallies that members of the guild have called, and those that aim at them.
class GuildMassView : public GuildScreen<SHOW_GUILD_MASS_VIEW> {
public:
    void refershUI() override {
        auto& list = page_->part<ListView>("list");
        list.removeRows();
        for (const MassDataStruct& rally : ralliesOn(side_))
            list.addRow(std::make_unique<MassViewCell>(rally, side_));
        // The hint follows the chosen tab: it can show on one side while the other has rallies.
        page_->part("noRally").setVisible(list.rowCount() == 0);
    }

private:
    void build() override {
        stayBelow();
        page_ = &add(Layout::load("guildViewMassNode.layout"));
        _GPSP<SWorldProxy>()->requestMassData();
        for (const Tab& tab : tabs) {
            auto& button = page_->part<QVButton>(tab.button);
            button.onClicked([this, side = tab.side] {
                _GSN(PLAY_DEFAULT_MUSIC{});
                // The sound comes first and the tab changes after it; the side is captured by
                // value from the table.
                show(side);
            });
            addBadge(button, {0.97f, 0.95f}, {&(gRedTips->guild.*tab.count)});
        }
        // The page is fresh at each opening but side_ is not, so the buttons and headings have to
        // be brought in line with the side chosen last.
        show(side_);
    }

    void show(Side side) {
        side_ = side;
        // The button of the chosen tab is switched off, which marks it and keeps a second tap from
        // filling the list again.
        for (const Tab& tab : tabs) page_->part<QVButton>(tab.button).setIsEnabled(tab.side != side);
        // The player's guild stands at the left, whoever attacks.
        const bool isOurs = side == Side::Publisher;
        page_->part<Label>("textLeft").setText(isOurs ? "rally_function_15" : "rally_function_16");
        page_->part<Label>("textRight").setText(isOurs ? "rally_function_16" : "rally_function_15");
        // The list is filled from side_, so this has to come after side_ is set.
        refershUI();
        // Scrolling to the top belongs to a change of tab only; refershUI leaves it out, as it
        // also runs when new data arrives for the same tab.
        page_->part<ListView>("list").scrollToTop();
    }

    Layout* page_ = nullptr;
    Side side_ = Side::Publisher;  ///< stays for the next opening
};

static const ScreenRow<Mediator<GuildMassView, REMOVE_GUILD_MASS_VIEW, REFERSH_MASS_DATA>> row{
    ScreenTable::Common, 47};
