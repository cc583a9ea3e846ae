/*
 * Fills the card that shows one map cell: picture, name, lines of text, reward icons and buttons.
 * The constructor loads the layout, picks the screen edge and sets what stays fixed for the place;
 * show() fills in the rest and may be called again whenever the content changes. Picture, lines
 * and icons are rebuilt on each call, while showButtons() keeps the existing widgets if their
 * texts have not changed. pictureOf() and isLowOnScreen() stand outside the class because the
 * screens around the card use them too.
 */
#include "game/world/cells/views/CellCard.h"

#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/Engine.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "game/world/WorldMgr.h"
#include "game/world/kingdom/KingdomRecords.h"
#include "game/world/map/views/objects/CreepsSprite.h"
#include "game/world/map/views/objects/TilePictures.h"
#include "ui/rewards/RewardIcons.h"
#include "ui/screens/Controls.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <string_view>

namespace {

// Holds only for cards without rewards: six lines then fill "lines" with four and "moreLines" with
// two.
constexpr int linesInColumn = 4;

}  // namespace

std::unique_ptr<Node> pictureOf(const MapDataStruct& cell) {
    // Only ever shrinks, and keeps the proportions by taking the smaller ratio: a picture of 292
    // by 108 gets min(1, 0.5, 1) = 0.5 and ends up 146 by 54.
    const auto fitted = [](std::unique_ptr<Node> picture) {
        constexpr Size room{146, 108};
        const Size size = picture->size();
        picture->setScale(std::min({1.0f, room.width / size.width, room.height / size.height}));
        return picture;
    };
    const auto tile = [&](int index) { return fitted(std::make_unique<Sprite>(tilePicture(index))); };
    switch (cell.type) {
        case TerrainType::Camp:
            return tile(getCampImageIndex());
        case TerrainType::Nest:
            return tile(getNestImageIndex());
        case TerrainType::Resource:
            return tile(getResourceImageIndex(cell.info.type));
        case TerrainType::Wonder:
            return fitted(std::make_unique<Sprite>("kingdom_wonder_" + cell.info.type + ".png"));
        // Takes a fixed scale and skips fitted(), so the room of 146 by 108 is not enforced here.
        case TerrainType::Creeps: {
            auto monster = std::make_unique<CreepsSprite>(CreepsType(cell.info.npcType));
            monster->setState(CreepsActionState::stand);
            monster->setScale(0.8f);
            return monster;
        }
        // With no picture, CellCard::show() leaves the picture area empty.
        default:
            return nullptr;
    }
}

// Map rows grow downwards: with the centre at y 100, a cell at y 101 is low and one at y 100 is
// not. Without a known centre the answer is false, which puts the card at the bottom edge.
bool isLowOnScreen(MeshId cell) {
    const auto centre = gWorldMgr->getLastCenterMeshId();
    return centre && cell.y > centre->y;
}

CellCard::CellCard(const MapPlace& place) : place_(place), page_(add(Layout::load("cellCard.layout"))) {
    constexpr float margin = 8;
    setSize(page_.size());
    const Size screen = engine().screen();
    if (isLowOnScreen(place.meshId))
        align(anchor::top, screen.at(anchor::top) - Vec2{0, margin});
    else
        align(anchor::bottom, screen.at(anchor::bottom) + Vec2{0, margin});
    onTouch([](const Touch&) { return TouchAnswer::Claim; });  // only a tap outside closes the card
    page_.part<Label>("place").setText(_T("cell_place", place.meshId.x, place.meshId.y));
    // Holds its own copy of the place, since the constructor's reference may be gone by the time
    // of the click.
    page_.part<QVButton>("btnBookmark").onClicked([place] { _GSN(OPEN_BOOKMARKERVIEW{place}); });
}

// Taken by value because the picture and the buttons are moved out of it.
void CellCard::show(CellCardContent content) {
    page_.part<Label>("name").setText(
        content.name.text().empty() ? WorldMgr::getTilesCommonName(place_.meshId) : content.name);
    page_.part<LayoutBox>("heading").layOut();
    // Emptied first, as show() runs repeatedly and pictures would otherwise pile up.
    Node& ground = page_.part("picture");
    ground.removeChildren();
    if (content.picture)
        ground.add(std::move(content.picture)).align(anchor::centre, ground.size().at(anchor::centre));
    showLines(content.lines, !content.rewards.empty());

    page_.part("rewards").setVisible(!content.rewards.empty());
    Node& icons = page_.part("rewardIcons");
    icons.removeChildren();
    icons.add(createRewardIcons(content.rewards, {.iconSize = 60, .maxWidth = 260}));
    // Looked up on each call, so a bookmark made while the card is open appears with the next
    // show().
    page_.part<QVButton>("btnBookmark").setIsSelected(WorldMgr::checkHaveBookmark(place_).has_value());
    showButtons(std::move(content.buttons));
}

void CellCard::showLines(const std::vector<CellCardContent::Line>& lines, bool hasRewards) {
    // With rewards the limit equals the number of lines, so all of them stay in the first column.
    const std::size_t perColumn = hasRewards ? lines.size() : linesInColumn;
    // Both columns are cleared, even if the new lines need only one; otherwise old rows would stay
    // in the second.
    for (const char* column : {"lines", "moreLines"}) page_.part(column).removeChildren();
    for (std::size_t i = 0; i < lines.size(); ++i) {
        const auto& line = lines[i];
        auto& row =
            page_.part(i < perColumn ? "lines" : "moreLines").add(Layout::load("cellCardLine.layout"));
        row.part<Label>("caption").setText(_TC(line.caption));
        auto& value = row.part<Label>("value");
        // The line is copied because the timer runs long after the content is gone. The label is
        // held by reference, and the timer hangs on the row that contains it.
        const auto show = [&value, line] {
            // With until at 1000 and the server at 940.4, 59 seconds are shown; past the end the
            // value stays at 0.
            const double left = std::max(0.0, std::floor(line.until - getServerTime()));
            value.setText(line.until > 0 ? Finished{getTimeString(left)} : line.value);
        };
        // Run once before layOut(), so that the row is arranged with its text in place.
        show();
        row.part<LayoutBox>("line").layOut();
        if (line.until > 0) row.every(1, show);
    }
    for (const char* column : {"lines", "moreLines"}) page_.part<LayoutBox>(column).layOut();
}

void CellCard::showButtons(std::vector<CellCardContent::Button> buttons) {
    // Compares the texts and their order only, and must come before the move that empties the
    // parameter.
    const bool isSame = std::ranges::equal(buttons, buttons_, std::equal_to<std::string_view>(),
                                           &CellCardContent::Button::text, &CellCardContent::Button::text);
    // Stored even when the texts are the same: the new callbacks may hold newer data, and the
    // widgets that stay find them here.
    buttons_ = std::move(buttons);
    if (isSame) return;
    auto& row = page_.part<LayoutBox>("buttons");
    row.removeChildren();
    for (std::size_t i = 0; i < buttons_.size(); ++i) {
        const auto& [text, clicked, isHostile, controlId] = buttons_[i];
        auto& button = row.add(
            createButton({.images = isHostile ? ButtonImages::red() : ButtonImages::green(), .text = text}));
        button.setName(std::string("btn_") + text);
        // Captures the index, not the callback, so a kept widget runs the latest one. The index
        // stays valid because widgets are kept only when the number of buttons is equal.
        button.onClicked([this, i] {
            const auto click = buttons_[i].clicked;  // the card may be gone after it
            click();
        });
        if (controlId) gControls->registerControlID(controlId, {.ctrl = button});
    }
    row.layOut();
}
