/*
 * Shows one prisoner, found by uid in the prison command, with buttons to execute, release,
 * ransom, write to or look up the lord. The buttons send requests or open other screens and don't
 * change the view themselves. A release reply closes it by message; after an execution or a ransom
 * the command fetches the list again, and the refresh shows the new state or closes the view if
 * the prisoner is missing.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/cityfunctions/prison/HPrisonCommand.h"
#include "game/cityfunctions/prison/PrisonViewMessages.h"
#include "game/cityfunctions/prison/views/PrisonParts.h"
#include "game/guild/GuildMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/profile/ProfileMessages.h"
#include "game/lord/views/FashionCell.h"
#include "game/mail/SendMailMessages.h"
#include "game/update/MissingPackage.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/screens/Mediator.h"

namespace {

/// Nothing for a piece that the server doesn't tell.
std::optional<int> pieceOf(const std::string& id) {
    // The id "12" gives 12; one that isn't a whole number gives nothing, and the figure goes
    // without that piece.
    const auto number = text::toWhole(id);
    return number ? std::optional(int(*number)) : std::nullopt;
}

}  // namespace

/// A prisoner, and what the player can do with him. It closes when he is gone.
class PrisonDetailView : public UiScreen<SHOW_PERSION_DETAIL_VIEW> {
public:
    void refershUI() override {
        // Looked up at each refresh, because a new list from the server replaces all the records.
        const PrisonCellDataStrcut* prisoner = findPrisoner();
        if (!prisoner) return _GSN(REMOVE_PERSION_DETAIL_VIEW{});
        showPhase(*page_, "loadingNode", *prisoner);
        page_->part<Label>("labelLevel").setText(Finished{_T("Lv_tips").text + std::to_string(prisoner->lv)});
        page_->part<Label>("labelName").setText(Finished{prisoner->name});
        // A ransom of 500 is shown as the number; 0 or less shows a fixed text instead.
        page_->part<Label>("ransomNode.labelValue")
            .setText(prisoner->ransom > 0 ? Finished{text::of(prisoner->ransom)} : _T("mail_function_348"));
        // Without an altar the hint changes, but the buttons below depend on the prisoner's state
        // alone.
        page_->part<Label>("hint").setText(gCityMgr->buildings.hasBuilding(building::altar)
                                               ? "prison_execution_hint"
                                               : "prison_execution_altar");
        // The two buttons exclude each other: one is for a prisoner who may be executed, the other
        // for one whose wait isn't over. In other states both are hidden.
        page_->part("btnExcute").setVisible(prisoner->state == JailState::JAIL_STATE_KILL);
        page_->part("btnExcuteNow").setVisible(prisoner->state == JailState::JAIL_STATE_KILL_WAIT);
    }

private:
    const PrisonCellDataStrcut* findPrisoner() const {
        return _GPHC<HPrisonCommand>()->findPrisoner(options().uid);
    }

    void build() override {
        const PrisonCellDataStrcut* prisoner = findPrisoner();
        // The prisoner may be gone before the view is built. Then no page is made, since
        // everything below needs his record.
        if (!prisoner) return removeUI();
        page_ = &add(Layout::load("prisonDetailViewNode.layout"));
        page_->part<FrameLayout>("frame").title().setText(prisonTitle());
        page_->part("figure").make<FashionCell>(FashionOptions{.dressClothes = pieceOf(prisoner->fashionId),
                                                               .dressSword = pieceOf(prisoner->weaponId),
                                                               .dressWing = pieceOf(prisoner->wingId)});
        bindButtons(prisoner->uid, prisoner->name);
        // The view fills itself from the stored list at once, without a request to the server.
        refershUI();
    }

    // The handlers keep copies of the uid and the name, because the record they come from is
    // replaced with the next list.
    void bindButtons(const std::string& uid, const std::string& name) {
        const auto execute = [uid] { _GPHP<HPrisonProxy>()->requestPrisonExecuted(uid); };
        onPrisonButton(*page_, "btnClose", [] { _GSN(REMOVE_PERSION_DETAIL_VIEW{}); });
        onPrisonButton(*page_, "btnExcute", execute);
        // Here execution is the callback of the item dialog, so this click sends no request by
        // itself. The other button runs the same function directly.
        onPrisonButton(*page_, "btnExcuteNow", [execute] {
            _GSN(SHOW_GUILD_ITEM_USE_VIEW{.item = "FLASH_KILL", .callback = execute});
        });
        onPrisonButton(*page_, "btnWriteMail", [uid, name] {
            _GSN(SHOW_SENDMAILVIEW{.type = W_E_Type::Personal, .uid = uid, .name = name});
        });
        onPrisonButton(*page_, "btnUserInfo", [uid] {
            if (!openPackageDownload()) gLordMgr->openView(CheckLord{uid});
        });
        onPrisonButton(*page_, "btnRelease", [uid] { _GPHP<HPrisonProxy>()->requestPrisonReleaseLord(uid); });
        onPrisonButton(*page_, "btnSetRansom", [this] {
            // The record is fetched at the click, so the dialog starts from the latest ransom and
            // not from the one at the time of building. Nothing opens if the prisoner is gone by
            // then.
            if (const PrisonCellDataStrcut* prisoner = findPrisoner())
                _GSN(SHOW_PERSION_SET_RANSOM_VIEW{*prisoner});
        });
    }

    Layout* page_ = nullptr;
};

// The mediator ties the view to its messages: one removes it, the other, sent after each new list,
// refreshes it.
static const ScreenRow<Mediator<PrisonDetailView, REMOVE_PERSION_DETAIL_VIEW, SC_PERSION_VIEW_DATA>> row{
    ScreenTable::City, 14, {"u5"}};
