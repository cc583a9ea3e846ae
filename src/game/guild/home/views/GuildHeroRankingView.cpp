/*
 * Lists the members of a guild with rank, name and power, and marks the player's own row. The
 * build step sets up the page and asks the server for the ranking of the guild given in the
 * options; refershUI then fills the list from the guild command's rank data and can run again at
 * each new answer. The screen has two forms: opened from a guild's card it shows that guild's
 * title, otherwise the player's portrait, name and rank.
 */
#include "core/language/LangManager.h"
#include "core/player/User.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/guild/GuildLooks.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildProxy.h"
#include "game/guild/views/GuildCard.h"
#include "game/guild/views/GuildScreen.h"
#include "game/world/HWorldCommand.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVButton.h"

namespace {

std::unique_ptr<Node> createRow(const MyGuildRankDataStruct& member, bool isSelf) {
    auto row = Layout::load("HeroRankingLayout.layout");
    row->setName("rank_" + member.uidk);
    row->part("choose").setVisible(isSelf);
    // The layout holds medals as nodes named after their rank. If there is a node "rank_2", the
    // second member gets it and an empty number; a rank without such a node, say 57, is written as
    // text instead.
    Node* medal = row->find(text::of("rank_", member.rank));
    if (medal) medal->setVisible(true);
    row->part<Label>("Text_3").setText(Finished{medal ? "" : text::of(member.rank)});
    row->part<Label>("Text_1").setText(Finished{member.name});
    row->part<Label>("Text_2").setText(Finished{text::of(member.sword)});
    // The id is copied into the handler so that the button still works after the rank data has
    // been replaced.
    row->part<QVButton>("Button_1").onClicked([uidk = member.uidk] { openLordProfile(uidk); });
    return row;
}

}  // namespace

/// The members of a guild by their power, in the server's order.
class GuildHeroRankingView : public GuildScreen<SHOW_GUILD_HERO_RANKING_VIEW> {
public:
    void refershUI() override {
        auto& list = page_->part<ListView>("ListView_3");
        // The rows are built anew each time, so a second answer doesn't add the same members
        // twice.
        list.removeRows();
        const std::string& self = _GPHC<HWorldCommand>()->getUserUidk();
        for (const MyGuildRankDataStruct& member : _GPHC<HGuildCommand>()->memberRankData()) {
            list.addRow(createRow(member, member.uidk == self));
            // The rest of the loop is for the player's own entry alone. If he isn't in the
            // ranking, his name and rank labels keep what they had.
            if (member.uidk != self) continue;
            page_->part<Label>("nameLabel").setText(Finished{member.name});
            page_->part<Label>("myrank").setText(_T("clan_function_57", member.rank));
        }
    }

private:
    // The ranking of another guild, opened from its card, has to be open also to players outside
    // it.
    bool isForAll(const SHOW_GUILD_HERO_RANKING_VIEW& asked) const override { return asked.fromCard; }

    void build() override {
        removeBgLayer();
        page_ = &add(Layout::load("guildHeroRanking.layout"));
        const Data lord = gUser->getModuleData("lordInfo");
        page_->part("iconPos")
            .add(newHeroImg(lord["img"].text(), lord["head"].text()))
            .align(anchor::centre, {});
        // The own parts and the guild's title exclude each other, since the player's rank has no
        // meaning in a ranking opened from a card.
        for (const char* own : {"iconPos", "nameLabel", "myrank"})
            page_->part(own).setVisible(!options().fromCard);
        page_->part("unionName").setVisible(options().fromCard);
        page_->part<Label>("unionName").setText(Finished{guildTitle(options().guild)});
        page_->part<QVButton>("btnClose").onClicked([this] { closeByButton(); });
        // The request comes last, when page_ and its parts are ready for refershUI.
        _GPHP<HGuildProxy>()->requestMemberRank(options().guild.guildId);
    }

    Layout* page_ = nullptr;
};

static const ScreenRow<
    Mediator<GuildHeroRankingView, REMOVE_GUILD_HERO_RANKING_VIEW, SC_RECV_MY_GUILD_RANK_DATA>>
    row{ScreenTable::Common, 51, {{.guildId = "1"}}};
