/*
 * Carries a scene from entering to leaving and opens its views in three ways. openView keeps one
 * view for each name in cache_, openViewEx puts a new one on stack_ each time, and openViewSeq
 * queues requests that go through openView one after another. Cache and stack both get their views
 * from makeView and report to showBackground. The scene holds its layer, mask and quit question by
 * weak handles, so each is tested before use.
 */
#include "ui/scenes/BaseScene.h"

#include "base/Guard.h"
#include "base/Log.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "core/player/GuideState.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "engine/nodes/Keys.h"
#include "ui/dialogs/QVEnquireTipsView.h"
#include "ui/scenes/GuideMask.h"
#include "ui/scenes/NextScene.h"
#include "ui/scenes/SceneMessages.h"
#include "ui/scenes/SceneMgr.h"

BaseScene::BaseScene(SceneId id)
    : id_(id),
      cache_([this](bool visible) { showBackground(visible); }),
      stack_([this](bool visible) { showBackground(visible); }) {
    engine().beginScene();
}

BaseScene::~BaseScene() = default;

void BaseScene::onNodeEvent(NodeEvent event) {
    if (event == NodeEvent::Enter) {
        // The mask comes before onEnter, because setGuideRect does nothing without one and
        // whatever onEnter starts may already want an opening.
        createGuideMask();
        onEnter();
    }
    if (event == NodeEvent::Exit) onExit();
}

void BaseScene::onEnter() {
    log::info(className(*this), " onEnter");
    Phone& phone = engine().machine().phone;
    phone.listen(scope(), Phone::toForeground, [this](const std::string&) { onEnterForeground(); });
    phone.listen(scope(), Phone::toBackground, [this](const std::string&) { onEnterBackground(); });
    listenToKeys();
    // These callbacks may open views, so a derived scene sets its own UI layer before it calls
    // this method. Otherwise getUILayer creates a plain one for them.
    if (gNextScene) gNextScene->run(id_);
    gEvent->dispatchTaskEvent(EnterScene{*this});
}

void BaseScene::onExit() {
    log::info(className(*this), " onExit");
    gEvent->dispatchTaskEvent(ExitScene{*this});
}

// --- The back key

void BaseScene::listenToKeys() {
    const std::string system = engine().machine().phone.system();
    const bool isDesktop = system == "windows";
    const auto listen = [this, isDesktop] {
        engine().keys().pressed.connect(scope(), [this, isDesktop](int key) {
            if (key == Keys::back) askToQuit();
            if (key == Keys::graveAccent && isDesktop) tell(ToggleConsole{});
        });
    };
    // On a system other than these two, no key is listened to.
    if (isDesktop) listen();
    if (system == "android") after(0.5f, listen);  // the press that left the old scene is over by then
}

void BaseScene::askToQuit() {
    // The handle empties when the question goes, so pressing again while it is open does nothing.
    // If nobody answers ExitGameBySDK, the game asks by itself.
    if (quitQuestion_ || ask(ExitGameBySDK{}).value_or(false)) return;
    quitQuestion_ = createEnquiry(scope(), {.text = "signOut_tips"}, [](bool yes) {
        if (yes) engine().machine().phone.quit();
    });
}

/// A scene that goes needs no background any more.
void BaseScene::showBackground(bool visible) {
    if (isRunning()) setBackgroundVisible(visible);
}

Node& BaseScene::getUILayer() {
    if (!uiLayer_) uiLayer_ = add(std::make_unique<Node>(), SceneMgr::TOP_LEVEL_1);
    return *uiLayer_.get();
}

// --- Views

BaseView* BaseScene::makeView(const ViewArguments& arguments, Node* parent) {
    const ViewKind* kind = Views::has(arguments.name()) ? Views::find(arguments.name()) : nullptr;
    if (!kind) {
        log::info("no view is built in for ", arguments.name());
        return nullptr;
    }
    auto made = kind->make(arguments);
    guarded(kind->path, [&] { made->init(); });
    made->align(anchor::centre, engine().screen().at(anchor::centre));
    BaseView& view = (parent ? *parent : getUILayer()).add(std::move(made), gSceneMgr->zOrder());
    return view.parent() ? &view : nullptr;  // one that has nothing to show goes at once
}

BaseView* BaseScene::openView(const ViewArguments& arguments, Node* parent) {
    BaseView* view = cache_.find(arguments.name());
    // A covered view is destroyed and built anew from these arguments, unless it is shared. One
    // that is hidden or on top is used again and only told of the new arguments.
    if (view && view->isCovered() && !view->isShared()) {
        cache_.remove(*view, true);
        view = nullptr;
    }
    if (!view) {
        view = makeView(arguments, parent);
        if (!view) return nullptr;
        cache_.add(arguments.name(), *view);
        view->onOpened();
    } else {
        view->onOpenedAgain(arguments);
        if (!view->getBolOnScaleShow()) {
            view->setVisible(true);
            view->showEffect();
            view->onOpened();
        }
    }
    // Reached by new and reused views alike. A view that makeView refused has returned before this
    // and never enters the cache.
    cache_.open(*view);
    return view;
}

BaseView* BaseScene::openViewEx(const ViewArguments& arguments, Node* parent) {
    BaseView* view = makeView(arguments, parent);
    if (view) stack_.open(arguments.name(), *view);
    return view;
}

void BaseScene::openViewSeq(const ViewArguments& arguments, Node* parent) {
    if (!isGuideOver()) return;
    sequence_.push_back({arguments, parent});
    // The request on display stays at the front until its view has gone, so a size of 1 means that
    // nothing was showing or waiting. Of three calls in a row, the first opens and the other two
    // wait.
    if (sequence_.size() == 1) openFirstOfSequence();
}

void BaseScene::openFirstOfSequence() {
    while (!sequence_.empty() && !openOfSequence(sequence_.front())) sequence_.pop_front();
}

bool BaseScene::openOfSequence(const Request& request) {
    // If the parent has gone in the meantime, the handle gives null and the view goes to the UI
    // layer.
    BaseView* view = openView(request.arguments, request.parent.get());
    if (!view) return false;
    shownOfSequence_ = view;
    view->onEvent([this, view](NodeEvent event) {
        // The handle is cleared at the first exit, so a further handler on the same view returns
        // here and only one request is popped.
        if (event != NodeEvent::Exit || shownOfSequence_.get() != view) return;
        shownOfSequence_ = {};
        // The next frame, since the old view still goes; never when the whole scene does.
        after(0, [this] {
            sequence_.pop_front();
            openFirstOfSequence();
        });
    });
    return true;
}

// --- The guide mask

void BaseScene::createGuideMask() {
    // Removes the old mask first, so that calling this again does not stack two.
    closeGuideMask();
    if (!isGuideLeading()) return;
    guideMask_ = add(std::make_unique<GuideMask>(), SceneMgr::GUIDE_LEVEL_2);
}

void BaseScene::closeGuideMask() {
    if (guideMask_) guideMask_->remove();
}

void BaseScene::setGuideRect(Vec2 centre, Size size) {
    // A centre of (300, 200) and a size of 100 by 60 open the rectangle at (250, 170).
    if (guideMask_)
        guideMask_->open({centre.x - size.width / 2, centre.y - size.height / 2, size.width, size.height});
}

Rect BaseScene::getLastGuideRect() const { return guideMask_ ? guideMask_->opening() : Rect{}; }
