/*
 * Puts a dot over a scene and reads its touches as a drag or a tap: a drag ends in `jumpHome()`, a
 * tap opens or closes the menu. `bOpen_` decides whether a dropped dot hops to the edge or stays
 * and has its menu placed anew. The menu is built at the first opening and from then on only
 * shown, hidden and moved. Its rows come from `CON_LIST`, whose functions get the dot itself so
 * that they can close it.
 */
#include "base/Guard.h"
#include "core/DebugSwitches.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/Excuse.h"
#include "engine/nodes/NineSlice.h"
#include "engine/widgets/ListView.h"
#include "game/gm/BattleDebugMessages.h"
#include "game/gm/GmMessages.h"
#include "game/gm/OpenTool.h"
#include "game/gm/dot/WayHome.h"
#include "game/gm/dot/views/DotFace.h"
#include "game/gm/dot/views/OnOffSwitch.h"
#include "game/stage/UserBattleMgr.h"
#include "ui/prompts/Prompts.h"
#include "ui/scenes/SceneMessages.h"
#include "ui/screens/Widgets.h"

#include <algorithm>

namespace {

// Shared by the hops home and the step aside on opening, so that a drag can stop whichever is
// under way.
constexpr int AC_TAG_BACK_JUMP = 3;
constexpr const char* inAllScenes = "OPEN_DEBUG_DOT_ALLGSCENE";

/// A developer's button over a scene. It can be dragged, hops home to the left edge, and opens a menu of
/// tools.
class FloatingDot : public Node {
public:
    explicit FloatingDot(const DebugDot& options) {
        // The size must be set before `build()`, which makes the face from it.
        setSize(options.size);
        guarded("debug dot", [this] { build(); });
    }
    void close();

private:
    void build();
    TouchAnswer touched(const Touch& touch);
    void jumpHome();

    void open();
    void buildMenu();
    void addNetworkKind();
    void placeMenu(Vec2 dot);
    void showMenu(bool shown);

