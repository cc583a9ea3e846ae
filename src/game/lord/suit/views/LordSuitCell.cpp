/*
 * Fills one cell of the suit list from the table row and the lord's record: name with star,
 * description, picture and progress. Everything but the bound red dot is read once in the
 * constructor, so the list makes new cells to show new stars.
 */
#include "game/lord/suit/views/LordSuitCell.h"

#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "game/lord/suit/SuitMessages.h"
#include "game/lord/suit/SuitMgr.h"
#include "game/lord/suit/views/SuitLabels.h"
#include "game/redtips/RedTips.h"
#include "game/redtips/views/RedTipWidgets.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>

LordSuitCell::LordSuitCell(const std::string& suit) {
    const Layout& page = add(Layout::load("lord_suit_cell.layout"));
    setSize(page.size());
    setName(suit);
    const SuitRow& row = lordSuits[suit];
    page.part<Label>("nameLabel").setText(withStar(row.item_name, SuitMgr::getSuitStarById(suit)));
    page.part<Label>("descLabel").setText(Words::key(row.item_desc));
    page.part<Sprite>("pic_suit").setPicture(text::of("pic_", row.icon, ".png"));

    const int active = SuitMgr::getPartNumBySuitId(suit), all = suitPart::getPartNumBySuitId(suit);
    page.part<Label>("numLabel").setText(Finished{text::of(_TC("word_activation"), outOf(active, all))});
    // With 3 of 6 parts active the share is 0.5. The maximum with 1 avoids a division by zero for
    // a suit without parts.
    const float share = float(active) / float(std::max(all, 1));
    Node &bar = page.part("bar"), &light = page.part("light");
    bar.setScale({share, 1});
    // The light sits at the tip of the filled bar: a bar at 100 with width 200 and share 0.5 puts
    // it at 200.
    light.setPosition({bar.position().x + bar.size().width * share, light.position().y});
    page.part("dot").make<RedTipPoint>().bind(gRedTips->lord.suits.at(suit));

    Node& button = page.part("suitBtn");
    // The id and the name are copied, because the parameter is gone by the time of a tap.
    button.onTap([suit, name = row.item_name] {
        _GSN(SHOW_SUIT_INFO_VIEW{suit, name});
        _GSN(PLAY_DEFAULT_MUSIC{});
    });
    // Leaves the touch to the scrolling row as well, so that a drag can start on a cell.
    button.setSwallows(false);
}
