/*
 * A small dialog whose button opens the founding dialog through CreateGuild and, once that reports
 * success, makes way for the guild's main view.
 */
#include "engine/layout/Layout.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/joining/GuildJoiningMessages.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

class GuildFreeCreateTipsView : public QVCommonFrame {
public:
    GuildFreeCreateTipsView()
        : QVCommonFrame(
              {.title = "word_CreateFree", .style = FRAME_STYLE::eMin, .dialog = {.addMask = false}}) {}

private:
    void createBase() override {
        const Layout& page = content().add(Layout::load("guildFreeCreateTips.layout"));
        page.part<QVButton>("btnCreate").onClicked([this] {
            gSceneMgr->getScene().openView(CreateGuild{[this, me = scope().watch()](bool founded) {
                if (!founded) return;
                // The founding dialog may answer after this one has gone, so `me` is tested before
                // onClose() touches `this`. The next line needs only gSceneMgr and runs either
                // way.
                if (me) onClose();
                gSceneMgr->getScene().openView(GuildMain{});
            }});
        });
    }
};

static const ViewRow<GuildFreeCreateTipsView> row{"app.View.Guild.GuildFreeCreateTipsView",
                                                  GuildFreeCreateTips{}};
