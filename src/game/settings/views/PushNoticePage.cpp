/*
 * Lists the rows of the reminder table, each with a switch for its kind. The switches work on the
 * same states that PushNoticeHelp::check() reads before it passes anything on, so a change counts
 * from the next order; notices already with the phone aren't touched here. Without
 * gPushNotices->isOpen the page is left out, as its switches would have no effect.
 */
#include "base/Text.h"
#include "core/SystemSetting.h"
#include "core/language/LangManager.h"
#include "engine/nodes/NineSlice.h"
#include "engine/widgets/ListView.h"
#include "game/settings/PushNoticeHelp.h"
#include "game/settings/ReminderTable.h"
#include "game/settings/views/SettingPages.h"
#include "game/settings/views/SettingSwitch.h"
#include "ui/widgets/QVLabel.h"

namespace {

/// A kind of notice with its switch. A change is stored at once.
std::unique_ptr<Node> makeRow(const ReminderRow& reminder) {
    // The plate is 8 lower than the row and centred in it, which leaves a gap of 8 between two
    // plates.
    constexpr Size size{SettingPage::size.width - 20, 115};
    auto row = std::make_unique<Node>();
    row->setSize(size);
    row->make<NineSlice>("new_scale9_brown.png", Size{size.width, size.height - 8})
        .setPosition(size.at(anchor::centre));
    row->add(createLabel(
                 {.text = Words::key(reminder.type_key), .size = QVFont::qv_22, .color = QVColor::gold}))
        .setPosition({20, 82});
    // The notice of a finished training names the soldier; here it stands for all of them.
    row->add(createLabel({.text = _T(reminder.key, _T("word_soldiers")),
                          .size = QVFont::qv_18,
                          .color = QVColor::ricewhite,
                          .box = {440, 0}}))
        .setPosition({20, 42});
    // The ids of the table must be the numbers of PN_ID; reminderOf() relies on the same match in
    // the other direction.
    const auto id = PN_ID(reminder.id);
    auto& knob = row->make<SettingSwitch>(gSystemSetting->getPnStateById(id), [id](bool on) {
        // Setting and saving are separate steps, and the callback needs only the id for both.
        gSystemSetting->setPnStateById(id, on);
        gSystemSetting->savePnSetting();
    });
    knob.setName(text::of("notice_", reminder.id));
    knob.setPosition({size.width - 100, size.height / 2});
    return row;
}

std::unique_ptr<Node> makePage() {
    auto page = std::make_unique<Node>();
    page->setSize(SettingPage::size);
    const auto [width, height] = SettingPage::size;
    auto& list = page->make<ListView>(ListViewOptions{.size = {width - 20, height - 2}});
    list.align(anchor::centre, SettingPage::size.at(anchor::centre));
    for (const auto& [id, reminder] : reminders) list.addRow(makeRow(reminder));
    list.scrollToTop();
    return page;
}

const SettingPages::Entry page("notices",
                               {.row = 5, .title = {"remind_tips"}, .make = makePage, .isThere = [] {
                                    return gPushNotices->isOpen;
                                }});

}  // namespace
