/*
 * Fills the cell of one suit part. An active part shows its star and what that star added. Any
 * other part shows a preview of the next star in gray, a button to raise it and the items this
 * costs. The cell follows the bag, so the amounts and the button react to new items, but the stars
 * are read just once, in the constructor.
 */
#include "game/lord/suit/views/SuitInfoCell.h"

#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "game/items/ItemAccessMessages.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/suit/HSuitCommand.h"
#include "game/lord/suit/SuitMgr.h"
#include "game/lord/suit/views/SuitLabels.h"
#include "net/ProxyManager.h"
#include "ui/icons/QVIcons.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

void showOwned(const Layout& need, int needed) {
    // The node's name serves as the item id, so createNeed must set it before calling this.
    const double owned = gItemMgr->getItemById(need.name());
    auto& count = need.part<Label>("owned");
    count.setText(Finished{text::of(owned)});
    // Exactly enough is not red: owning 5 of 5 passes, 4 of 5 doesn't, which agrees with the check
    // in SuitMgr::checkPartCanActive.
    count.setColor(owned < needed ? QVColor::red : QVColor::ricewhite);
    // The number may have changed its width, so the box is arranged again after the text is set.
    need.part<LayoutBox>("count").layOut();
}

/// An item of the price, with how many the player has. A tap tells where there are more.
std::unique_ptr<Layout> createNeed(const std::string& part, const std::string& item, int needed) {
    auto need = Layout::load("suitNeed.layout");
    need->setName(item);
    need->part("place")
        .add(createIcon({.id = item}))
        .onClicked([part, item] {
            gItemMgr->openView(
                ItemAccess{.item = item, .asker = part, .typeId = ACCESS_WAY::lordMountStreng});
        })
        .align(anchor::centre, {});
    need->part<Label>("needed").setText(Finished{text::of("/", needed)});
    showOwned(*need, needed);
    return need;
}

}  // namespace

SuitInfoCell::SuitInfoCell(const SuitPartRow& part) {
    const Layout& page = add(Layout::load("suit_info_cell.layout"));
    setSize(page.size());
    setName(part.id);
    const int star = SuitMgr::getPartStarById(part.id);
    const bool isActive = SuitMgr::checkPartActive(part.id);
    page.part<Label>("name").setText(withStar(part.part_name, star));
    page.part<Sprite>("suit_icon").setPicture(text::of("suit_part_", part.icon, ".png"));
    showStars(page, star);
    page.part("activeLabel").setVisible(isActive);
    for (const char* name : {"btn", "condition"}) page.part(name).setVisible(!isActive);

    // With part and suit both at star 2, the gains shown are those of star 3. Once the part is at
    // star 3 and active, the same gains stay, now as its own.
    const auto gains = suitPart::getEffectByIdStar(part.id, isActive ? star : star + 1);
    // There is room for two lines, attr1 and attr2. Unused ones are hidden, and further gains
    // aren't shown.
    for (std::size_t i = 0; i < 2; ++i) {
        auto& line = page.part<Label>(text::of("attr", i + 1));
        line.setVisible(i < gains.size());
        if (i >= gains.size()) continue;
        const SuitEffect& gain = gains[i];
        line.setText(Finished{
            text::of(_T(text::of("buff_name_", gain.target_f, "_", gain.name)), " ", bonusText(gain))});
        if (!isActive) line.setColor(QVColor::gray);
    }
    // The button and the condition are hidden by now, and an active part has no price to show
    // until its suit follows.
    if (isActive) return;

    auto& button = page.part<QVButton>("btn");
    // The click only sends the request. The cell keeps its state until the server's record has
    // come back and the view is refreshed.
    button.onClicked([id = part.id] {
        _GPHP<HSuitProxy>()->requestActivePart(id);
        _GSN(PLAY_LVUP_MUSIC{});
    });
    button.setIsEnabled(SuitMgr::checkPartCanActive(part.id));
    const SuitPartStarRow* price = suitPart::getPriceByIdStar(part.id, star + 1);
    // Past the last star there is no price. The button is already disabled then, since
    // checkPartCanActive finds none either.
    if (!price) return;
    constexpr float first = 145, pitch = 85, height = 52;
    // Sorts a copy by item id, which gives a fixed order and leaves the table untouched.
    auto needs = price->need_item;
    std::ranges::sort(needs);
    for (std::size_t i = 0; i < needs.size(); ++i) {
        const auto& [item, needed] = needs[i];
        Layout& need = add(createNeed(part.id, item, needed));
        // The items stand side by side at 145, 230, 315 and so on from the centre.
        need.align(anchor::centre, {first + pitch * float(i), height});
        // A stage to which the item leads can be swept while the suit lies beneath it.
        UserItemMgr::follow(scope(), item, [&need, &button, needed = needed, id = part.id] {
            showOwned(need, needed);
            // Asks for the whole price again, because enough of this one item doesn't mean enough
            // of the others.
            button.setIsEnabled(SuitMgr::checkPartCanActive(id));
        });
    }
}
