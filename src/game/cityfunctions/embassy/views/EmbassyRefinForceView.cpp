/*
 * Lists the allied soldiers in the city with their total against the limit, and lets the player
 * send them home or go on to reinforce a guild member. build prepares the frame, the building's
 * column and the buttons, and asks the server. It does not fill the list itself: that is left to
 * refershUI, which REFERSH_EMBASSYDATA calls for.
 */
#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/city/BuildingMessages.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/cityfunctions/embassy/SEmbassyCommand.h"
#include "game/cityfunctions/embassy/views/SoldierKindRow.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildCommand.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/ListFrame.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Mediator.h"
#include "ui/screens/Widgets.h"

/// The allies' soldiers in the city, and the way to reinforce an ally. It shows them when the server has
/// told.
class EmbassyRefinForceView : public UiScreen<SHOW_EMBASSY_REFINFOREC_VIEW> {
public:
    void refershUI() override {
        const auto& soldiers = _GPSC<SEmbassyCommand>()->refinForceFormation().soldier;
        // build leaves this part as the layout has it, so it is made visible here, when there is
        // something to tell.
        page_->part("forces").setVisible(true);
        page_->part("nobody").setVisible(soldiers.empty());
        page_->part("btnSendHome").setVisible(!soldiers.empty());
        std::int64_t total = 0;
        auto& list = page_->part<ListView>("soldiers");
        list.removeRows();
        for (const auto& [id, count] : soldiers) {
            list.addRow(newSoldierKindRow(id, count));
            // The counts are texts. "120" and "80" add up to 200, and one that can't be read as a
            // number adds 0 though its row is still shown.
            total += text::toWhole(count).value_or(0);
        }
        page_->part<Label>("capacity")
            .setText(Finished{text::of(_T("Maincity_118").text, " ", total, "/", limit())});
    }

private:
    void build() override {
        const auto close = [] {
            _GSN(REMOVE_EMBASSY_REFINFOREC_VIEW{});
            _GSN(PLAY_DEFAULT_MUSIC{});
        };
        page_ = &createFramedPage(*this, "build_name_B18", "embassyRefinForce.layout", close);
        // The cast narrows the message to its EmbassyData part, whose three fields are then bound
        // by name.
        const auto& [id, lv, build_idu] = static_cast<const EmbassyData&>(options());
        // The column is an extra: if importClass gives none, the page does without it.
        if (auto column = importClass(BuildingColumn{.build_id = id, .lv = lv, .build_idu = build_idu}))
            page_->part("column").add(std::move(column));
        page_->part<QVButton>("btnReinforce").onClicked(reinforce);
        page_->part<QVButton>("btnSendHome").onClicked([this] { askToSendHome(); });
        _GPSP<SEmbassyProxy>()->requestEmbassyData();
    }

    // Looks up the embassy's level at each refresh instead of using the one from the opening
    // message, so an upgrade in between counts. A city without an embassy has a limit of 0.
    static std::int64_t limit() {
        const Building* embassy = gCityMgr->buildings.getBuildingByBuildId(building::embassy);
        return embassy
                   ? building::getEffectShow(building::embassy, embassy->build_lv())["friendly_forces_limit"]
                         .whole()
                   : 0;
    }

    static void reinforce() {
        _GSN(PLAY_DEFAULT_MUSIC{});
        // Reinforcing goes through the guild's members. A player without a guild is told so and
        // led to the list of guilds and the offer for joining one.
        if (_GPHC<HGuildCommand>()->hasGuild())
            return _GSN(SHOW_GUILD_MEMBER_VIEW{.source = G_M_V_Source::GMV_Reinforce});
        showMsg("clan_power24");
        _GSN(SHOW_GUILD_LIST_VIEW{});
        gCityMgr->openView(GuildJoinGoods{});
    }

    void askToSendHome() const {
        _GSN(PLAY_DEFAULT_MUSIC{});
        createMsgBox(scope(), {.text = "castle_fire", .titleName = "Maincity_110"},
                     [](const MsgBoxAnswer& answer) {
                         // A refusal closes the box without sending anything, as the second half
                         // is then not evaluated. After a confirmation it closes only if the
                         // request returns true; otherwise it stays open and the player can try
                         // again.
                         if (!answer.confirmed ||
                             _GPSP<SEmbassyProxy>()->requestRepatriate(SEmbassyProxy::Reinforcements))
                             answer.close();
                     });
    }

    Layout* page_ = nullptr;
};

static const ScreenRow<Mediator<EmbassyRefinForceView, REMOVE_EMBASSY_REFINFOREC_VIEW, REFERSH_EMBASSYDATA>>
    row{ScreenTable::City, 5, {{.id = "B18", .lv = 2, .build_idu = 21}}};
