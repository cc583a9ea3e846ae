/*
 * Shows the last one or two messages of a channel in a strip that opens the full chat when tapped.
 * build() loads the page and calls fit(), which sizes the strip, makes the list and ends in
 * refershUI(); from then on the mediator's notifications call whichever of these steps is needed.
 * `channel_` is shared by all of them: it selects the messages, the button shown, the page that
 * opens and whether the sign may blink.
 */
#include "core/messages/Questions.h"
#include "core/messages/SoundMessages.h"
#include "engine/Engine.h"
#include "engine/layout/Layout.h"
#include "engine/text/RichText.h"
#include "engine/widgets/ListView.h"
#include "game/chat/SChatCommand.h"
#include "game/chat/views/ChatTexts.h"
#include "game/guild/HGuildCommand.h"
#include "game/hud/FunctionPlaceMessages.h"
#include "game/hud/HudMessages.h"
#include "game/redtips/RedTips.h"
#include "net/ProxyManager.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <iterator>

namespace {

/// The newest lines of one channel, below the main screen.
class ChatBlockView : public UiScreen<SHOW_CHATBLOCK_VIEW> {
public:
    void showChannel(int channel) {
        channel_ = channel;
        refershUI();
    }

    /// The newest line from its beginning, and the one before if there is room for both.
    void refershUI() override {
        // Checked on each refresh, so a player who is no longer in a guild falls back to the world
        // channel even if the guild's was asked for.
        if (!_GPHC<HGuildCommand>()->hasGuild()) channel_ = SChatCommand::World;
        const bool isGuild = channel_ == SChatCommand::Guild;
        // Showing the guild's lines counts as having seen them. This comes before refreshTips(),
        // which reads the same number.
        if (isGuild) gRedTips->guildChatNums.set(0);
        page_->part("openWorldWindow").setVisible(!isGuild);
        page_->part("openGuildWindow").setVisible(isGuild);

        const auto& messages = _GPSC<SChatCommand>()->messages(channel_);
        list_->removeRows();
        const float height = list_->view().height;
        if (!messages.empty()) {
            auto newest = createLine(messages.back());
            // Null if there is only one message. The line has to be built before it is known to
            // fit, because its height depends on how its text wraps.
            auto before = messages.size() > 1 ? createLine(*std::prev(messages.end(), 2)) : nullptr;
            // In a view of 50, lines of 20 and 25 both fit, but with 20 and 35 only the newest is
            // shown.
            if (before && before->size().height + newest->size().height <= height)
                list_->addRow(std::move(before));
            list_->addRow(std::move(newest));
        }
        const float free = height - list_->content().size().height;
        // Spare room is split evenly: content of 30 in a view of 40 is moved by 5. Content of 60
        // gives -20, which puts its top at the top of the view and lets the end run out below.
        list_->setOffset({0, free > 0 ? free / 2 : free});
        refreshTips();
    }

    /// The sign blinks while the guild has said something that the player hasn't seen.
    void refreshTips() {
        constexpr int blinking = 1;
        Node& sign = page_->part("newMsg");
        // The sign is for the world channel only, since the guild's own lines are on view in the
        // other.
        const bool isNew = channel_ == SChatCommand::World && gRedTips->guildChatNums.get() > 0;
        sign.setVisible(isNew);
        if (!isNew) return sign.stop(blinking);
        // Refreshes come often, and starting again each time would keep the blinking from running
        // evenly.
        if (!sign.isActing(blinking))
            sign.run(act::forever(act::sequence({act::fadeIn(0.5f), act::fadeOut(0.5f)})), blinking);
    }

