/*
 * Connects messages to the main screen, so that their senders needn't know it. Registration runs
 * in three groups: the screen's own operations, those of its rooms, and the badges. The helpers at
 * the end turn a method, a room's method or a button's name into a listener and drop the message
 * itself; where its content matters, the listener is written out.
 */
#include "core/messages/GlobalEvent.h"
#include "game/guild/GuildMessages.h"
#include "game/hud/views/HudGuests.h"
#include "game/hud/views/LordPanel.h"
#include "game/hud/views/MainUIView.h"
#include "game/hud/views/QuickTasks.h"
#include "game/hud/views/ResourcePanel.h"
#include "game/lord/LordMessages.h"
#include "game/redtips/RedTipMessages.h"
#include "game/world/WorldMessages.h"
#include "ui/screens/Mediator.h"

namespace {

/// Tells the main screen, or the room of it that is concerned, what has changed.
class MainUIMediator : public Mediator<MainUIView, REMOVE_MAINUIVIEW> {
public:
    using Mediator::Mediator;

    void registerAllNotificationCode() override {
        // The override hides the base's registration, so it has to be called here.
        Mediator::registerAllNotificationCode();
        registerButtons();
        registerRooms();
        registerRedTips();
    }

private:
    void registerButtons() {
        on<UPDATE_MAINUI_BUTTON>(&MainUIView::updateUIButtom);
        on<LORD_LEVEL_UP>(&MainUIView::onLordLevelUp);
        on<REMOVE_JOIN_GUILD_REMIND>(&MainUIView::removeGuideRemindView);
        // Needs the offset from the message, which `on` would drop.
        whileShown<UPDATE_MAINUI_LEFT_POS>(
            [this](const auto& notch) { getView().updateLeftUIPos(notch.offset); });
        whileShown<SHOW_TASKQUICKGUILDVIEW>(
            [this](const auto& show) { getView().part<QuickTasks>("tasks").showTaskQuickGuide(show.out); });
    }

    void registerRooms() {
        on<REFERSH_LORD_STATE>("lord", &LordPanel::refershLordState);
        on<UPDATE_ACTION_POWER_DATA>("lord", &LordPanel::updateActionPower);
        on<UPDATE_MAINUI_RIGHT_BAR>("resources", &ResourcePanel::updateRightUIBar);
        on<SHOW_QUICK_LEAD_TASK>("tasks", &QuickTasks::createQuickLeadTask);
        on<REMOVE_TASKQUICKGUILDVIEW>("tasks", &QuickTasks::removeQuickLeadTask);
        on<CHECK_QUICK_LEAD_TASK_GUIDE>("tasks", &QuickTasks::checkQuickLeadTaskGuide);
        on<UPDATE_OBSERVATION_TOWER_PROMPT>("guests", &HudGuests::updateObervationTower);
        on<REDTIP_GUILD_HELP_NUMS>("guests", &HudGuests::refershRedTip_GuildHelp);
        on<LORD_SWORD_CHANGE>("guests", &HudGuests::onLordSwordChange);
        // This one comes through `gEvent` and is bound to the view's scope. It only sends
        // LORD_SWORD_CHANGE on, which reaches the guests through the line above.
        gEvent->addTaskListener<HISTORY_SWORD_UP>(getView().scope(),
                                                  [](const auto&) { _GSN(LORD_SWORD_CHANGE{}); });
    }

    void registerRedTips() {
        on<REDTIP_MAIN_UI_VIEW>(&MainUIView::refershRedTips);
        // The name must be both a button's id and a row of `badges` in the main screen; otherwise
        // the message changes nothing. "GIFT" has a row but no message here, so its badge is
        // renewed only together with all the others.
        onBadge<REDTIP_MAIL_UNREAD_TOTAL_NUMS>("MAIL");
        onBadge<REDTIP_LORD_IN_MAIN_UI_VIEW>("LORD");
        onBadge<REDTIP_HERO_IN_MAIN_UI_VIEW>("HERO");
        onBadge<REDTIP_GUILD_IN_MAIN_UI_VIEW>("UNION");
        onBadge<REDTIP_WELFARE_NUMS>("ACTIVITY_GATHER");
        onBadge<RED_TIP_MARCH_NUMS>("MARCH");
        onBadge<REDTIP_INCREASE_TOTAL_NUMS>("INCREASE");
    }

    template <class Code>
    void on(void (MainUIView::*operation)()) {
        whileShown<Code>([this, operation](const Code&) { (getView().*operation)(); });
    }
    // `Room` follows from the method pointer, so it must fit the part of that name in the layout.
    // The room is looked up for each message and not at registration, because parts can be reached
    // only while the screen is shown.
    template <class Code, class Room>
    void on(const char* name, void (Room::*operation)()) {
        whileShown<Code>(
            [this, name, operation](const Code&) { (getView().template part<Room>(name).*operation)(); });
    }
    template <class Code>
    void onBadge(const char* button) {
        whileShown<Code>([this, button](const Code&) { getView().refershRedTip(button); });
    }
};

const ScreenRow<MainUIMediator> row{ScreenTable::Common, 60};

}  // namespace
