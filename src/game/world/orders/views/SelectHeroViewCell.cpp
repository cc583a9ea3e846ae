/*
 * Draws one hero as a cell with portrait, type, rank, quality, level and stars, and keeps whether
 * he is selected. The constructor fills the layout once from the hero's record; afterwards only
 * setState() changes what is shown. A tap flips the state first and then calls the owner, who may
 * set it back.
 */
#include "game/world/orders/views/SelectHeroViewCell.h"

#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "game/hero/HHerosCommand.h"
#include "game/hero/HeroTable.h"
#include "game/hero/MilitaryTables.h"
#include "game/hero/views/HeroViewTools.h"
#include "net/ProxyManager.h"
#include "ui/icons/MilitaryRank.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

namespace {

/// A hero who isn't in the list has level 1 and no star.
HeroDataStruct recordOf(const std::string& id) {
    const auto& all = _GPHC<HHerosCommand>()->allHeros();
    const auto found = all.find(id);
    if (found != all.end()) return found->second;
    HeroDataStruct none;
    none.star = 0;
    return none;
}

/// "heroBrowse_item_attack_small.png"
std::string smallTypeImage(const std::string& id) {
    // Cuts at the last dot: "heroBrowse_item_attack.png" keeps its first 22 characters and gets
    // "_small.png". Without a dot the whole name is kept.
    const std::string image = hero::getTypeImage(id);
    return image.substr(0, image.rfind('.')) + "_small.png";
}

}  // namespace

SelectHeroViewCell::SelectHeroViewCell(std::string hero, bool selected, Kind kind,
                                       std::function<void(SelectHeroViewCell&)> tapped, March_Type march)
    : hero_(std::move(hero)), kind_(kind), page_(add(Layout::load("selectHeroCellNode.layout"))) {
    setName("hero_" + hero_);
    Node& bg = page_.part("bg");
    setSize(bg.size());

    const HeroDataStruct record = recordOf(hero_);
    page_.part<Sprite>("portrait").setPicture(hero::portrait(hero_));
    page_.part<Sprite>("icon1").setPicture(smallTypeImage(hero_));
    page_.part("marching").setVisible(kind == Kind::Marching);
    showRank(record.military_lv, march);
    heroView::showQuality(page_.part<Label>("iconLable1"), record.quality);
    page_.part<Label>("lvLable").setText(Finished{text::of(_T("Lv_tips"), record.lv)});
    showStars(record.star);
    setState(selected);

    // The list below hears the touch, too.
    bg.setSwallows(false);
    bg.onTap([this, tapped = std::move(tapped)] {
        // Flips before the call, because the owner reads getState() to learn what the tap meant.
        // For a marching hero nothing flips, yet the owner is still called and can say why.
        setState(!selected_);
        if (tapped) tapped(*this);
        _GSN(PLAY_DEFAULT_MUSIC{});
    });
}

void SelectHeroViewCell::showRank(int rank, March_Type march) {
    page_.part<Sprite>("icon2").setPicture(text::of("RK", rank, ".png"));
    page_.part<Label>("iconLable2")
        .setText(Finished{text::of("+", hero_military::getConfigById_LV(hero_, rank).army_limit)});
    for (const char* part : {"icon2", "iconLable2"})
        page_.part(part).setVisible(march != March_Type::MARCH_TP_NPC);
    // Without a look for this rank, the frame and the badge stay as the layout has them.
    const auto look = militaryLookOf(rank);
    if (!look) return;
    page_.part<Sprite>("Image_1").setPicture(look->frame);
    for (const char* part : {"quality_lv_bg", "quality_lv"})
        page_.part(part).setVisible(!look->badge.empty());
    // Both badge parts are hidden by now, so they need no pictures.
    if (look->badge.empty()) return;
    page_.part<Sprite>("quality_lv_bg").setPicture(look->badge);
    page_.part<Sprite>("quality_lv").setPicture(look->number);
}

/// In the middle of the frame's lower edge.
void SelectHeroViewCell::showStars(int count) {
    constexpr float pitch = 14.4f;
    Node& row = page_.part("stars");
    for (int i = 0; i < count; ++i) {
        auto& star = row.make<Sprite>("star_small_light.png");
        star.setScale(0.8f);
        // Centres the row on 0: 3 stars stand at -14.4, 0 and 14.4, and 2 stars at -7.2 and 7.2. A
        // count of 0 makes none.
        star.setPosition({pitch * (float(i) - float(count - 1) / 2), 0});
    }
}

void SelectHeroViewCell::setState(bool selected) {
    page_.part("isSelected").setVisible(selected && kind_ == Kind::AtHome);
    // For a marching hero selected_ keeps its initial false, so getState() can't report him as
    // chosen, whatever the constructor was given.
    if (kind_ == Kind::AtHome) selected_ = selected;
}
