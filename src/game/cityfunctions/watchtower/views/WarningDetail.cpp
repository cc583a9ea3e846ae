/*
 * Builds the page about one march, and picks the icon for a kind of march. newWarningDetail()
 * loads the layout and lets helpers fill in header, place, arrival and troops. Much of the data is
 * optional, so what the tower doesn't know becomes a "?", a default or an empty place. Apart from
 * its countdown the page stays as built, and onBack lets the caller take it away.
 */
#include "game/cityfunctions/watchtower/views/WarningDetail.h"

#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/RichText.h"
#include "engine/widgets/Bar.h"
#include "engine/widgets/ListView.h"
#include "game/chat/ChatMessages.h"
#include "game/cityfunctions/views/TroopRows.h"
#include "game/cityfunctions/watchtower/RevealedTroops.h"
#include "game/world/HWorldCommand.h"
#include "game/world/WorldMessages.h"
#include "game/world/map/MapFocus.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/QVButton.h"

namespace {

using enum ObservationTower_Type;
using Offensive = ObservationTowerDataStruct::Offensive;

constexpr int usualTarget = 3;  ///< the kind of cell for a warning that names none

bool isHostile(ObservationTower_Type type) { return type == Investigation || type == BeAttacked; }

// Hostile marches get a text that names the kind of cell and the place; the others get one by
// their type alone. The place needs all three values: 5, 120 and 88 give " K:5 X:120 Y:88", and if
// one is missing it is left empty.
Finished headerOf(const ObservationTowerDataStruct& warning) {
    const Offensive& march = warning.info;
    const int type = int(warning.type);
    if (!isHostile(warning.type)) return _T(text::of("information_desc_", type));
    const std::string place = march.c_k && march.c_x && march.c_y
                                  ? text::of(" K:", *march.c_k, " X:", *march.c_x, " Y:", *march.c_y)
                                  : "";
    // Without a terrainType the cell's name comes from "public_tile_name_3".
    return _T(text::of("watchtower_tips_", type),
              _T(text::of("public_tile_name_", march.terrainType.value_or(usualTarget))), place);
}

/// Leads to where the march comes from, once the tower reveals it.
void addPlace(Node& node, const Offensive& march) {
    // A 0 in either coordinate counts as not revealed, like a missing c_k, and no link is made.
    // These are x and y, not the c_x and c_y of the header.
    if (!march.c_k || march.x == 0 || march.y == 0) return;
    // The place is captured by value, because the click comes long after the reference to the
    // march has ended.
    const auto go = [place = MeshId{march.x, march.y}](const std::string&) {
        meshIdGoto({_GPHC<HWorldCommand>()->getKingdom(), place});
        _GSN(REMOVE_CHATBOX_VIEW{});
        _GSN(REMOVE_CHATCHOOSEBOX_VIEW{});
    };
    auto& link = node.make<RichText>(RichTextOptions{.size = 18, .color = QVColor::green, .onLink = go});
    link.setRuns({{.text = text::of("K:", *march.c_k, " X:", march.x, " Y:", march.y), .link = "sender"}});
    link.align(anchor::right, {});
}

void showArrival(const Layout& page, const ObservationTowerDataStruct& warning) {
    // An arrival of 0 or less means that it isn't known: the timer gives way to a "?". Unlike a
    // row of the list, this countdown gets no handler for its end.
    const double arrival = warning.info.arriveTime;
    page.part("timer").setVisible(arrival > 0);
    page.part<Label>("noArrival").setText(Finished{arrival > 0 ? "" : "?"});
    if (arrival > 0)
        countDownTo(page.part<Label>("time"), arrival, {.start = warning.time, .bar = page.part<Bar>("bar")});
}

void addTroops(ListView& list, const Offensive& march) {
    // The choice between exact, estimated and missing numbers is made in here, so the totals may
    // read "?" and the count of a kind may be empty.
    const RevealedTroops troops(march);
    addTroopHeader(list, "Watchtower_39", _T("Watchtower_43", troops.total));
    for (const auto& [name, count] : troops.kinds) addTroopLine(list, Words::key(name), {count});
    addTroopHeader(list, "Watchtower_44", _T("Watchtower_45", troops.heroes));
    std::vector<HeroIconData> icons;
    // The star depends on the level: a hero with star 3 but no lv gets -1 for both.
    for (const auto& [id, hero] : march.hero)
        icons.push_back({.id = id, .lv = hero.lv.value_or(-1), .star = hero.lv ? hero.star : -1});
    addHeroRows(list, icons);
}

}  // namespace

// Type 1 takes the first icon and type 6 the last, so the type must lie from 1 to 6.
// HObservationTowerCommand drops unknown kinds before the views read its list.
std::string warningIcon(ObservationTower_Type type) {
    constexpr const char* icons[] = {"emermy_sorps.png", "emermy_attack.png",   "guild_assemble.png",
                                     "guild_help.png",   "guild_transport.png", "station.png"};
    return icons[int(type) - 1];
}

std::unique_ptr<Node> newWarningDetail(const ObservationTowerDataStruct& warning,
                                       std::function<void()> onBack) {
    const Offensive& march = warning.info;
    auto page = Layout::load("towerDetail.layout");
    page->part<Label>("header").setText(headerOf(warning));
    page->part<Sprite>("icon").setPicture(warningIcon(warning.type));
    page->part<Label>("kind").setText(Words::key(text::of("information_name_", int(warning.type))));
    // At 0 or less the label keeps what the layout gives it.
    if (march.haveLord > 0)
        page->part<Label>("lordLine").setText(march.haveLord == 1 ? "Watchtower_40" : "Watchtower_41");
    page->part("portrait").add(newFramedPortrait(march.img, march.head));
    addPlace(page->part("place"), march);
    page->part<Label>("name").setText(Finished{march.name.empty() ? "?" : march.name});
    page->part<Label>("guild").setText(Finished{march.guildName});
    showArrival(*page, warning);
    // Moved into the handler, which outlives this call.
    page->part<QVButton>("btnBack").onClicked([onBack = std::move(onBack)] {
        _GSN(PLAY_DEFAULT_MUSIC{});
        onBack();
    });
    // For these two kinds the list of troops stays empty, whatever the march carries.
    if (warning.type != Investigation && warning.type != Transport)
        addTroops(page->part<ListView>("troops"), march);
    return page;
}
