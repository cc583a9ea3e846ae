/*
 * Lets the player type a name for the lord and sends it to gLordMgr, as a name or as a nickname. A
 * row of rules, picked by the kind of naming, supplies the hint, the field with the present value,
 * and the limit. createContent() must run before the other methods, since it sets the `field_` and
 * `remaining_` that they use. A confirmed text is trimmed and checked, then the button rests until
 * the answer comes; "success" closes the dialog, anything else leaves it open for another try.
 */
#include "game/lord/views/LordCreateName.h"

#include "base/Undo.h"
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "engine/layout/Layout.h"
#include "game/lord/UserLordMgr.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVTextInput.h"

namespace {

const ViewRow<LordCreateName> row{"app.lord.view.LordCreateName", LordNaming{}};

struct NameRules {
    const char* title;
    const char* rule;
    const char* field;  ///< of the lord's record
    std::size_t mostBytes;
};
constexpr NameRules lordName{"lord_information_2", "clan_function_81", "name", 12};
constexpr NameRules nickName{"lord_information_7", "lord_information_8", "nickName", 10};

const NameRules& rulesOf(const LordNaming& naming) {
    return naming.kind == NameKind::lordName ? lordName : nickName;
}

}  // namespace

LordCreateName::LordCreateName(LordNaming naming)
    : QVMsgBox({.titleName = naming.guideId.empty() ? rulesOf(naming).title : "lord_first_name"}),
      naming_(std::move(naming)) {
    options_.closesOutside = false;
}

void LordCreateName::createContent() {
    QVMsgBox::createContent();
    // The tutorial asks only once, and another name costs an item.
    closeButton().setVisible(naming_.guideId.empty());
    const NameRules& rules = rulesOf(naming_);
    auto& page = panel().add(Layout::load("lordNaming.layout"));
    page.part<Label>("rule").setText(rules.rule);
    remaining_ = &page.part<Label>("remaining");

    Node& place = page.part("inputPlace");
    // The present name is only a placeholder, so a player who confirms without typing gets the
    // message for an empty name.
    field_ = &place.add(createTextInput({.size = place.size(),
                                         .image = "new_scale9_edit_box_bg_1.png",
                                         .placeholder = Finished{lordInfo()[rules.field].text()},
                                         .color = QVColor::ricewhite,
                                         .limit = rules.mostBytes}));
    field_->setName("input");
    field_->setAnchor(anchor::leftBottom);
    field_->changed.connect(scope(), [this] { showRemaining(); });
    showRemaining();
}

// Counts the bytes as typed, blanks at the ends included: 4 bytes of a nickname leave 10 - 4 = 6.
void LordCreateName::showRemaining() {
    remaining_->setText(_T("clan_function_78", int(rulesOf(naming_).mostBytes) - int(field_->text().size())));
}

void LordCreateName::onBtnClicked(int) {
    const std::string name = text::trimmed(field_->text());
    if (name.empty()) return showMsg("RoleName_tips3", SceneMgr::GUIDE_LEVEL_2);
    if (const std::size_t most = rulesOf(naming_).mostBytes; name.size() > most) {
        showMsg("RoleName_tips1", SceneMgr::GUIDE_LEVEL_2);
        // The shortened text goes back into the field for the player to confirm; nothing is sent
        // yet.
        field_->setText(text::cut(name, most));
        return showRemaining();
    }

    gEvent->dispatchTaskEvent(PreChangeName{});
    getButtons().front()->setIsEnabled(false);
    // The callback keeps a copy of `rest`, so that the button rests beyond the end of this method,
    // until the answer is done with. After a refusal the dialog is still open and needs it.
    const Undo rest(scope(), [this] { getButtons().front()->setIsEnabled(true); });
    const auto answered = [this, rest](const std::string& msg) { onCreateNameCallback(msg); };
    if (naming_.kind == NameKind::lordName)
        gLordMgr->names.changeName(name, naming_.guideId, scope(), answered);
    else
        gLordMgr->names.changeNickName(name, scope(), answered);
}

void LordCreateName::onCreateNameCallback(const std::string& msg) {
    if (msg != "success") return;  // the manager has shown why
    showMsg("RoleName_tips6", SceneMgr::LOADING_LEVEL);
    createNameFinished();
    onClose();
}
