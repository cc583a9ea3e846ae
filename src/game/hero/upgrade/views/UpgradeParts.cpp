/*
 * Fills pieces of the hero dialogs from hero data: the pair of icons, the stars, the rows of
 * rising values and the experience header. These are free functions without state of their own;
 * they add to nodes of the caller or return a new row for it to place. Callers that depend on the
 * bag hand their drawing function to followBag, which ties it to the owner's scope.
 */
#include "game/hero/upgrade/views/UpgradeParts.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "game/hero/HeroAttributes.h"
#include "game/hero/upgrade/views/UseExpHeader.h"
#include "game/items/UserItemMgr.h"
#include "ui/widgets/ExpBar.h"

namespace heroView {

// Both icons use the same portrait, and just the military rank differs between them.
void showIconPair(Layout& page, const std::string& id, int rankBefore, int rankAfter) {
    for (const auto& [place, rank] : {std::pair{"iconBefore", rankBefore}, {"iconAfter", rankAfter}})
        page.part(place)
            .add(createCommonIcon({.icon = hero::portrait(id), .hero = {{.military_lv = rank}}}))
            .setAnchor(anchor::centre);
}

// The row is centred on the origin: three stars of width 40 land at -40, 0 and 40. A count of zero
// leaves the place empty, and a larger one is cut to HERO_MAX_STAR.
void showStars(Node& place, const char* image, int count) {
    place.removeChildren();
    count = std::min(count, hero::HERO_MAX_STAR);
    for (int i = 0; i < count; ++i) {
        auto& star = place.make<Sprite>(image);
        star.setPosition({star.size().width * (float(i) - float(count - 1) / 2), 0});
    }
}

// The row is named after the attribute's id, so a list can hold several that are told apart by
// name.
std::unique_ptr<Node> createRiseRow(const HeroAttribute& before, double after, const char* arrow) {
    auto row = Layout::load("heroRiseRow.layout");
    row->setName("row_" + before.id);
    row->part<Label>("name").setText(Finished{before.name + ": "});
    row->part<Label>("before").setText(Finished{text::ofNumber(before.value)});
    row->part<LayoutBox>("now").layOut();
    row->part<Sprite>("arrow").setPicture(arrow);
    row->part<Label>("after").setText(Finished{text::ofNumber(after)});
    return row;
}

UseExpHeader& addExpHeader(Node& place, const HeroRecord& hero) {
    const CommonIconOptions portrait{.icon = hero::portrait(hero.id),
                                     .hero = {{.lv = hero.lv, .military_lv = hero.military_lv}}};
    auto& header = place.make<UseExpHeader>(portrait, _T("hero_name_" + hero.id), hero.lv);
    const auto [exp, span] = hero::getLvExpRate(hero);
    showLevelExp(header.bar(), exp, span);
    return header;
}

// Subscribes first and then draws once, so the caller needs no first call of its own.
void followBag(const Scope& owner, const std::function<void()>& show) {
    UserItemMgr::followAll(owner, show);
    show();
}

}  // namespace heroView
