/*
 * Builds one row of the chat list from an entry that holds either a player's message or a system
 * line. The constructor picks the branch; each branch creates its nodes and takes the row's height
 * from the measured text, so rows differ in height. Taps don't change the row itself: they send
 * notifications that open, close or fill other screens. A row is a snapshot, since age and
 * translation are read once while it is built, so newer values need a new row.
 */
#include "game/chat/views/ChatBoxCell.h"

#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/RichText.h"
#include "game/chat/views/ChatTexts.h"
#include "game/general/HManagerCommand.h"
#include "game/guild/GuildLooks.h"
#include "game/platform/ShieldMgr.h"
#include "game/world/SWorldCommand.h"
#include "game/world/map/MapFocus.h"
#include "net/ProxyManager.h"
#include "ui/icons/VipSign.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

constexpr float tapTolerance = 10;  // a longer way scrolls the list

// Entries count milliseconds and getServerTime() seconds, hence the division: an entry of 90000 at
// server time 150 is 60 seconds old.
Finished age(double milliseconds) { return {changeTimeFormat(getServerTime() - milliseconds / 1000)}; }

/// VIP badge, grade and name, as far as the author has them.
void fillHead(LayoutBox& head, const ChatDataStruct& message) {
    // An empty string and "0" both mean that there is no badge to show.
    if (!message.vipActive.empty() && message.vipActive != "0") {
        auto& badge = head.make<VipLevel>(message.vipLv);
        badge.setScale(0.7f);
    }
    // The message carries the grade as text, so each known status is written as a decimal number
    // to compare: status 3 matches "3".
    const auto grade = std::ranges::find(guildGrades, message.grade, [](const GuildGrade& known) {
        return std::to_string(static_cast<int>(known.status));
    });
    // Without a guild tag, or with a grade that the table doesn't know, the icon is left out and
    // the name still follows.
    if (!message.gSN.empty() && grade != guildGrades.end()) {
        auto& icon = head.make<Sprite>(grade->icon());
        icon.setScale(0.65f);
    }
    auto& name = head.make<RichText>(RichTextOptions{.color = QVColor::artgold});
    name.setRuns({{.text = withGuildTag(message.gSN, message.name)}});
    head.layOut();
}

// The caller has sorted out lines without a link. A place closes the chat, while a rally opens its
// own view.
void follow(const LineLink& link) {
    if (const auto* place = std::get_if<MapPlace>(&link)) {
        meshIdGoto(*place);
        _GSN(REMOVE_CHATBOX_VIEW{});
    } else if (const auto* rally = std::get_if<RallyLink>(&link)) {
        const auto& rallies = _GPSC<SWorldCommand>()->massData();
        const auto found = rallies.find(rally->massId);
        // The rally is looked up at the tap, not when the line was written, so it may be gone by
        // now; then a prompt appears and the chat stays open.
        if (found == rallies.end()) return showMsg("rally_function_12");
        _GSN(SHOW_PARTAKEMASSVIEW{.options = *found->second});
    }
}

}  // namespace

ChatBoxCell::ChatBoxCell(const ChatEntry& entry) {
    if (const auto* message = std::get_if<std::shared_ptr<const ChatDataStruct>>(&entry))
        createChatMsgNode(**message);
    else
        createSystemMsgNode(*std::get<std::shared_ptr<const AddSystemMessage>>(entry));
}

void ChatBoxCell::createChatMsgNode(const ChatDataStruct& message) {
    setName("line_" + message.msgId);
    auto& page = add(Layout::load("chatCell.layout"));
    fillHead(page.part<LayoutBox>("head"), message);
    page.part<Label>("time").setText(age(message.time));

    // The pointer becomes a bool here: null means that no translation has come yet.
    const bool isTranslated = _GPSC<SChatCommand>()->getTranslation(message.msgId);
    auto& content =
        page.part("content").make<RichText>(RichTextOptions{.color = QVColor::ricewhite, .width = 600});
    // Only the original text gets its place coloured; a translation is shown as one plain run.
    content.setRuns(isTranslated ? std::vector<RichRun>{{.text = shownContent(message)}}
                                 : withPlace(message.content));
    content.align(anchor::leftTop, {});
    auto& portrait = page.part("portrait").add(newHeroImg({}, message.head));

    // The place is sought in the original even when a translation is shown, so the choice box can
    // still offer it.
    const auto place = findPlace(message.content);
    const SHOW_CHATCHOOSEBOX_VIEW choice{message.name, message.uid,
                                         place ? std::optional(place->place) : std::nullopt};
    // Text and portrait open the same box. Each handler holds its own copy of the choice and needs
    // nothing from the message later.
    for (Node* part : {static_cast<Node*>(&content), static_cast<Node*>(&portrait)})
        part->onTap(
            [choice] {
                _GSN(PLAY_DEFAULT_MUSIC{});
                _GSN(choice);
            },
            tapTolerance);

    const bool canTranslate = !gShieldMgr->isHideTranslateBtn();
    page.part("btnTranslate").setVisible(canTranslate);
    page.part("translate").setVisible(canTranslate);
    if (isTranslated) page.part<Label>("translate").setText("translated_d");
    page.part<QVButton>("btnTranslate").onClicked([id = message.msgId, text = message.content] {
        // Asked again at the click, because a translation may have arrived after this row was
        // built; a second request would be needless.
        if (!_GPSC<SChatCommand>()->getTranslation(id))
            _GPHP<HManagerProxy>()->wordTranslate(id, text, gLanguage->getNowLang());
    });

    // The text grows downwards from the top, and the cell with it.
    constexpr float margin = 50, least = 100;
    // A text 200 high makes a row of 250; one of 30 would give 80 and is raised to 100.
    const float height = std::max(content.size().height + margin, least);
    page.part("body").setPosition({0, height});
    page.part("ground").setSize({page.size().width, height});
    setSize({page.size().width, height});
}

void ChatBoxCell::createSystemMsgNode(const AddSystemMessage& line) {
    constexpr float width = 854, margin = 12;
    setName("notice");
    auto text = std::make_unique<RichText>(RichTextOptions{.color = QVColor::yellow, .width = 700});
    // System lines are parsed as markup, unlike the players' texts, which go in as runs.
    text->setMarkup(line.markup);
    // The size has to stand before the next lines, which read it for the background and for
    // centring. A text 26 high gives a row of 50.
    setSize({width, text->size().height + 2 * margin});
    make<NineSlice>("new_scale9_tips.png", size()).align(anchor::leftBottom, {});
    add(std::move(text)).align(anchor::left, {16, size().height / 2});
    auto& time = add(createLabel({.text = age(line.time), .size = 16, .color = QVColor::lightbrown}));
    time.align(anchor::right, {width - 12, size().height / 2});
    // A line that leads nowhere gets no tap handler at all.
    if (std::holds_alternative<std::monostate>(line.link)) return;
    onTap(
        [link = line.link] {
            _GSN(PLAY_DEFAULT_MUSIC{});
            follow(link);
        },
        tapTolerance);
}
