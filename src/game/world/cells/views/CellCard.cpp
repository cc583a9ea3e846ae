#include "game/world/cells/views/CellCard.h"

#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "core/messages/Questions.h"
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

#include <cmath>

namespace {

constexpr int linesInColumn = 4;

}  // namespace

std::unique_ptr<Node> pictureOf(const MapDataStruct& cell) {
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
        case TerrainType::Creeps: {
            auto monster = std::make_unique<CreepsSprite>(CreepsType(cell.info.npcType));
            monster->setState(CreepsActionState::stand);
            monster->setScale(0.8f);
            return monster;
        }
        default:
            return nullptr;
    }
}

bool isLowOnScreen(MeshId cell) {
    const auto centre = ask(MapCentre{}).value_or(std::nullopt);
    return centre && cell.y > centre->y;
}

CellCard::CellCard(const MapPlace& place, CellCardContent content)
    : page_(add(Layout::load("cellCard.layout"))) {
    constexpr float margin = 8;
    setSize(page_.size());
    const Size screen = engine().screen();
    if (isLowOnScreen(place.meshId))
        align(anchor::top, screen.at(anchor::top) - Vec2{0, margin});
    else
        align(anchor::bottom, screen.at(anchor::bottom) + Vec2{0, margin});
    onTouch([](const Touch&) { return TouchAnswer::Claim; });  // only a tap outside closes the card

    page_.part<Label>("name").setText(content.name.text().empty() ? WorldMgr::getTilesCommonName(place.meshId)
                                                                  : content.name);
    page_.part<Label>("place").setText(_T("cell_place", place.meshId.x, place.meshId.y));
    page_.part<LayoutBox>("heading").layOut();
    if (content.picture) {
        Node& ground = page_.part("picture");
        ground.add(std::move(content.picture)).align(anchor::centre, ground.size().at(anchor::centre));
    }
    addLines(content.lines, !content.rewards.empty());
    page_.part("rewards").setVisible(!content.rewards.empty());
    page_.part("rewardIcons").add(createRewardIcons(content.rewards, {.iconSize = 60, .maxWidth = 260}));

    auto& mark = page_.part<QVButton>("btnBookmark");
    mark.setIsSelected(WorldMgr::checkHaveBookmark(place).has_value());
    mark.onClicked([place] { _GSN(OPEN_BOOKMARKERVIEW{place}); });
    addButtons(std::move(content.buttons));
}

void CellCard::addLines(const std::vector<CellCardContent::Line>& lines, bool hasRewards) {
    const std::size_t perColumn = hasRewards ? lines.size() : linesInColumn;
    for (std::size_t i = 0; i < lines.size(); ++i) {
        const auto& line = lines[i];
        Node& column = page_.part(i < perColumn ? "lines" : "moreLines");
        auto& row = column.add(Layout::load("cellCardLine.layout"));
        row.part<Label>("caption").setText(_TC(line.caption));
        auto& value = row.part<Label>("value");
        const auto show = [&value, line] {
            value.setText(line.until > 0 ? Finished{getTimeString(
                                               std::max(0.0, std::floor(line.until - getServerTime())))}
                                         : line.value);
        };
        show();
        row.part<LayoutBox>("line").layOut();
        if (line.until > 0) every(1, show);
    }
    for (const char* column : {"lines", "moreLines"}) page_.part<LayoutBox>(column).layOut();
}

void CellCard::addButtons(std::vector<CellCardContent::Button> buttons) {
    auto& row = page_.part<LayoutBox>("buttons");
    for (auto& button : buttons) {
        auto& node = row.add(createButton(
            {.images = button.isHostile ? ButtonImages::red() : ButtonImages::green(), .text = button.text}));
        node.setName(text::of("btn_", button.text));
        node.onClicked(std::move(button.clicked));
        if (button.controlId) gControls->registerControlID(button.controlId, {.ctrl = node});
    }
    row.layOut();
}
