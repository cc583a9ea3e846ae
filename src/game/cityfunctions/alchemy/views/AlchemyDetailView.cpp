/*
 * Shows the item that stands in one place of the workshop, with its change time, and offers to
 * start the change or throw the item away. The opening message carries the place as text, and
 * build uses it to ask gAlchemyMgr for the item and its state. Label and button are settled once
 * in build, so they show the state of that moment. A countdown that runs out while the screen is
 * open closes it.
 */
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "core/messages/SoundMessages.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/cityfunctions/alchemy/AlchemyMgr.h"
#include "game/cityfunctions/alchemy/AlchemyTable.h"
#include "game/cityfunctions/alchemy/views/AlchemyItemCell.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/CountDown.h"

/// The item in one place of the workshop: how long its change takes, to start it, or to throw the item away.
class AlchemyDetailView : public UiScreen<SHOW_ALCHEMY_DETAIL_VIEW> {
public:
    // A place without an item opens nothing, so build can count on an item to look up.
    void showUI(const SHOW_ALCHEMY_DETAIL_VIEW& place) {
        if (gAlchemyMgr->checkHaveItem(place.pos_id)) UiScreen::showUI(place);
    }

private:
    void build() override {
        const std::string pos = options().pos_id, item = gAlchemyMgr->getItemIdByPosId(pos);
        Layout& page = add(Layout::load("alchomy_info_view.layout"));
        page.part<Label>("nameLabel").setText(item::getNameById(item));
        page.part("item").add(createAlchemyItem(item));
        page.part<QVButton>("btnClose").onClicked(close);
        // The place and the item are copied into the handler, since it runs long after build has
        // returned.
        page.part<QVButton>("btnDel").onClicked([this, pos, item] {
            _GSN(PLAY_DEFAULT_MUSIC{});
            confirmDeletion(std::stoi(pos), item);
        });

        auto& time = page.part<Label>("timeLabel");
        // An item at rest shows its full change time as a fixed text, and one that is changing
        // shows the time left. An item that is ready to collect gets no text here, so the label
        // keeps what the layout gave it.
        if (!gAlchemyMgr->checkItemIsChanging(pos))
            time.setText(Finished{getTimeString(getChangeTimeById(item))});
        else if (!gAlchemyMgr->checkItemCanGet(pos))
            countDownTo(time, gAlchemyMgr->getEndTimeByPosId(pos).value_or(0),
                        {.ended = {contentScope(), [] { _GSN(REMOVE_ALCHEMY_DETAIL_VIEW{}); }}});

        // This asks about the workshop as a whole and not about this place, so a change in another
        // vessel also leaves the button as a plain OK.
        const bool canStart = !gAlchemyMgr->checkIsChanging();
        auto& button = page.part<QVButton>("btn");
        button.setText(canStart ? "alchemy_5" : "word_ok");
        // The handler keeps the answer the caption was chosen by, so a click does what the button
        // says even if the state has changed since.
        button.onClicked([pos, canStart] {
            if (canStart) _GPHP<HAlchemyProxy>()->requestChangeItem(std::stoi(pos));
            close();
        });
    }

    static void close() {
        _GSN(REMOVE_ALCHEMY_DETAIL_VIEW{});
        _GSN(PLAY_DEFAULT_MUSIC{});
    }

    void confirmDeletion(int pos, const std::string& item) {
        createMsgBox(contentScope(),
                     {.text = _T("alchemy_4", item::getNameById(item)), .titleName = "alchemy_3"},
                     [pos](const MsgBoxAnswer& answer) {
                         answer.close();
                         _GPHP<HAlchemyProxy>()->requestDeleteItem(pos);
                         _GSN(REMOVE_ALCHEMY_DETAIL_VIEW{});
                     });
    }
};

static const ScreenRow<Mediator<AlchemyDetailView, REMOVE_ALCHEMY_DETAIL_VIEW>> row{
    ScreenTable::Common, 84, {"1"}};
