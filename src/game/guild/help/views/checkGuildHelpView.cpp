/*
 * Checks in two steps whether troops can be sent to a member. Opening the screen asks for the
 * details of his place on the map; if they show an embassy, a second request asks for its troops,
 * and the answer to that sets the free room. The button then either goes on to the march screen
 * with this room as the limit or just closes. Both answers come through the mediator while the
 * screen is shown.
 */
#include "engine/layout/Layout.h"
#include "engine/text/Label.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/views/GuildScreen.h"
#include "game/world/SWorldProxy.h"
#include "game/world/WorldMessages.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

/// Asks whether a member's embassy has room for troops, before the player gets them ready.
class checkGuildHelpView : public GuildScreen<SHOW_CHECK_GUILD_HELP_VIEW> {
public:
    void refershMapDetail(const MapMeshDetailDataStruct& cell) {
        const auto& [kingdom, place] = std::tie(options().kingdom, options().meshId);
        // Details of other places arrive by the same message, so an answer for any place but the
        // one asked about is dropped.
        if (cell.kingdom != kingdom || cell.meshId() != place) return;
        // The city detail can be absent, and that counts as having no embassy.
        const bool hasEmbassy = cell.mapCityDetail && cell.mapCityDetail->hasEmbassy;
        page_->part<FrameLayout>("frame").title().setText(hasEmbassy ? "teleport_function_43"
                                                                     : "teleport_function_18");
        page_->part<Label>("desc").setText(hasEmbassy ? "rally_function_55" : "rally_function_47");
        page_->part("room").setVisible(hasEmbassy);
        auto& button = page_->part<QVButton>("btnOk");
        button.setVisible(true);
        button.setText(hasEmbassy ? "teleport_function_43" : "word_ok");
        // Without an embassy the button is a plain OK and works at once. With one it stays off
        // until refreshUI knows the room, so nobody can go on with a number that hasn't arrived.
        button.setIsEnabled(!hasEmbassy);
        if (hasEmbassy) _GPSP<SWorldProxy>()->requestGuildMemberReinforceData(kingdom, place.x, place.y);
    }

    void refreshUI(const REFRESH_CHECK_GUILD_HELP_VIEW& troops) {
        // The part "room" doubles as the mark that an embassy was found. While it is hidden, a
        // troop count changes nothing.
        if (!page_->part("room").isVisible()) return;
        const int max = troops.max.value_or(0);
        // With 42000 troops of at most 50000 the label reads "42000/50000" and the room is 8000. A
        // missing maximum counts as 0, which leaves no room and keeps the button off.
        room_ = max - troops.now;
        page_->part<Label>("count").setText(Finished{text::of(troops.now, "/", max)});
        page_->part<QVButton>("btnOk").setIsEnabled(room_ > 0);
    }

private:
    void build() override {
        room_ = 0;
        page_ = &add(Layout::load("checkGuildHelpView.layout"));
        page_->part<QVButton>("btnClose").onClicked([this] { closeByButton(); });
        page_->part<QVButton>("btnOk").onClicked([this] {
            // Without an embassy the room is still the 0 set in build, so the same button only
            // closes the screen.
            if (room_ > 0) getTroopsReady();
            closeByButton();
        });
        const auto& [kingdom, place] = std::tie(options().kingdom, options().meshId);
        _GPSP<SWorldProxy>()->requestMeshDetailedData(kingdom, place.x, place.y);
    }

    void getTroopsReady() const {
        const SHOW_CHECK_GUILD_HELP_VIEW& member = options();
        SHOW_ACTIONVIEW army{{{member.kingdom, member.meshId},
                              March_Type::MARCH_TP_HELP,
                              member.name,
                              member.head,
                              member.status}};
        // The march screen gets the free room as its limit, as it was when the last troop count
        // arrived.
        army.canHelpNum = room_;
        _GSN(army);
    }

    Layout* page_ = nullptr;
    int room_ = 0;  ///< for troops, in the member's embassy
};

namespace {

class checkGuildHelpMediator : public Mediator<checkGuildHelpView, REMOVE_CHECK_GUILD_HELP_VIEW> {
public:
    using Mediator::Mediator;
    void registerAllNotificationCode() override {
        Mediator::registerAllNotificationCode();
        whileShown<SC_MAP_DETAIL_DATA>(
            [this](const SC_MAP_DETAIL_DATA& detail) { getView().refershMapDetail(detail.cell); });
        whileShown<REFRESH_CHECK_GUILD_HELP_VIEW>(
            [this](const REFRESH_CHECK_GUILD_HELP_VIEW& troops) { getView().refreshUI(troops); });
    }
};

const ScreenRow<checkGuildHelpMediator> row{
    ScreenTable::Common, 58, {.kingdom = 1, .meshId = {114, 236}, .name = "Ysolde"}};

}  // namespace
