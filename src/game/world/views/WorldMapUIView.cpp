/*
 * Shows the place at the centre of the map, a loading wheel, a compass arrow and buttons for
 * search and bookmarks. The view builds its page from a layout, and the mediator ties it to the
 * notifications that come while it is shown. Each of them ends in one call on the view, so the
 * view needs to know nothing of who sends them.
 */
#include "core/language/LangManager.h"
#include "game/world/HWorldCommand.h"
#include "game/world/WorldMgr.h"
#include "game/world/marches/views/Arrow.h"
#include "net/ProxyManager.h"
#include "ui/prompts/QVLoading.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

/// What lies over the map: where the player looks, the way back to his castle and to other places.
class WorldMapUIView : public UiScreen<SHOW_WORLDMAPUIVIEW> {
public:
    void showPlace(MeshId centre) {
        page_->part<Label>("place").setText(_T("world_place", centre.x, centre.y));
    }
    void showLoading(bool isShown) { page_->part("loading").setVisible(isShown); }

    void showCompress() {
        // Showing it again while there is an arrow keeps that arrow instead of making a second
        // one.
        if (!compass_) compass_ = page_->part("compassPlace").make<Arrow>();
    }
    void refershCompress(const REFERSH_COMPRESS& notification) {
        // A refresh can come before the arrow is made or after it is removed, and then does
        // nothing.
        if (compass_) compass_->refershCompress(notification);
    }
    void removeCompress() {
        if (compass_) compass_->remove();
        compass_ = {};
    }

private:
    void build() override {
        stayBelow();
        page_ = add(Layout::load("worldMapUI.layout"));
        page_->part("loading").add(createLoadingWheel());
        page_->part<QVButton>("btnSearch").onClicked([] { _GSN(SHOW_SEARCHVIEW{}); });
        page_->part<QVButton>("btnBookmarks").onClicked([] { _GSN(SHOW_BOOKMARKFOLDERVIEW{}); });
        // Starts at the last centre, or at the player's own place when there is none. The argument
        // of value_or is worked out in either case, so the command must be there even when its
        // place isn't used.
        showPlace(gWorldMgr->getLastCenterMeshId().value_or(_GPHC<HWorldCommand>()->getSelfMeshId()));
    }

    Weak<Layout> page_;
    Weak<Arrow> compass_;
};

namespace {

class WorldMapUIMediator : public Mediator<WorldMapUIView, REMOVE_WORLDMAPUIVIEW> {
public:
    using Mediator::Mediator;

    void registerAllNotificationCode() override {
        Mediator::registerAllNotificationCode();
        // The handlers below keep this reference, so the view must exist for as long as they can
        // be called.
        WorldMapUIView& view = getView();
        whileShown<MOVE_MAP_NODE_MSG>([&view](const auto& map) { view.showPlace(map.centerMeshId); });
        whileShown<SHOW_REQUEST_DATA_LOADING>([&view](const auto& wait) { view.showLoading(wait.isShow); });
        whileShown<SHOW_COMPRESS>([&view](const auto&) { view.showCompress(); });
        whileShown<REFERSH_COMPRESS>([&view](const auto& map) { view.refershCompress(map); });
        whileShown<REMOVE_COMPRESS>([&view](const auto&) { view.removeCompress(); });
    }
};

const ScreenRow<WorldMapUIMediator> row{ScreenTable::World, 2};

}  // namespace
