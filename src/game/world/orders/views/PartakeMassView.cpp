/*
 * Shows a rally and lets the viewer join it, dismiss it or send its armies home, depending on who
 * he is. Each redraw goes through present, which prefers the data held by SWorldCommand to that
 * given when the screen was opened. refershUI draws everything, while a timer renews only the line
 * with the countdown. Joining closes this screen and leads on: to the choice of an army for the
 * caller's side, or for the attacked side to a march of help, directly or by way of the guild help
 * check.
 */
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/ListView.h"
#include "game/guild/GuildMessages.h"
#include "game/world/HWorldCommand.h"
#include "game/world/SWorldProxy.h"
#include "game/world/WorldMessages.h"
#include "game/world/orders/OrdersToMarches.h"
#include "game/world/orders/views/StationArmyCell.h"
#include "net/ProxyManager.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <cmath>
#include <tuple>

/// A rally: who has called it, at whom it aims and who takes part. The player's guild calls it or is its
/// target.
class PartakeMassView : public UiScreen<SHOW_PARTAKEMASSVIEW> {
    void build() override {
        page_ = &add(Layout::load("partakeMassView.layout"));
        page_->part<QVButton>("btnClose").onClicked([this] { removeUI(); });
        page_->part<QVButton>("btnDismiss").onClicked([this] {
            // The result is dropped on purpose: the screen stays open either way and goes on
            // showing what present returns.
            std::ignore = marchMassDismiss(options().options.massId);
        });
        page_->part<QVButton>("btnJoin").onClicked([this] { join(); });
        // Only the countdown needs the clock. The list of armies isn't rebuilt each second, but by
        // refershUI alone.
        every(1, [this] { showState(); });
        refershUI();
    }

public:
    void refershUI() override {
        const MassDataStruct rally = present();
        const MassPublisherDataStruct& caller = rally.publisher;
        const AssailantDataStruct& target = rally.assailant;
        showLord("caller", caller.headUrl, text::of(caller.head), nameOf(caller.guildShortName, caller.name),
                 caller.meshId());
        showLord("target", target.headUrl, target.head, nameOfTarget(target), target.meshId());
        page_->part<Label>("troops").setText(_T("rally_troops", caller.soldierSum, caller.scale));
        showArmies(rally);

        const std::string self = ownUid();
        const bool isAttacked = options().tp == SHOW_PARTAKEMASSVIEW::Attacked;
        page_->part("btnDismiss").setVisible(caller.uid == self);
        auto& join = page_->part<QVButton>("btnJoin");
        join.setText(isAttacked ? "rally_reinforce" : "rally_join");
        // On the attacked side anybody but the target himself may reinforce. On the other side the
        // button is hidden from the caller, from those who already take part and once isGo is "1".
        join.setVisible(isAttacked
                            ? target.uid != self
                            : caller.uid != self && !rally.participant.contains(self) && caller.isGo != "1");
        showState();
    }

private:
    static std::string ownUid() { return _GPHC<HWorldCommand>()->getUserUidk(); }
    static std::string nameOf(const std::string& guild, const std::string& name) {
        return guild.empty() ? name : "[" + guild + "] " + name;
    }
    static std::string nameOfTarget(const AssailantDataStruct& target) {
        // The order matters: a wonder is named by its id, then a boss by its level, and only what
        // is neither gets a lord's name with his guild.
        if (target.wonderId > 0) return _T(text::of("wonder_", target.wonderId)).text;
        if (!target.bossId.empty())
            return text::of(_T("public_tile_name_5"), ' ', _T("Lv_tips"), target.bossLv);
        return nameOf(target.guildShortName, target.name);
    }

    /// As the gate tells it now; the one with which the screen was opened once it is over.
    MassDataStruct present() const {
        const auto& rallies = _GPSC<SWorldCommand>()->massData();
        const auto found = rallies.find(options().options.massId);
        // Returned by value, so a caller's rally stays whole even if the stored one is replaced or
        // removed meanwhile.
        return found == rallies.end() ? options().options : *found->second;
    }

    void showLord(const std::string& part, const std::string& img, const std::string& head,
                  const std::string& name, MeshId place) {
        Node& portrait = page_->part(part);
        // refershUI comes here again and again; without this each pass would lay another portrait
        // over the last.
        portrait.removeChildren();
        portrait.add(newHeroImg(img, head)).align(anchor::centre, {});
        page_->part<Label>(part + "Name").setText(Finished{name});
        page_->part<Label>(part + "Place").setText(Finished{text::of("X:", place.x, " Y:", place.y)});
    }

