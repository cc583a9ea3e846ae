/*
 * Opens a small menu at a button: a background sprite, a row of item buttons along a slight arc,
 * and an area over the whole screen that closes it. The constructor works out all positions from
 * the button's place on the screen, and addItem() animates each button to its own.
 */
#include "game/guild/members/views/older/MemberMenu.h"

#include "engine/Engine.h"
#include "engine/nodes/Action.h"
#include "engine/nodes/Sprite.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <cmath>

MemberMenu::MemberMenu(const Node& screen, const Node& from, const std::vector<Item>& items, bool isUpward) {
    setName("memberMenu");
    setPosition(screen.fromScreen({}));
    setSize(engine().screen());
    onTap([this] { remove(); }, engine().screen().width);

    auto& ground = make<Sprite>("guild_member_other.png");
    const Size size = ground.size();
    const Vec2 middle = from.toScreen(from.size().at(anchor::centre));
    constexpr float gap = 34;  // between the button's middle and the ground
    // The middle is held back so that the right edge stays on the screen: with a screen 750 wide
    // and a ground 500 wide, x is at most 500.
    ground.setPosition({std::min(middle.x, engine().screen().width - size.width / 2),
                        middle.y + (isUpward ? 1 : -1) * (gap + size.height / 2)});
    if (isUpward) ground.setRotation(180);

    Node& row = make<Node>();
    row.setPosition(ground.position());
    // One step more than there are items leaves equal room at both ends: four items on a width of
    // 500 stand at -150, -50, 50 and 150.
    const float step = size.width / static_cast<float>(items.size() + 1);
    for (std::size_t i = 0; i < items.size(); ++i) {
        const float x = step * static_cast<float>(i + 1) - size.width / 2;
        constexpr float bend = 40;  // the arc's depth is the square of this share
        // At x = 150 of 500 this gives 0.3 * 0.3 * 40 = 3.6, at x = 50 only 0.4. The sign turns
        // with the ground, so the arc bends the other way above the button.
        const float sink = (x / size.width) * (x / size.width) * bend;
        addItem(row, items[i], {x, 12 + (isUpward ? -sink : sink)}, static_cast<int>(i));
    }
}

void MemberMenu::addItem(Node& ground, const Item& item, Vec2 place, int index) {
    constexpr float growing = 0.2f, later = 0.01f, way = 30;
    auto& button = ground.add(createButton({.images = {item.icon}}));
    button.setName(item.text);
    button
        .add(
            createLabel({.text = item.text, .size = 16, .color = QVColor::ricewhite, .align = Align::Centre}))
        .setPosition({button.size().width / 2, -12});
    button.onClicked([this, act = item.act] {
        remove();
        act();
    });
    // Each button starts 30 higher, tiny and invisible, and comes down to its place.
    button.setPosition(place + Vec2{0, way});
    button.setScale(0);
    button.setOpacity(0);
    // The index delays the start, so the fourth button begins 0.03 seconds after the first.
    button.run(act::sequence(
        {act::wait(later * static_cast<float>(index)),
         act::together({act::scaleTo(growing, 1), act::moveTo(growing, place), act::fadeTo(growing, 255)})}));
}
