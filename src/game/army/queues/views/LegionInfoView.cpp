/*
 * Lists the marches held by the world command, one cell for each, and rebuilds the whole list on
 * every refresh. build has to load the page first, since refershUI reaches the list through page_.
 * Without a world command the list stays empty and the "noMarch" part shows.
 */
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/army/ArmyMessages.h"
#include "game/army/queues/QueueMessages.h"
#include "game/army/queues/views/LegionInfoCell.h"
#include "game/world/SWorldCommand.h"
#include "game/world/WorldMessages.h"
#include "net/ProxyManager.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

/// The player's marches, the oldest first.
class LegionInfoView : public UiScreen<SHOW_LEGIONINFOVIEW> {
    void build() override {
        page_ = &add(Layout::load("LegionInfoVIewNode.layout"));
        page_->part<QVButton>("btnClose").onClicked([] {
            _GSN(REMOVE_LEGIONINFOVIEW{});
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
        refershUI();
    }

public:
    void refershUI() override {
        std::vector<const MarchQueueDataStruct*> marches;
        if (const SWorldCommand* world = _GPSC<SWorldCommand>())
            for (const auto& [id, march] : world->marchQueueData()) marches.push_back(march.get());
        // Marches with the same start time keep the order of the world's map, so rows don't trade
        // places between refreshes.
        std::ranges::stable_sort(marches, {}, &MarchQueueDataStruct::startTime);

        auto& list = page_->part<ListView>("marches");
        list.removeRows();
        // The pointers are borrowed for this call; the cell is given the march itself.
        for (const MarchQueueDataStruct* march : marches)
            list.addRow(std::make_unique<LegionInfoCell>(*march));
        page_->part("noMarch").setVisible(marches.empty());
    }

private:
    Layout* page_ = nullptr;
};

static const ScreenRow<Mediator<LegionInfoView, REMOVE_LEGIONINFOVIEW, UPDATE_LEGIONINFOVIEW>> row{
    ScreenTable::Common, 9};
