/*
 * Lays a ground behind a list's rows and, if they don't all fit, a bar in front that moves with
 * the scroll offset. The sizes are taken once, so rows added later don't change the bar.
 */
#include "game/gm/views/PlainList.h"

#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/NineSlice.h"
#include "engine/widgets/ScrollView.h"

void dressList(ScrollView& list, Color ground, const char* bar) {
    constexpr float breadth = 6;
    const Size view = list.view().size(), content = list.content().size();
    list.add(std::make_unique<ColorLayer>(ground, view), -1);
    const bool upright = content.height > view.height;
    const float shown = upright ? view.height / content.height : view.width / content.width;
    // No bar when everything fits, which also keeps the divisors in `follow` from being zero.
    if (shown >= 1) return;

    const Size size = upright ? Size{breadth, view.height * shown} : Size{view.width * shown, breadth};
    auto& mark = list.add(std::make_unique<NineSlice>(bar, size), 1);
    // A view of 400 over rows of 1000 gives a bar of 160; at offset -600 it stands 240 up, at
    // offset 0 on the bottom.
    const auto follow = [&list, &mark, view, content, size, upright] {
        const Vec2 offset = list.offset();
        if (upright)
            mark.align(anchor::rightBottom,
                       {view.width, (view.height - size.height) * offset.y / (view.height - content.height)});
        else
            mark.align(anchor::leftBottom,
                       {(view.width - size.width) * offset.x / (view.width - content.width), 0});
    };
    list.moved.connect(mark.scope(), follow);
    follow();
}
