/*
 * Fills the named places of a layout with widgets and connects them to the lord's data. The
 * constructor does this once; afterwards the names, the rename dot and the rating change through
 * listeners tied to this node's scope, while the kingdom title and the march sign keep what was
 * read at the start. `closeScreen` is handed on to the worn equipment and the shortcuts.
 */
#include "game/lord/views/LordFigurePanel.h"

#include "engine/layout/Layout.h"
#include "engine/text/Label.h"
#include "game/army/ArmyMessages.h"
#include "game/lord/HLordCommand.h"
#include "game/lord/LordViewMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/views/FashionCell.h"
#include "game/lord/views/KingdomTitleIcon.h"
#include "game/lord/views/LordExpBar.h"
#include "game/lord/views/LordLabels.h"
#include "game/lord/views/LordShortcuts.h"
#include "game/lord/views/WornEquipGrid.h"
#include "game/redtips/RedTips.h"
#include "game/redtips/views/RedTipWidgets.h"
#include "game/world/kingdom/HKingCommand.h"
#include "net/ProxyManager.h"
#include "ui/widgets/QVAtlasNum.h"

LordFigurePanel::LordFigurePanel(const std::function<void()>& closeScreen)
    : page_(add(Layout::load("lordFigurePanel.layout"))) {
    page_.part("figure").make<FashionCell>(FashionCell::ofPlayer());
    bindNames();
    bindCorner();
    page_.part("worn").make<WornEquipGrid>(closeScreen);
    bindSword();
    page_.part("shortcuts").add(createLoadChooseIcon(closeScreen));
    page_.add(createLordExpBar());
}

void LordFigurePanel::bindNames() {
    // `show` runs once now and again for UPDATE_LORD_NAME; the listener keeps its own copy, as
    // this local ends with the method.
    const auto show = [this] {
        page_.part<Label>("lordName").setText(lordNameLine());
        page_.part<Label>("nickName").setText(Finished{_GPHC<HLordCommand>()->getLordNickName()});
    };
    show();
    gNotificationCenter->addEventListener<UPDATE_LORD_NAME>(scope(), [show](const auto&) { show(); });
    // Zero means no title, and then the place stays empty.
    if (const int title = _GPHC<HKingCommand>()->getSelfTitleId())
        page_.part("kingdomTitle").make<KingdomTitleIcon>(title);
}

void LordFigurePanel::bindCorner() {
    page_.part("renameCard").onTap([] { _GSN(SHOW_CHANGENAMEVIEW{}); });
    auto& dot = page_.part("renameDotPlace").make<RedTipPoint>();
    dot.setName("renameDot");
    // The dot waits hidden for the first REDTIP_LORD_IN_MAIN_UI_VIEW; the count isn't read before
    // that.
    dot.setVisible(false);
    gNotificationCenter->addEventListener<REDTIP_LORD_IN_MAIN_UI_VIEW>(
        scope(), [&dot](const auto&) { dot.setVisible(gRedTips->lord.needChangeName.get() > 0); });

    Node& march = page_.part("march");
    march.setVisible(_GPHC<HLordCommand>()->getLordState() == LordState::LORD_STATE_MARCH);
    march.onTap([] { _GSN(SHOW_LEGIONINFOVIEW{}); });
}

void LordFigurePanel::bindSword() {
    QVAtlasNum& number = addSwordNum(page_.part("sword"), 0);
    // The number belongs to this panel's page, so the listeners below, tied to the same panel, can
    // hold it by reference.
    const auto changeSword = [&number] { number.setNum(double(gLordMgr->getLordSword()), true); };
    changeSword();
    gLordMgr->experience.callBackLordLvUpByItem.connect(scope(),
                                                        [changeSword](const auto&) { changeSword(); });
    gLordMgr->equipment.update_lord_left_equip_item.connect(scope(), changeSword);
}
