/*
 * Builds two pieces of the watchtower's screens from layouts: the column about the tower and the
 * row for one march. The caller owns the returned node and adds it to its page. What the buttons
 * need is copied into their callbacks, since the arguments may be gone when the click comes.
 */
#include "game/cityfunctions/watchtower/views/TowerParts.h"

#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Bar.h"
#include "game/city/BuildingMessages.h"
#include "game/city/CityMgr.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/screens/Widgets.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/QVButton.h"

std::unique_ptr<Node> newTowerColumn(const BuildingColumn& tower, const Finished& caption,
                                     const Words& about) {
    auto page = Layout::load("towerColumn.layout");
    // If importClass() gives null, the place stays empty, and the texts and the button are set all
    // the same.
    if (auto column = importClass(tower)) page->part("column").add(std::move(column));
    page->part<Label>("caption").setText(caption);
    page->part<Label>("about").setText(about);
    page->part<QVButton>("Button_1").onClicked([id = tower.build_id, lv = tower.lv] {
        gCityMgr->openView(BuildLvUpDesc{id, lv});
        _GSN(PLAY_DEFAULT_MUSIC{});
    });
    return page;
}

std::unique_ptr<Node> newWarningRow(const MarchWarning& warning) {
    auto row = Layout::load("obserScrollItem.layout");
    row->part<Sprite>("icon").setPicture(warning.icon);
    row->part<Label>("title").setText(warning.title);
    auto& button = row->part<QVButton>("Button");
    button.setText(warning.look);
    button.onClicked([look = warning.onLook] {
        _GSN(PLAY_DEFAULT_MUSIC{});
        look();
    });
    // Without a known arrival the timer is hidden and the row is finished here, so no countdown
    // starts and warning.arrived isn't used.
    row->part("timer").setVisible(warning.arrival > 0);
    if (warning.arrival <= 0) return row;
    row->part<Label>("time_desc").setText(warning.arrivesIn);
    countDownTo(row->part<Label>("time"), warning.arrival,
                {.start = warning.start, .bar = row->part<Bar>("bar"), .ended = warning.arrived});
    return row;
}
