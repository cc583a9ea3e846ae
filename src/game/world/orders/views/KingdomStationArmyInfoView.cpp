/*
 * Shows who holds a wonder and offers the orders that fit the viewer's part in it. build wires the
 * two buttons for the whole garrison and asks for the armies; refershUI draws from what
 * SWonderCommand holds at that moment and can run again whenever that changes. The garrison's
 * publisher counts as its leader, and comparing uids with the player's own decides which buttons
 * appear. Every order goes out through a member function of SWonderProxy that is passed in as a
 * pointer.
 */
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/world/HWorldCommand.h"
#include "game/world/SWonderCommand.h"
#include "game/world/kingdom/KingdomMessages.h"
#include "game/world/orders/views/StationArmyCell.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

/// The armies that hold a wonder. Their leader sends them home one by one or all together, or hands the lead
/// over; anybody else calls his own army home.
class KingdomStationArmyInfoView : public UiScreen<SHOW_KINGDOM_STATION_ARMY_INFO_VIEW> {
    void build() override {
        page_ = &add(Layout::load("stationArmyInfoView.layout"));
        page_->part<QVButton>("btnClose").onClicked([this] { removeUI(); });
        page_->part<Label>("wonder").setText(_T(text::of("wonder_", options().wonderId)));
        // Wires a button to a question and the question to a request. Both requests take kingdom
        // and wonder, so one pointer type serves them.
        const auto confirmed = [this](const char* button, const char* question,
                                      bool (SWonderProxy::*request)(int, int) const) {
            page_->part<QVButton>(button).onClicked([=, this] {
                createMsgBox(contentScope(), {.text = question, .type = MsgBoxType::eQuery},
                             [=, this](const MsgBoxAnswer& answer) {
                                 // A refusal closes the box and sends nothing, since the test
                                 // stops at its first half. After a yes the box closes only if the
                                 // request returned true; otherwise it stays, and the player can
                                 // answer again.
                                 if (!answer.confirmed ||
                                     (_GPSP<SWonderProxy>()->*request)(options().kingdom, options().wonderId))
                                     answer.close();
                             });
            });
        };
        confirmed("btnChangeLeader", "wonder_hand_over_ask", &SWonderProxy::requestWonderChangeLeader);
        confirmed("btnDissolve", "wonder_dissolve_ask", &SWonderProxy::requestWonderDissolution);
        // While the content lives, whoever asks which garrison is on show gets this wonder's id.
        gQuestions->answer<ShownGarrison>(contentScope(),
                                          [this](const auto&) { return std::optional(options().wonderId); });
        _GPSP<SWonderProxy>()->requestWonderArmyData(options().kingdom, options().wonderId);
        refershUI();
    }

public:
    void refershUI() override {
        const auto& wonders = _GPSC<SWonderCommand>()->wonderArmyData();
        const auto found = wonders.find(options().wonderId);
        // A wonder without data is treated as an empty garrison: no leader, no others, so "nobody"
        // shows and both leader's buttons are hidden.
        const SWonderCommand::Garrison garrison =
            found == wonders.end() ? SWonderCommand::Garrison{} : found->second;
        const std::string self = _GPHC<HWorldCommand>()->getUserUidk();
        const bool leads = garrison.publisher && garrison.publisher->uid == self;
        const bool hasOthers = !garrison.participant.empty();
        // The lead can only be handed to somebody, so this button needs other armies beside the
        // leader's; dissolving doesn't.
        page_->part("btnChangeLeader").setVisible(leads && hasOthers);
        page_->part("btnDissolve").setVisible(leads);
        page_->part("nobody").setVisible(!garrison.publisher && !hasOthers);

        auto& list = page_->part<ListView>("armies");
        list.removeRows();
        const std::string wonderId = text::of(options().wonderId);
        // The leader's army comes first and has no button of its own, even for himself.
        if (garrison.publisher) addArmy(list, {.army = armyOf(*garrison.publisher), .wonderId = wonderId});
        // The player's own army stands before the others, where he finds its button.
        auto armies = garrison.participant;
        // Works on a copy, so the stored garrison keeps its order. The partition is stable: A,
        // own, B becomes own, A, B.
        std::ranges::stable_partition(armies, [&](const auto& army) { return army.uid == self; });
        for (const MassParticipantDataStruct& army : armies) {
            StationArmyCell::Options row{.army = army, .wonderId = wonderId};
            // The player's own army is tested before the lead, so he withdraws it himself and
            // never sends himself home as a leader would.
            if (army.uid == self)
                offer(row, "realm_corps_4", &SWonderProxy::requestWonderWithdrawBySelf);
            else if (leads)
                offer(row, "rally_send_home", &SWonderProxy::requestWonderRepatriateArmy);
            addArmy(list, std::move(row));
        }
    }

private:
    void offer(StationArmyCell::Options& row, const char* text,
               bool (SWonderProxy::*request)(int, int, const std::string&) const) {
        row.homeText = text;
        // Kingdom, wonder and uid are copied into the function, because `row` is moved into the
        // list and doesn't outlive the loop's pass.
        row.sendHome = [=, place = options(), uid = row.army.uid] {
            (_GPSP<SWonderProxy>()->*request)(place.kingdom, place.wonderId, uid);
        };
    }

    Layout* page_ = nullptr;
};

static const ScreenRow<Mediator<KingdomStationArmyInfoView, void, SC_WONDER_ARMY_DATA>> row{
    ScreenTable::World, 27, {{{1, {128, 256}}, 101}}};
