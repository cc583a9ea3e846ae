/*
 * Draws a talent into its layout, both as a cell of the tree and in other views that have the same
 * layout. The cell draws once, when it is made, so a changed level needs a new cell. The shorter
 * showTalent() looks up the lord's level and lock state and passes them to the longer one.
 */
#include "game/lord/talent/views/LordTalentCell.h"

#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "game/lord/talent/LordTalentMgr.h"
#include "game/lord/talent/TalentMessages.h"
#include "game/lord/talent/TalentTable.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>

LordTalentCell::LordTalentCell(const std::string& id) {
    const Layout& node = add(Layout::load("lordGeniusNode.layout"));
    setSize(node.size());
    setName(id);
    showTalent(node, id);
    // Copies the id, as the handler outlives the constructor's argument.
    onTap([id] {
        _GSN(SHOW_LEVELUPTALENTVIEW{id});
        _GSN(PLAY_DEFAULT_MUSIC{});
    });
    setSwallows(false);
}

void showTalent(const Layout& node, const std::string& id, int lv, bool isOpen) {
    constexpr float widestName = 170;
    const TalentRow& row = talents::getConfigByIdLv(id, lv);
    // The id must be in the table. A top of at least 1 keeps the bar's division below from
    // dividing by zero.
    const int top = std::max(1, talents::getConfigById(id)->maxLv);
    engine().pictures().loadSheet("genius_icon.plist");
    node.part<Sprite>("genius_icon").setPicture(row.pic_key + ".png");
    auto& name = node.part<Label>("genius_name");
    name.setText(_T(row.name_key));
    name.shrinkTo(widestName);
    // Level 2 of 5 scales the bar to 0.4 of its width; without the casts the integer division
    // would give 0.
    node.part("progress_bar").setScale({float(lv) / float(top), 1});
    node.part<Label>("numLabel").setText(Finished{text::of(lv, "/", top)});
    for (const char* part : {"icon_mask", "lock"}) node.part(part).setVisible(!isOpen);
}

void showTalent(const Layout& node, const std::string& id) {
    const int lv = LordTalentMgr::getTalentLvById(id);
    showTalent(node, id, lv, LordTalentMgr::checkCanUnlock(id, lv));
}
