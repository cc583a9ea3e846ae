/*
 * Builds the pieces of a prison screen: the title with the building's level, buttons that click
 * after their action, and the countdown for one prisoner. The helpers keep no state of their own;
 * they read the city and the server's clock when they are called.
 */
#include "game/cityfunctions/prison/views/PrisonParts.h"

#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/Bar.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "game/cityfunctions/prison/HPrisonCommand.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

Finished prisonTitle() {
    const Building* prison = gCityMgr->buildings.getBuildingByBuildId(building::prison);
    // Without a prison in the city the title shows level 0, so the caller needs no check.
    return _T("castle_tips14", _T("build_name_B25").text, prison ? prison->build_lv() : 0);
}

void onPrisonButton(const Layout& page, const char* button, std::function<void()> action) {
    page.part<QVButton>(button).onClicked([action = std::move(action)] {
        action();
        _GSN(PLAY_DEFAULT_MUSIC{});
    });
}

void showPhase(const Layout& page, const std::string& part, const PrisonCellDataStrcut& prisoner) {
    // The part is hidden once the end is no longer ahead of the server's time, but the countdown
    // below is set up in either case.
    page.part(part).setVisible(prisoner.endTime > getServerTime());
    auto& label = page.part<Label>(part + ".labelDes");
    // The text keys start at 1: state 0 is raised to 1 and takes prison_state_1, while state 3
    // takes prison_state_3.
    const int state = std::max(int(prisoner.state), 1);
    countDownTo(label, prisoner.endTime,
                {.caption = _T(text::of("prison_state_", state)).text,
                 .start = prisoner.startTime,
                 .bar = page.part<Bar>(part + ".LoadingBar"),
                 .ended = {label.scope(), [] { _GPHC<HPrisonCommand>()->askAfterEnd(); }}});
}
