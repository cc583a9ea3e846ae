/*
 * Shows the holder of a wonder with the time left to its next change, and opens other screens of
 * the kingdom. `build` loads the layout, wires the buttons, asks the server for the record and
 * fills the page from an empty one. `refershUI` puts the record kept by `HKingCommand` through
 * `show`, which stores it in `wonder_`. From there `showState` reads it once a second, so the
 * countdown runs without further requests.
 */
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/layout/Layout.h"
#include "game/lord/views/FashionCell.h"
#include "game/world/cells/Holders.h"
#include "game/world/kingdom/HKingCommand.h"
#include "game/world/kingdom/KingdomMessages.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

#include <cmath>

namespace {

// Only numbers above 0 name a piece: "12" gives 12, while "0", "-3" and text that is no number
// give nothing.
std::optional<int> pieceOf(const std::string& id) {
    const auto number = text::toWhole(id);
    return number && *number > 0 ? std::optional(int(*number)) : std::nullopt;
}

}  // namespace

/// Who holds a wonder, and the ways to what he does for his kingdom.
class WonderMainView : public UiScreen<SHOW_WONDER_MAIN_VIEW> {
    void build() override {
        page_ = &add(Layout::load("wonderMain.layout"));
        page_->part<FrameLayout>("frame").title().setText(_T(text::of("wonder_", options().wonderId)));
        // `open` is copied into the handler, and `options()` is read at the click, not now.
        const auto leadTo = [this](const char* button, auto open) {
            page_->part<QVButton>(button).onClicked([this, open] { open(options()); });
        };
        leadTo("btnClose", [this](const auto&) { removeUI(); });
        leadTo("btnBlessings", [](const WonderPlace& at) { _GSN(SHOW_TIPS_WONDER_MAIN_VIEW{at.wonderId}); });
        leadTo("btnGarrison", [](const WonderPlace& at) { _GSN(SHOW_KINGDOM_STATION_ARMY_INFO_VIEW{at}); });
        leadTo("btnNotice", [](const WonderPlace& at) { _GSN(SHOW_KINGDOM_NOTICE_VIEW{at.kingdom}); });
        leadTo("btnTitles", [](const auto&) { _GSN(SHOW_KING_TITLE_VIEW{}); });
        leadTo("btnGrants", [](const auto&) { _GSN(SHOW_KINGDOM_GRANT_VIEW{}); });
        leadTo("btnEnhance", [](const WonderPlace& at) { _GSN(SHOW_KINGDOM_ENHANCE_VIEW{at.kingdom}); });
        leadTo("btnAmnesty", [this](const auto&) { askForAmnesty(); });
        // Asked once, here: `show` doesn't touch this button again.
        page_->part("btnAmnesty").setVisible(_GPHC<HKingCommand>()->isKing());
        _GPHP<HKingProxy>()->requestKingViewData(options().wonderId, options().kingdom);
        every(1, [this] { showState(); });
        // Until a record comes, the page stands for a wonder that nobody holds.
        show({});
    }

    void show(const WonderViewDataStruct& wonder) {
        wonder_ = wonder;
        const bool hasKing = !wonder.kingName.empty();
        page_->part("noKing").setVisible(!hasKing);
        Node& king = page_->part("king");
        // `show` runs again with each refresh; without this the figures would pile up.
        king.removeChildren();
        if (hasKing)
            king.make<FashionCell>(FashionOptions{pieceOf(wonder.kingFashionId), pieceOf(wonder.kingWeaponId),
                                                  pieceOf(wonder.kingWingId)});
        page_->part<Label>("kingName").setText(Finished{wonder.kingName});
        page_->part<Label>("guildName")
            .setText(wonder.guildName.empty()
                         ? Words("wonder_no_holder")
                         : Finished{text::of("[", wonder.guildShortName, "] ", wonder.guildName)});
        page_->part<Label>("place").setText(Finished{
            text::of("K:", options().kingdom, " X:", options().meshId.x, " Y:", options().meshId.y)});
        // The garrison is no business of strangers.
        page_->part<QVButton>("btnGarrison").setIsEnabled(holderOf("guild", wonder.guildId) == Holder::Guild);
        // At once, or the label would keep the old state until the next tick.
        showState();
    }

    void showState() {
        const bool fights = wonder_.state == Wonder_State::Fight;
        // Whole seconds on the server's clock. With an end at 1000 and the clock at 990.4, 9 are
        // left; during the last second the floor gives 0, and the text without a time takes over.
        const double left = std::floor((fights ? wonder_.pkEndTime : wonder_.nextOpenTime) - getServerTime());
        page_->part<Label>("state").setText(
            left > 0 ? _T(fights ? "wonder_fight_ends" : "wonder_fight_begins", getTimeString(left))
                     : _T(fights ? "wonder_fight" : "wonder_peace"));
    }

    void askForAmnesty() {
        createMsgBox(contentScope(), {.text = "kingdom_amnesty_ask", .type = MsgBoxType::eQuery},
                     [this](const MsgBoxAnswer& answer) {
                         // Nothing is sent unless the player confirms; the box closes either way.
                         if (answer.confirmed) _GPHP<HKingProxy>()->requestAmnesty(options().kingdom);
                         answer.close();
                     });
    }

public:
    void refershUI() override {
        show(_GPHC<HKingCommand>()->getData().wonderViewData.value_or(WonderViewDataStruct{}));
    }

private:
    WonderViewDataStruct wonder_;
    // Set first in `build`; the other methods follow it without a check.
    Layout* page_ = nullptr;
};

static const ScreenRow<Mediator<WonderMainView, void, SC_WONDER_VIEW_DATA>> row{
    ScreenTable::World, 19, {{{1, {128, 256}}, 101}}};