    DotFace* face_ = nullptr;
    // Null until the first opening. `menu_` and `below_` are made together, so a test of one
    // speaks for both.
    Node* menu_ = nullptr;
    Node* below_ = nullptr;  ///< holds the switch for all scenes
    bool bOpen_ = false;
    bool isTap_ = false;
};
const WidgetRow<FloatingDot, DebugDot> row;

struct MenuItem {
    const char* text;
    void (*tapped)(FloatingDot& dot);
};
const MenuItem CON_LIST[] = {
    {"选择服务器", [](FloatingDot&) { openTool(SelectServerDebug{}); }},
    {"战斗测试Log",
     [](FloatingDot& dot) {
         gDebug->set("OPEN_BATTLE_TEST_LOG");
         gDebug->set("showBlood");
         showMsg("激活成功！");
         dot.close();
     }},
    {"静默下载状态", [](FloatingDot&) {}},
    {"模拟战斗", [](FloatingDot&) { openTool(BattleTestConsole{}); }},
    {"其他", [](FloatingDot&) { gBattleMgr->testFights.enterFormation(); }},
};

void FloatingDot::build() {
    setName("debugDot");
    align(anchor::centre, {0, engine().screen().height / 2});
    face_ = &make<DotFace>(size());
    face_->setPosition(size().at(anchor::centre));
    excuse(*this, Flaw::OffScreen, "half of it waits behind the edge");
    onTouch([this](const Touch& touch) { return touched(touch); });
}

TouchAnswer FloatingDot::touched(const Touch& touch) {
    constexpr float tapTolerance = 20;
    switch (touch.phase) {
        case TouchPhase::Began:
            isTap_ = true;
            break;
        case TouchPhase::Moved:
            // Once the finger has strayed more than 20 from its start, the touch stays a drag: 25
            // away and back to 5 is no tap.
            isTap_ = isTap_ && length(touch.point - touch.start) <= tapTolerance;
            // A jump still under way would pull the dot away from the finger.
            stop(AC_TAG_BACK_JUMP);
            face_->takeDragPose();
            setPosition(parent()->fromScreen(touch.point));
            break;
        case TouchPhase::Ended:
            // A tap may have shifted the dot a little within the tolerance. Opening and closing
            // both move it to a proper place, so nothing needs to be put back here.
            if (!isTap_)
                jumpHome();
            else
                bOpen_ ? close() : open();
            break;
        case TouchPhase::Cancelled:
            // A cancelled touch doesn't count as a tap, even if the finger has not moved.
            jumpHome();
    }
    return TouchAnswer::Claim;
}

/// A dot with an open menu stays where it was dropped.
void FloatingDot::jumpHome() {
    if (bOpen_) {
        setPosition(getBorderPos(position(), size(), engine().screen()));
        return placeMenu(position());
    }
    const WayHome way = wayHome(position(), size(), engine().screen());
    // The jump takes an offset, not a target, hence the subtraction. The face stands up after the
    // last hop; if a drag stops the jump, that call is dropped too and the face keeps its drag
    // pose.
    run(act::sequence({act::jumpBy(way.seconds, way.end - position(), 30, way.hops),
                       act::call([this] { face_->comeHome(); })}),
        AC_TAG_BACK_JUMP);
}

// --- The menu

void FloatingDot::open() {
    bOpen_ = true;
    face_->takeDragPose();
    // Where the dot will be after its jump. The menu is placed for this point and not for the
    // present position, as the dot is still on its way. A dot 60 wide gets x = 50, which leaves 20
    // free at the edge.
    const Vec2 place{size().width / 2 + 20, getBorderPos(position(), size(), engine().screen()).y};
    run(act::jumpBy(0.4f, place - position(), 20, 1), AC_TAG_BACK_JUMP);
    if (!menu_) buildMenu();
    placeMenu(place);
    showMenu(true);
}

void FloatingDot::close() {
    // Must be cleared before `jumpHome()`, which would otherwise keep the dot where it is.
    bOpen_ = false;
    showMenu(false);
    jumpHome();
}

// Needs a menu that has been built; `open()` sees to that before it comes here.
void FloatingDot::showMenu(bool shown) {
    menu_->setVisible(shown);
    below_->setVisible(shown);
}

void FloatingDot::buildMenu() {
    constexpr float CON_ITEM_DISTANCE = 40, width = 250, tallest = 300;
    // Five rows of 40 make 200. Eight would make 320, so the list would be held to 300 and have to
    // scroll.
    const float height = std::min(float(std::size(CON_LIST)) * CON_ITEM_DISTANCE, tallest);
    menu_ = &make<ColorLayer>(QVColor::black, Size{width, height});
    menu_->setOpacity(200);
    auto& list = menu_->make<ListView>(ListViewOptions{.size = {width, height}});
    for (const MenuItem& item : CON_LIST) {
        auto line = std::make_unique<Node>();
        line->setName(item.text);
        line->setSize({width, CON_ITEM_DISTANCE});
        const Vec2 middle = line->size().at(anchor::centre);
        line->make<NineSlice>("com_text_bg.png", Size{width, CON_ITEM_DISTANCE - 2}).setPosition(middle);
        line->add(createLabel(
                      {.text = Finished{item.text}, .color = QVColor::ricewhite, .align = Align::Centre}))
            .setPosition(middle);
        line->onTap([this, &item] { item.tapped(*this); });
        list.addRow(std::move(line));
    }

    below_ = &make<Node>();
    below_
        ->add(std::make_unique<OnOffSwitch>((*gDebug)[inAllScenes],
                                            [](bool on) { gDebug->set(inAllScenes, on); }))
        .setAnchor(anchor::top);
    if (engine().machine().phone.system() != "windows") addNetworkKind();
}

void FloatingDot::addNetworkKind() {
    auto& kind = below_->add(createLabel({.color = QVColor::green, .align = Align::Centre}));
    kind.setPosition({0, -36});
    const auto show = [&kind] { kind.setText(Finished{engine().machine().phone.networkKind()}); };
    show();
    // The repetition is run by the label itself, so the reference it holds lives as long as it is
    // needed.
    kind.every(5, show);
}

/// Beside a dot at this place, and the switch below it; on the other side where the screen ends.
void FloatingDot::placeMenu(Vec2 dot) {
    constexpr float gap = 10, heightBelow = 50;
    const Size screen = engine().screen(), menu = menu_->size();
    // The lower left corner of the dot. Menu and switch are its children and are placed from this
    // corner, while the limits are those of the screen. With a dot 60 high at y = 50 and a menu of
    // 200, the bottom of -50 is raised to 0, and less the corner's 20 the menu sits at -20.
    const Vec2 corner = dot - size().at(anchor::centre);
    const bool fitsRight = corner.x + size().width + gap + menu.width <= screen.width;
    const float bottom = std::clamp(dot.y - menu.height / 2, 0.0f, screen.height - menu.height);
    menu_->setPosition({fitsRight ? size().width + gap : -gap - menu.width, bottom - corner.y});
    // The switch hangs down from its point, so above the dot the point is raised by the height it
    // takes as well.
    const bool fitsBelow = corner.y >= gap + heightBelow;
    below_->setPosition({size().width / 2, fitsBelow ? -gap : size().height + gap + heightBelow});
}

}  // namespace