    void showState() {
        const MassDataStruct rally = present();
        // Whole seconds count: with 0.6 left the floor gives 0, and the rally already reads as
        // out.
        const double left = std::floor(rally.endTime - getServerTime());
        page_->part<Label>("state").setText(left > 0 ? _T("rally_sets_out", getTimeString(left))
                                                     : _T("rally_is_out"));
    }

    void showArmies(const MassDataStruct& rally) {
        auto& list = page_->part<ListView>("armies");
        list.removeRows();
        const MassPublisherDataStruct& caller = rally.publisher;
        // The caller's army heads the list and gets no button; he ends his part with the dismiss
        // button.
        addArmy(list, {.army = armyOf(caller), .massId = rally.massId});
        for (const auto& [uid, army] : rally.participant) {
            StationArmyCell::Options row{.army = army, .massId = rally.massId};
            // Only the caller may send others home, so for other viewers the rows have no button.
            if (caller.uid == ownUid()) {
                row.homeText = "rally_send_home";
                // Takes copies of both ids, as the rally and the loop's variables are gone when
                // the button is pressed.
                row.sendHome = [mass = rally.massId, uid = uid] {
                    std::ignore = _GPSP<SWorldProxy>()->requestPublisherRepatriate(mass, uid);
                };
            }
            addArmy(list, std::move(row));
        }
    }

    void join() {
        // Rally and side are read before removeUI, because both depend on the screen's options.
        // What follows uses these locals and static functions only.
        const MassDataStruct rally = present();
        const int side = options().tp;
        removeUI();
        side == SHOW_PARTAKEMASSVIEW::Attacked ? reinforce(rally.assailant) : joinCaller(rally);
    }

    static void joinCaller(const MassDataStruct& rally) {
        const MassPublisherDataStruct& caller = rally.publisher;
        // Those who join march to the caller's place, not to the target of the rally.
        SHOW_ACTIONVIEW army{{{caller.kingdom, caller.meshId()}, March_Type::MARCH_TP_RALLY, caller.name}};
        army.massId = rally.massId;
        // Room left in the rally: a scale of 5000 with 900 soldiers leaves 4100, and one that is
        // overfull leaves 0 rather than a negative number. A scale of 0 sets no limit here, and
        // canHelpNum keeps its default.
        if (caller.scale > 0) army.canHelpNum = std::max(0, caller.scale - caller.soldierSum);
        _GSN(army);
    }

    /// A lord needs an embassy with room for the army; a wonder doesn't.
    static void reinforce(const AssailantDataStruct& target) {
        if (target.wonderId > 0)
            _GSN(SHOW_ACTIONVIEW{
                {{target.kingdom, target.meshId()}, March_Type::MARCH_TP_HELP, nameOfTarget(target)}});
        else
            _GSN(SHOW_CHECK_GUILD_HELP_VIEW{target.kingdom, target.meshId(), target.name, target.head});
    }

    Layout* page_ = nullptr;
};

namespace {

using PartakeMassMediator =
    Mediator<PartakeMassView, REMOVE_PARTAKEMASSVIEW, REFRESH_PARTAKEMASSVIEW, REFERSH_MASS_DATA>;

// An invented rally for the screen's table row. Its numbers agree: the caller's 600 soldiers and
// the participant's 300 make up the soldierSum of 900, so change them together.
MassDataStruct sample() {
    MassDataStruct rally{.massId = "sample"};
    rally.publisher = {.uid = "u1",
                       .name = "Aldous",
                       .head = 1001,
                       .guildShortName = "RAV",
                       .x = 110,
                       .y = 230,
                       .soldierSum = 900,
                       .scale = 5000,
                       .soldier = {{"S1", "600"}}};
    rally.participant["u3"] = {.uid = "u3", .name = "Corwin", .head = "3003", .soldier = {{"S2", "300"}}};
    rally.assailant = {
        .uid = "u5", .name = "Gruff", .head = "3001", .guildShortName = "HLW", .x = 90, .y = 200};
    return rally;
}

}  // namespace

static const ScreenRow<PartakeMassMediator> row{ScreenTable::Common, 10, {.options = sample()}};
