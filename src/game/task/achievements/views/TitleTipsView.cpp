// The tip that announces a title which the lord has just won.

#include "core/Timer.h"
#include "core/messages/Questions.h"
#include "core/player/GuideState.h"
#include "core/player/SessionStart.h"
#include "core/player/User.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/lord/title/TitleMessages.h"
#include "game/lord/title/views/TitlePlate.h"
#include "game/task/achievements/AchievementMessages.h"
#include "game/update/MissingPackage.h"
#include "game/update/Updater.h"
#include "ui/prompts/SlidingNotice.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <deque>

namespace {

// The button leads to the titles tab with this title as the wanted one, or to the package download
// if that opens instead. The notice closes in both cases.
class TitleTipsView : public SlidingNotice {
public:
    explicit TitleTipsView(const std::string& id)
        : SlidingNotice(Form::Full,
                        Data::map({{"id", id}, {"btntext", "word_wear"}, {"tip_type", "FM_NEW_TITLE"}})) {
        constexpr const char* inSmallPackage = "TT30";
        setName("titleTip");
        auto& plate = add(Layout::load("titleTip.layout")).part("plate").make<TitlePlate>(id);
        // While a package is still to be downloaded, the plate borrows the picture of TT30 instead
        // of the won title's own.
        if (gUpdater->isNeedDownloadPackage()) plate.setPicture(TitlePlate::pictureOf(inSmallPackage));
        addButton("word_wear", [this, id] {
            if (!openPackageDownload())
                gSceneMgr->getScene().openView(AchievementTitle{AchievementTitle::Titles, id});
            onClose();
        });
    }
};

/// Shows the tips one after another, in city and world, and none before the guide has let the player go.
class TitleTips : public ModuleBase {
public:
    // Queues the title and tries to show it at once. The timer stays to try again while another
    // tip is up or the moment is wrong, until showNext has emptied the queue.
    void add(const std::string& id) {
        waiting_.push_back(id);
        gTimer->start(timer, {}, scope(), [this](const auto&) { showNext(); });
        showNext();
    }

private:
    static constexpr const char* timer = "NEW_TITLE_TIP";

    static bool isTimeForTips() {
        // The scene is asked for its id only after hasScene() has confirmed that there is one.
        if (!gSceneMgr->hasScene() || !isGuideOver() || isGuideLeading()) return false;
        const SceneId scene = gSceneMgr->getScene().getSceneId();
        return scene == SceneId::CityScene || scene == SceneId::WorldScene;
    }

    void showNext() {
        // A notice that still exists holds back the next; shown_ does not keep it alive. The call
        // to front() below needs a waiting title: add() pushes before it calls, and the timer
        // stops with the last one.
        if (shown_ || !isTimeForTips()) return;
        shown_ = SlidingNotice::show(std::make_unique<TitleTipsView>(waiting_.front()));
        waiting_.pop_front();
        if (waiting_.empty()) gTimer->stop(timer);
    }

    std::deque<std::string> waiting_;
    Weak<Node> shown_;
};

constexpr Module<TitleTips> titleTips;

// Other code announces a title by sending ShowNewTitleTip and need not know these classes. The
// handler is bound to the scope of the session.
const SessionStart tips("title tips", {[](const Scope& session) {
                            gQuestions->obey<ShowNewTitleTip>(
                                session, [](const ShowNewTitleTip& title) { titleTips->add(title.id); });
                        }});

}  // namespace
