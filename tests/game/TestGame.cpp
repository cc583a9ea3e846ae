/*
 * Plays the whole client inside a test, on recording devices, a clock moved by hand and a local
 * server. Everything runs through pass: it lets pending work arrive, moves the clock by one frame
 * and runs the game for that frame. The player's actions find a part by name, make sure that a
 * touch at its middle would reach it, send the input and then pass time so that the game reacts.
 * Log errors are gathered from before the first start and judged in the destructor, after the game
 * has closed.
 */
#include "game/TestGame.h"

#include "base/Background.h"
#include "base/Files.h"
#include "base/Log.h"
#include "base/Text.h"
#include "engine/Sight.h"
#include "engine/TestDisplay.h"
#include "engine/TestEngine.h"
#include "engine/drawing/ImageFile.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Touches.h"
#include "engine/text/Label.h"
#include "engine/text/RichText.h"
#include "game/guide/hints/HintRecord.h"
#include "game/guide/hints/HintTable.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildCommand.h"
#include "game/login/Login.h"
#include "game/update/views/BootScene.h"
#include "net/ProxyManager.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <stdexcept>

namespace {

std::string newFolder() {
    // mkdtemp writes the unique ending over the six X in place, so it needs the string's own
    // buffer.
    std::string name = testing::TempDir() + "gameXXXXXX";
    if (!mkdtemp(name.data())) throw std::runtime_error("no folder for the game's files");
    return name;
}

/// The frontmost shown part of this name below a node.
Node* findShown(Node& node, std::string_view name) {
    // A hidden node hides all that lies below it, even children that are themselves visible.
    if (!node.isVisible()) return nullptr;
    // Later children lie in front, so the search runs backwards. Children come before the node
    // itself: where a part contains another of the same name, the inner one is found.
    for (auto child = node.children().rbegin(); child != node.children().rend(); ++child)
        if (Node* found = findShown(**child, name)) return found;
    return node.name() == name ? &node : nullptr;
}

// The node's own rectangle, from its origin to its size, put through its transform to the screen.
// Children that stick out do not enlarge it.
Rect boxOnScreen(const Node& node) {
    return node.toScreen().box({0, 0, node.size().width, node.size().height});
}

// Writes one line for each node, indented by two blanks per level, such as "  btnOk 400,200
// 160x50". A node without a name shows as "-".
void describe(const Node& node, int depth, std::string& out) {
    if (!node.isVisible()) return;
    const Rect box = boxOnScreen(node);
    out += text::of(std::string(depth * 2, ' '), node.name().empty() ? "-" : node.name(), " ",
                    std::lround(box.x), ",", std::lround(box.y), " ", std::lround(box.width), "x",
                    std::lround(box.height));
    if (const auto* label = dynamic_cast<const Label*>(&node)) out += text::of(" \"", label->text(), "\"");
    out += '\n';
    for (const auto& child : node.children()) describe(*child, depth + 1, out);
}

// Joins the texts in the order of the children with nothing between them: labels "Level" and "5"
// give "Level5".
void collectText(const Node& node, std::string& out) {
    if (!node.isVisible()) return;
    if (const auto* label = dynamic_cast<const Label*>(&node)) out += label->text();
    if (const auto* rich = dynamic_cast<const RichText*>(&node)) out += rich->text();
    for (const auto& child : node.children()) collectText(*child, out);
}

}  // namespace

Window& TestGame::window() { return TestDisplay::window(); }

TestGame::TestGame(Begin begin, TestDevice device)
    : server(clock),
      begin_(begin),
      edition_(std::move(device.edition)),
      developerTools_(device.developerTools),
      folder_(newFolder()),
      machine_{window(), sound, phone, store, clock, network, &TestEngine::drawn()} {
    // The kind of phone and the log listener are set before start, so the game boots on the right
    // system and errors during boot are gathered too.
    phone.kind = device.system;
    log::onError(scope_, [this](const log::Line& line) { errors_.push_back(line.text); });
    start();
}

