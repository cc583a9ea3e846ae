/*
 * Follows one march by its id and keeps no copy of it: each redraw looks it up again, first in the
 * player's own queue, then among the marches on the map. Where it is found decides between showOwn
 * with orders and showOther without. A timer redraws the screen every second and closes it once
 * neither place knows the march. Both ways end in show, which takes the form of the player's own
 * marches.
 */
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "core/player/User.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "game/army/queues/views/MarchButtons.h"
#include "game/world/SWorldCommand.h"
#include "game/world/WorldMessages.h"
#include "game/world/WorldMgr.h"
#include "game/world/marches/MarchQueueInfoMgr.h"
#include "net/ProxyManager.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVProgressBar.h"

#include <cmath>

namespace {

// Gives null for an unknown id. The map goes on owning the march, so the pointer is for use at
// once and not for keeping.
template <class March>
const March* find(const SWorldCommand::ById<March>& marches, const std::string& id) {
    const auto found = marches.find(id);
    return found == marches.end() ? nullptr : found->second.get();
}

}  // namespace

/// A march that was touched on the map: whose it is, where it goes and when it arrives. To one of his own the
/// player gives orders.
class MarchInfoView : public UiScreen<SHOW_MARCH_INFO_VIEW> {
    void build() override {
        page_ = &add(Layout::load("marchInfoView.layout"));
        page_->part<QVButton>("btnClose").onClicked([this] { removeUI(); });
        bindMarchButtons(*page_, options().marchId, [this] { removeUI(); });
        // times doubles as the test for whether the march still exists; an empty result removes
        // the screen instead of leaving an old march on it.
        every(1, [this] { times() ? refershUI() : removeUI(); });
        refershUI();
    }

    void showOwn(const MarchQueueDataStruct& march) {
        show(march, gUser->getModuleData("lordInfo")["name"].text());
        page_->part("orders").setVisible(true);
        showMarchButtons(*page_, march);
        page_->part<LayoutBox>("orders").layOut();
    }

    void showOther(const MarchDataStruct& other) {
        // Somebody else's march is put into the form that getMarchInfoTitle takes. Only type,
        // state, both ends and the target's name are filled in; the rest keeps its defaults, so
        // show mustn't rely on other fields without filling them here.
        MarchQueueDataStruct march;
        march.type = other.type;
        march.state = other.state;
        march.startX = other.startX;
        march.startY = other.startY;
        march.endX = other.endX;
        march.endY = other.endY;
        march.targetName = WorldMgr::getPlaceName(other.endMeshId()).text;
        // The guild's short form goes in brackets before the name, as in "[RAV] Aldous"; without a
        // guild the name stands alone.
        show(march, (other.guildName.empty() ? "" : "[" + other.guildName + "] ") + other.userName);
        page_->part("orders").setVisible(false);
    }

    void show(const MarchQueueDataStruct& march, const std::string& lord) {
        const MarchQueueInfoMgr::Title title = MarchQueueInfoMgr::getMarchInfoTitle(march);
        page_->part<Label>("lord").setText(Finished{lord});
        page_->part<Label>("doing").setText(title.title);
        page_->part<Label>("target").setText(title.target);
        // A title without an icon leaves the picture as it was.
        if (!title.icon.empty()) page_->part<Sprite>("icon").setPicture(title.icon);
    }

    /// On the server's clock; the march may be hurried meanwhile. Nothing once it is over.
    std::optional<std::pair<double, double>> times() const {
        // The own queue is asked first here as in refershUI, so that the times belong to the same
        // march that is shown.
        if (const auto* own = find(world().marchQueueData(), options().marchId))
            return std::pair(own->startTime, own->endTime);
        if (const auto* march = find(world().marchData(), options().marchId))
            return std::pair(march->startTime, march->endTime);
        return {};
    }
    static const SWorldCommand& world() { return *_GPSC<SWorldCommand>(); }

public:
    /// It may have arrived or turned round meanwhile, and takes other orders then.
    void refershUI() override {
        if (const auto* own = find(world().marchQueueData(), options().marchId))
            showOwn(*own);
        else if (const auto* march = find(world().marchData(), options().marchId))
            showOther(*march);
        // If the march is gone, both times are 0, `left` falls below zero and the bar is hidden.
        const auto [start, end] = times().value_or(std::pair(0.0, 0.0));
        const double left = end - getServerTime();
        auto& bar = page_->part<QVProgressBar>("progress");
        // Asking for `end > start` also keeps the division below from having a zero or negative
        // length.
        bar.setVisible(left > 0 && end > start);
        if (!bar.isVisible()) return;
        bar.text().setText(_T("march_state_1", getTimeString(std::floor(left))));
        // The bar shows the part of the way already done. For a march from 100 to 300 seen at 250,
        // 50 are left of 200, which gives 1 - 0.25 = 0.75.
        bar.updateSale(float(1 - left / (end - start)));
    }

private:
    Layout* page_ = nullptr;
};

static const ScreenRow<Mediator<MarchInfoView>> row{ScreenTable::World, 31, {"m1"}};
