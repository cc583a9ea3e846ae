#include "game/lord/gems/views/GemStrip.h"

#include "engine/layout/Layout.h"
#include "game/lord/gems/GemMgr.h"
#include "ui/icons/QVIcons.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

constexpr float iconStep = 90;
constexpr float flipWay = 80, flipSeconds = 0.2f;

}  // namespace

GemStrip::GemStrip(const Layout& page)
    : ScrollView({.size = page.part("strip").size(), .direction = ScrollDirection::Horizontal}),
      left_(page.part<QVButton>("btnLeft").onClicked([this] { flip(flipWay); })),
      right_(page.part<QVButton>("btnRight").onClicked([this] { flip(-flipWay); })) {
    moved.connect(scope(), [this] { checkBoarder(); });
}

void GemStrip::refresh() {
    content().removeChildren();
    float width = 0;
    for (const auto& [id, num] : gGemMgr->gemNumGet()) {
        auto& icon = content().add(createIcon({.id = id, .num = num}));
        icon.setName(id);
        icon.setPosition({width + iconStep / 2, view().height / 2});
        icon.onClicked([this, gem = id] { tapped(gem); });
        width += iconStep;
    }
    content().setSize({std::max(width, view().width), view().height});
    setOffset({});
    checkBoarder();
}

void GemStrip::flip(float way) { scrollTo(withinEnds(offset() + Vec2{way, 0}), flipSeconds); }

void GemStrip::checkBoarder() {
    left_.setIsEnabled(!isAtLeft());
    right_.setIsEnabled(!isAtRight());
}
