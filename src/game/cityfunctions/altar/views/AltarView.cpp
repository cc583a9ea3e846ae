/*
 * Shows the altar's effects at its present level and a countdown for the strengthening that is
 * still running. build draws at once from what HAltarCommand holds and then asks the server, and
 * SC_ALTAR_VIEW_DATA brings the screen back to refershUI with the new times.
 */
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/Bar.h"
#include "engine/widgets/ListView.h"
#include "game/city/BuildingTable.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/cityfunctions/altar/HAltarCommand.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/QVButton.h"

/// What the altar gives, and how long an execution still strengthens the player.
class AltarView : public UiScreen<SHOW_ALTAR_VIEW> {
public:
    void refershUI() override {
        const HAltarCommand& altar = *_GPHC<HAltarCommand>();
        page_->part<FrameLayout>("frame").title().setText(
            _T("castle_tips14", _T("build_name_B16").text, altar.getLv()));
        auto& list = page_->part<ListView>("ListView_1");
        // A refresh fills the same list again, so the rows of the last one must go first.
        list.removeRows();
        for (const auto& [id, value] : building::getEffectShow(building::altar, altar.getLv()).entries()) {
            auto cell = Layout::load("altarViewCell.layout");
            cell->part<Label>("name").setText(_T(id));
            cell->part<Label>("value").setText(Finished{"+" + value.text()});
            list.addRow(std::move(cell));
        }
        showBuff(altar.getData());
    }

private:
    void build() override {
        page_ = &add(Layout::load("altarVIewNode.layout"));
        page_->part<QVButton>("btnClose").onClicked([] {
            _GSN(REMOVE_ALTAR_VIEW{});
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
        refershUI();
        _GPHP<HAltarProxy>()->requestPrisonAltar();
    }

    void showBuff(const HAltarCommand::Altar& altar) {
        Node& place = page_->part("loadingNode");
        auto& label = page_->part<Label>("loadingNode.labelDes");
        // Both times are 0 until the first reply, so the place stays hidden till the server has
        // told of a period that is still running.
        place.setVisible(getServerTime() < altar.endTime);
        // An earlier refresh may have left a countdown on this label, and it must not run on for a
        // period that no longer holds.
        if (!place.isVisible()) return stopCountDown(label);
        // The start gives the bar its full span: from 1000 to 4600, a quarter of it has passed at
        // 1900. At the end the place hides itself without another request. That handler is tied to
        // the label's scope, so it does not outlive the label.
        countDownTo(label, altar.endTime,
                    {.caption = _T("word_duration").text,
                     .start = altar.startTime,
                     .bar = page_->part<Bar>("loadingNode.LoadingBar"),
                     .ended = {label.scope(), [&place] { place.setVisible(false); }}});
    }

    Layout* page_ = nullptr;
};

static const ScreenRow<Mediator<AltarView, REMOVE_ALTAR_VIEW, SC_ALTAR_VIEW_DATA>> row{ScreenTable::City, 16};
