#include "core/Edition.h"
#include "core/messages/Questions.h"
#include "core/player/SessionStart.h"
#include "engine/Engine.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/TextField.h"
#include "game/gm/GmMessages.h"
#include "game/gm/OpenTool.h"
#include "game/gm/console/ConsoleCommands.h"
#include "ui/scenes/SceneMessages.h"
#include "ui/screens/Views.h"

namespace {

/// The developers' command line. The return key runs what is typed; any end of the typing closes it.
class ConsoleView : public BaseView {
public:
    void init() override {
        setSize(engine().screen());
        auto& field = add(Layout::load("ConsoleViewLayout.layout")).part<TextField>("consoleText");
        field.returned.connect(scope(), [this, &field] { line_ = field.text(); });
        field.ended.connect(scope(), [this] { close(); });
        // The key that has opened the console still brings its letter in this frame.
        after(0, [&field] { field.beginTyping(); });
    }

private:
    /// The line may well replace the scene, so the console is gone by then.
    void close() {
        const std::string line = line_;
        gSceneMgr->getScene().removeView(*this);
        if (!line.empty()) onCmd(line);
    }

    std::string line_;
};
const ViewRow<ConsoleView> row{"app.View.Console.ConsoleView", DeveloperConsole{}};

void onPress() {
    if (!gSceneMgr->hasScene()) return;
    BaseScene& scene = gSceneMgr->getScene();
    if (BaseView* console = scene.getView<DeveloperConsole>())
        scene.removeView(*console);
    else
        openTool(DeveloperConsole{});
}

const SessionStart key("developers' console", {[](const Scope& session) {
                           if (gEdition->hasDeveloperTools)
                               gQuestions->obey<ToggleConsole>(session,
                                                               [](const ToggleConsole&) { onPress(); });
                       }});

}  // namespace
