#include "game/guide/Conversation.h"

#include "core/messages/Questions.h"
#include "game/stage/BattleScreenMessages.h"
#include "ui/scenes/BaseScene.h"

template <>
Fields<SpokenLine> fieldsOf() {
    return {{"id", &SpokenLine::id, required},
            {"name", &SpokenLine::name},
            {"content", &SpokenLine::content, required},
            {"dir", &SpokenLine::dir}};
}

namespace {

/// The open dialog keeps it alive, through its callback.
struct Conversation : std::enable_shared_from_this<Conversation> {
    void show(std::size_t index);
    ViewArguments dialogOf(std::size_t index);
    // Only the battle style asks for the flag, and no answer counts as not set.
    bool isSkipFlagSet() const {
        return options.style == ConversationOptions::Battle && ask(IsSkipPlot{}).value_or(false);
    }

    Scope::Watch owner;
    std::vector<SpokenLine> lines;
    ConversationOptions options;
    std::function<void()> ended;
    Weak<BaseView> dialog;
    Scope scope;
};

void Conversation::show(std::size_t index) {
    // Tested before `ended` too, so nothing is called for an owner that has gone.
    if (!owner) return;
    if (index >= lines.size()) return ended ? ended() : void();
    if (options.beforeLine) options.beforeLine();
    BaseScene& scene = gSceneMgr->getScene();
    dialog = scene.openView(dialogOf(index), &scene);
    if (dialog) dialog->setOrder(options.level);
}

ViewArguments Conversation::dialogOf(std::size_t index) {
    // The flag is asked for when the line closes, so setting it during a line ends the
    // conversation after that line. With three lines a skip calls `show(3)`.
    const Scoped<bool> next{scope, [self = shared_from_this(), index](bool skipped) {
                                self->show(skipped || self->isSkipFlagSet() ? self->lines.size() : index + 1);
                            }};
    if (options.style == ConversationOptions::Plot)
        return GuidePlotDialog{.line = lines[index], .canSkip = options.canSkip, .onClosed = next};

    GuideFBDialog band{.line = lines[index], .canSkip = options.canSkip, .onClosed = next};
    if (options.style == ConversationOptions::Battle) {
        // A single line is both first and last and gets both fades.
        band.fadeIn = index == 0;
        band.fadeOut = index + 1 == lines.size();
        band.isSkipPlot = isSkipFlagSet();
        band.skipPlotFunc = {scope, [] { tell(SetIsSkipPlot{}); }};
    }
    return band;
}

}  // namespace

std::function<void()> playLines(const Scope& owner, std::vector<SpokenLine> lines,
                                ConversationOptions options, std::function<void()> ended) {
    // Has to be shared from the start, because `show(0)` already calls `shared_from_this`.
    const auto conversation = std::make_shared<Conversation>();
    conversation->owner = owner.watch();
    conversation->lines = std::move(lines);
    conversation->options = std::move(options);
    conversation->ended = std::move(ended);
    conversation->show(0);
    // Weak, so keeping the result doesn't keep a finished conversation alive; calling it then does
    // nothing.
    return [weak = std::weak_ptr(conversation)] {
        if (const auto running = weak.lock(); running && running->dialog)
            gSceneMgr->getScene().removeView(*running->dialog.get());
    };
}