    /// Between the way out of the scene and the bottom bar, which grows to the left.
    void fit() {
        constexpr float halfButton = 45, gap = 6, margin = 8;
        // The leftmost place of the bottom bar sets the limit, and without an answer it is the
        // screen's edge. On a screen of 1000 with places at 900 and 800, `right` becomes 755, and
        // the strip ends at 749 after the gap.
        float right = engine().screen().width;
        for (const Vec2 place : ask(FunctionPlaces{MAINUI_POS::MP_Buttom}).value_or(std::vector<Vec2>{}))
            right = std::min(right, place.x - halfButton);
        Node& strip = page_->part("strip");
        const Size size{right - gap - strip.position().x, strip.size().height};
        strip.setSize(size);
        page_->part("bg").setSize(size);
        // The list gets its size when it is made, so a new width calls for a new list. It is null
        // on the first call after build().
        if (list_) list_->remove();
        const float left = page_->part("openWorldWindow").box().right() + margin;
        list_ = &strip.make<ListView>(
            ListViewOptions{.size = {size.width - left - margin, size.height - margin}});
        list_->setPosition({left, margin / 2});
        list_->setName("lines");
        // The lines take no touches, which leaves taps on them to the strip below.
        list_->setTouchable(false);
        // The new list is empty, and its lines must wrap to the new width.
        refershUI();
    }

private:
    void build() override {
        // Takes the selected channel only the first time. If the view is built again, the channel
        // it last showed is kept.
        if (channel_ == 0) channel_ = _GPSC<SChatCommand>()->getSelectChanle();
        stayBelow();
        page_ = &add(Layout::load("chatBlock.layout"));
        // Must be cleared before fit(), which would otherwise try to remove a list left from an
        // earlier page.
        list_ = nullptr;
        const auto open = [this] {
            _GSN(PLAY_DEFAULT_MUSIC{});
            // `channel_` is read at the tap, so the chat opens on the channel shown then and not
            // on the one from the time of building.
            _GSN(SHOW_CHATBOX_VIEW{.page = channel_});
        };
        page_->part("strip").onTap(open);
        page_->part<QVButton>("openWorldWindow").onClicked(open);
        page_->part<QVButton>("openGuildWindow").onClicked(open);
        fit();
    }

    // Needs `list_`, whose width the text wraps to. The text sits in a plain node of the full
    // width, whose height follows from the wrapped text and is what refershUI() measures.
    std::unique_ptr<Node> createLine(const ChatEntry& entry) const {
        const float width = list_->size().width;
        auto line = std::make_unique<Node>();
        auto& text = line->make<RichText>(RichTextOptions{.color = QVColor::ricewhite, .width = width});
        // An entry holds either a player's message, which is shortened into runs, or a system
        // message, which brings its own markup.
        if (const auto* message = std::get_if<std::shared_ptr<const ChatDataStruct>>(&entry))
            text.setRuns(withPlace(shortLine(**message)));
        else
            text.setMarkup(std::get<std::shared_ptr<const AddSystemMessage>>(entry)->markup);
        line->setSize({width, text.size().height});
        return line;
    }

    Layout* page_ = nullptr;
    ListView* list_ = nullptr;
    int channel_ = 0;  ///< 0: not shown yet
};

class ChatBlockMediator : public Mediator<ChatBlockView, REMOVE_CHATBLOCK_VIEW, ADD_CHATBOX_MESSAGE> {
public:
    using Mediator::Mediator;
    void registerAllNotificationCode() override {
        // The base registers its own notifications here, so leaving this call out would lose them.
        Mediator::registerAllNotificationCode();
        whileShown<CHANGE_CHAT_CHANNEL>(
            [this](const auto& change) { getView().showChannel(change.channel); });
        whileShown<MSG_TRANSLATE>([this](const auto&) { getView().refershUI(); });
        // A new unread number affects only the sign, so the lines aren't built again.
        whileShown<REDTIP_CHAT_UNREAD_GUILD_CHAT_NUMS>([this](const auto&) { getView().refreshTips(); });
        // The buttons of the bottom bar decide how wide the strip may be. fit() also refreshes the
        // lines, so no further call is needed.
        whileShown<UPDATE_MAINUI_BUTTON>([this](const auto&) { getView().fit(); });
    }
};

const ScreenRow<ChatBlockMediator> row{ScreenTable::Common, 66};

}  // namespace