// The order matters. The game closes first, so that it no longer uses its folder and its last log
// lines can still be delivered to the listener; only then are the errors judged.
TestGame::~TestGame() {
    game_.reset();
    log::deliver();
    std::filesystem::remove_all(folder_);
    for (const std::string& error : errors_) {
        // An announced piece excuses every error that contains it, however often it comes. An
        // announced error that never comes does not fail the test.
        const bool expected =
            std::any_of(expectedErrors_.begin(), expectedErrors_.end(),
                        [&](const std::string& piece) { return error.find(piece) != std::string::npos; });
        if (!expected) ADD_FAILURE() << "the log tells of an error: " << error;
    }
}

// Serves the first start and each restart. The folder, the store, the server and the clock belong
// to the test game, so what an earlier run saved is there for the next one.
void TestGame::start() {
    game_ = std::make_unique<Game>(
        machine_, GameOptions{.assets = "assets",
                              .writableFolder = folder_,
                              .edition = edition_,
                              .server = server.address(),
                              .sideServer = "127.0.0.1:" + std::to_string(server.ports().side),
                              .developerTools = developerTools_});
    pass(0.1s);
    // Leaves the test at the boot, a few frames in, instead of waiting for the next scene.
    if (begin_ == Begin::AtBoot) return;
    while (dynamic_cast<BootScene*>(engine().scene())) pass(0.1s);
    pass(0.1s);  // the next scene enters
}

void TestGame::restart() {
    // Without this, start would build the new game while the old one still lived, as an assignment
    // destroys the old value last.
    game_.reset();
    start();
}

// Asks before it waits, so no time passes if the thing is already there. Otherwise it gives up
// after 61 passes of one second of game time and throws with the tree of the screen.
void TestGame::waitFor(const char* what, const std::function<bool()>& isThere) {
    for (int seconds = 0; !isThere(); ++seconds) {
        if (seconds > 60) throw std::runtime_error(text::of(what, " does not come:\n", tree()));
        pass(1s);
    }
}

void TestGame::login(const std::string& guest) {
    // The login object appears some time after the boot, so it has to be waited for before its
    // use.
    waitFor("the login", [] { return bool(gLogin); });
    gLogin->login({.uid = guest, .name = guest, .pw = "x", .reg = 1});
    waitFor("the city",
            [] { return gSceneMgr->hasScene() && gSceneMgr->getScene().getSceneId() == SceneId::CityScene; });
    // Other guests keep their hints and the guild recommendation.
    if (guest != "veteran" && guest != "marshal" && guest != "patron") return;
    // They are old hands: they have followed every hint, and want no guild recommended.
    for (const HintRow& hint : guide_weak::getData()) hintRecord::add({hint.id});
    _GPHC<HGuildCommand>()->setRecommendGroupInfo({});
    _GSN(REMOVE_JOIN_GUILD_REMIND{});
}

void TestGame::pass(std::chrono::duration<double> time) {
    // Rounds to whole frames: 0.1s gives 3 and 1.0s / 30 gives 1. A time below half a frame runs
    // none and only settles.
    for (long frames = std::lround(time.count() / Engine::frameInterval); frames > 0; --frames) {
        settle();
        // Only the last frame is seen, which is enough for a picture taken after the pass.
        window().setSeen(frames == 1 && TestDisplay::isDrawn());  // drawing takes most of a long wait
        clock.pass(Engine::frameInterval);
        game_->frame(Engine::frameInterval);
        // The restart happens between frames, never inside the game's own call. It runs passes of
        // its own, and this loop then spends its remaining frames on the new game.
        if (game_->wantsRestart()) restart();
    }
    settle();
}

// Waits for real work without moving the game's clock, so results do not depend on how fast the
// machine is. Background work is finished last, including any that a server reply has just begun.
void TestGame::settle() {
    engine().pictures().finishDecoding();
    server.settle(network);
    engine().background().finish();
}

// Each step searches at any depth below the part found before. It does not go back: if the
// frontmost "panel" has no "btnOk", a panel behind it is not tried.
bool TestGame::has(const std::string& name) {
    Node* found = engine().scene();
    for (const std::string& step : text::split(name, '.')) {
        found = findShown(*found, step);
        if (!found) return false;
    }
    return true;
}

