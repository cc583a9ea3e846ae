#include "core/messages/Questions.h"
#include "core/player/SessionStart.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/world/WorldMessages.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

namespace {

/// The blinking sign of what the watchtower has seen. A tap tells more.
std::unique_ptr<Node> newObervationTowerPrompt(const NewObervationTowerPrompt& warning) {
    constexpr float seconds = 0.6f, faint = 110;
    const std::string picture = text::of("tower_warning_", int(warning.type), ".png");
    auto sign = createButton({.images = {picture}});
    sign->setName("towerWarning");
    sign->onClicked([] { _GSN(SHOW_OBSERVATIONTOWERVIEW{}); });
    sign->run(act::forever(act::sequence({act::fadeTo(seconds, faint), act::fadeTo(seconds, 255)})));
    return sign;
}

const SessionStart prompts("watchtower signs", {[](const Scope& session) {
                               gQuestions->answer<NewObervationTowerPrompt>(session,
                                                                            newObervationTowerPrompt);
                           }});

}  // namespace
