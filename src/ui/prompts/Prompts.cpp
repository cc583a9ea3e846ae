/*
 * Floats short texts over the current scene, in two forms. `showMsg` puts a single prompt in the
 * middle and replaces the one before, while `showGuildMsg` queues its texts in a `GuildBanner`
 * that shows them in turn. Both find their node again by its name in the scene, so nothing is kept
 * here between calls. For each session, `ShowText` orders are also passed to `showMsg`.
 */
#include "ui/prompts/Prompts.h"

#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "core/player/PlayerMessages.h"
#include "core/player/SessionStart.h"
#include "engine/Engine.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "engine/text/RichText.h"

#include <algorithm>
#include <deque>

namespace {

/// Texts of the packs may hold markup; finished ones hold what players have written.
void setWords(RichText& text, const Words& words) {
    if (words.isFinished())
        text.setRuns({{.text = words.text()}});
    else
        text.setMarkup(markupOf(words));
}

// --- The prompt

constexpr const char* promptName = "prompt";

std::unique_ptr<Node> makePrompt(const Words& words) {
    constexpr float widestText = 1000, narrowestPlate = 286, margin = 30;
    auto text = std::make_unique<RichText>(RichTextOptions{.size = 25, .width = engine().screen().width});
    setWords(*text, words);
    const Size size = text->size();
    if (size.width > widestText) text->setScale(widestText / size.width);

    // The plate adds 30 on both sides but stays at least 286 wide: a text of 100 would need only
    // 160.
    auto plate = std::make_unique<NineSlice>(
        "prompt_bg.png", Size{std::max(size.width + 2 * margin, narrowestPlate), size.height + 10});
    text->align(anchor::centre, plate->size().at(anchor::centre));
    plate->add(std::move(text));
    return plate;
}

// --- The guild's banner

/// Stands in the scene while texts wait.
class GuildBanner : public Node {
public:
    void show(const Words& text) {
        waiting_.push_back(text);
        // A child means that a plate is on its way, and its sequence will fetch this text.
        if (children().empty()) showNext();
    }

private:
    // The sequence of a plate calls this before it removes that plate, so the banner has a child
    // throughout and `show` doesn't start a second run. With no text left, the banner removes
    // itself.
    void showNext() {
        if (waiting_.empty()) return remove();
        constexpr float widestText = 230;
        auto& plate = make<Sprite>("main_union_help_bg.png");
        auto& text = plate.make<RichText>(RichTextOptions{.width = widestText});
        setWords(text, waiting_.front());
        waiting_.pop_front();
        const float width = std::min(text.size().width, widestText);
        // Short texts end at 230, longer ones start at 15: a width of 100 puts the centre at 180,
        // the full 230 at 130.
        const float x = width < widestText ? widestText - width / 2 : width / 2 + 15;
        text.align(anchor::centre, {x, plate.size().height / 2});
        // Shrinks a text that is too high for the plate but doesn't enlarge a low one.
        text.setScale(std::min(1.0f, (plate.size().height - 4) / text.size().height));

        plate.align(anchor::left, {engine().screen().width, 170});
        // The plate starts just outside the right edge and stops with 30 points still beyond it.
        plate.run(act::sequence({
            act::moveBy(1, {30 - plate.size().width, 0}),
            act::wait(1),
            act::moveBy(1, {width, 0}),
            act::call([this] { showNext(); }),
            act::remove(),
        }));
    }

    std::deque<Words> waiting_;
};

// The handler is tied to the session's scope, so each session registers its own.
const SessionStart prompts("prompts", {[](const Scope& session) {
                               gQuestions->obey<ShowText>(session,
                                                          [](const ShowText& order) { showMsg(order.text); });
                           }});

}  // namespace

void showMsg(const Words& text, int level) { showMsg(makePrompt(text), level); }

// Needs a current scene and a node that isn't null.
void showMsg(std::unique_ptr<Node> content, int level) {
    Node& scene = *engine().scene();
    if (Node* shown = scene.child(promptName)) shown->remove();

    Node& prompt = scene.add(std::make_unique<Node>(), level);
    prompt.setName(promptName);
    prompt.setPosition({0, 120});
    // Matches the actions below: two seconds of rest and half a second of fading and rising.
    prompt.after(2.5f, [&prompt] { prompt.remove(); });

    Node& plate = prompt.add(std::move(content));
    plate.align(anchor::centre, engine().screen().at(anchor::centre));
    plate.setCascade(true, false);
    plate.run(
        act::sequence({act::wait(2), act::together({act::fadeTo(0.5f, 0.2f), act::moveBy(0.5f, {0, 30})})}));
}

// `level` counts only for the call that creates the banner; later texts join it where it is.
void showGuildMsg(const Words& text, int level) {
    constexpr const char* name = "guildBanner";
    Node& scene = *engine().scene();
    auto* banner = dynamic_cast<GuildBanner*>(scene.child(name));
    if (!banner) {
        banner = &scene.add(std::make_unique<GuildBanner>(), level);
        banner->setName(name);
    }
    banner->show(text);
}
