/*
 * Shows a gained amount in the middle of the screen for half a second, then replaces it with icons
 * that fly to where it is counted. The goal is settled at the start, so it does not follow a
 * counter that moves meanwhile.
 */
#include "ui/rewards/ResourceGain.h"

#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/nodes/Sprite.h"
#include "ui/rewards/HarvestView.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/widgets/QVLabel.h"

void showResourceGain(const std::string& code, double count, std::optional<Vec2> otherwise) {
    constexpr float look = 0.5f;  // seconds
    // Stands in for `count` when the icons are made, so there are 5 of them however much was
    // gained.
    constexpr double amount = 100;
    const auto counter = ask(ResourceCounter{code});
    // `otherwise` is used only when nobody answers; an answer without a control leads to the upper
    // right corner.
    if (!counter && !otherwise) return;
    const Vec2 middle = engine().screen().at(anchor::centre);
    const Vec2 place = !counter   ? *otherwise
                       : *counter ? (*counter)->screenPosition()
                                  : engine().screen().at(anchor::rightTop) - Vec2{10, 10};

    Node& total = gSceneMgr->getScene().getUILayer().make<Node>();
    total.setName("gain");
    total.setPosition(middle);
    total.make<Sprite>(code + "_80_80.png");
    total
        .add(createLabel(
            {.text = _N(count), .size = QVFont::qv_18, .color = QVColor::ricewhite, .align = Align::Centre}))
        .setPosition({0, -50});
    // The values are copied because this runs after the function has returned. `HarvestView` adds
    // its own {-10, -10}, so a counter at {600, 900} gives the end {590, 870}.
    total.run(act::sequence({act::wait(look), act::call([=] {
                                 gSceneMgr->addTopView(std::make_unique<HarvestView>(
                                     code, amount, [middle] { return middle; }, place - Vec2{0, 20}));
                             }),
                             act::remove()}));
}