// Searches as has does, but throws with the missing step and the whole tree. The reference holds
// only while the node stays in the scene, so ask again after time has passed.
Node& TestGame::part(const std::string& name) {
    Node* found = engine().scene();
    for (const std::string& step : text::split(name, '.')) {
        found = findShown(*found, step);
        if (!found)
            throw std::runtime_error(text::of("the screen shows no \"", step, "\" (", name, "):\n", tree()));
    }
    return *found;
}

std::string TestGame::text(const std::string& name) {
    std::string text;
    collectText(part(name), text);
    return text;
}

Rect TestGame::box(const std::string& name) { return boxOnScreen(part(name)); }

std::string TestGame::tree() {
    std::string out;
    describe(*engine().scene(), 0, out);
    return out;
}

void TestGame::savePicture(const std::string& file) { files::write(file, writePng(picture())); }

Vec2 TestGame::touchPoint(const std::string& name) {
    const Node& wanted = part(name);
    const Vec2 point = boxOnScreen(wanted).centre();
    auto touched = Touches::touchedAt(*engine().scene(), point);
    // Nodes that let touches through cannot block the part, so they are dropped unless they are
    // the part itself.
    std::erase_if(touched, [&](const Node* node) { return node != &wanted && !Touches::swallows(*node); });
    if (touched.empty()) throw std::runtime_error(text::of("nothing can be touched at \"", name, "\""));
    // A finger that means the part may also meet what lies in it, or what it lies in.
    if (!touched.front()->isInside(wanted) && !wanted.isInside(*touched.front()))
        throw std::runtime_error(text::of("\"", pathOf(*touched.front()), "\" covers \"", name, "\""));
    return point;
}

void TestGame::tap(const std::string& name) {
    engine().touches().tap(touchPoint(name));
    // Gives the game three frames to react. What takes longer, such as a sliding panel, needs a
    // further pass by the test.
    pass(0.1s);
}

void TestGame::drag(const std::string& name, Vec2 way, std::chrono::duration<double> time) {
    const Vec2 start = touchPoint(name);
    const int finger = engine().touches().press(start);
    // At least one step, so that even a time of zero moves the finger the whole way. The usual
    // 0.2s gives 6 moves, each a sixth of the way and a frame after the one before.
    const long steps = std::max(1L, std::lround(time.count() / Engine::frameInterval));
    for (long step = 1; step <= steps; ++step) {
        pass(1.0s / 30);
        engine().touches().move(finger, start + way * (float(step) / steps));
    }
    // The finger rests for a frame at the end, so the game sees the last move before the release.
    pass(1.0s / 30);
    engine().touches().release(finger);
    pass(1.0s / 30);
}

void TestGame::pinch(const std::string& name, float factor, std::chrono::duration<double> time) {
    // The fingers start 50 to each side of the middle. Only the middle is checked for things that
    // cover it, so the part should be wider than 100.
    constexpr Vec2 reach{50, 0};
    const Vec2 middle = touchPoint(name);
    const int left = engine().touches().press(middle - reach);
    const int right = engine().touches().press(middle + reach);
    const long steps = std::max(1L, std::lround(time.count() / Engine::frameInterval));
    for (long step = 1; step <= steps; ++step) {
        pass(1.0s / 30);
        // With a factor of 2 and 6 steps, the third gives 50 * 1.5 = 75 to each side and the last
        // 100, twice the first distance.
        const Vec2 now = reach * (1 + (factor - 1) * step / steps);
        engine().touches().move(left, middle - now);
        engine().touches().move(right, middle + now);
    }
    pass(1.0s / 30);
    engine().touches().release(left);
    engine().touches().release(right);
    pass(1.0s / 30);
}

void TestGame::key(const std::string& name) {
    // Press and release are both posted before the frame, so the game meets them in the same one.
    window().post(KeyEvent{.key = name});
    window().post(KeyEvent{.key = name, .down = false});
    pass(1.0s / 30);
}

// The text goes to the window in one event and not to a named part.
void TestGame::type(const std::string& text) {
    window().post(TextEvent{text});
    pass(1.0s / 30);
}
