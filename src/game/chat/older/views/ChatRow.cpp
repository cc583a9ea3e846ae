/*
 * Builds the rows of the chat list from records. createChatRow() picks one of three builders by
 * the kind of record, and each gets its words from formatChatRecord() and its text nodes from
 * createChatText(). Rows of more than one text go through Stack, which adds up the heights first
 * and places the parts afterwards. Each text carries its record along, so a tapped link can be
 * traced to the line it came from.
 */
#include "game/chat/older/views/ChatRow.h"

#include "core/language/TimeTexts.h"
#include "core/messages/GlobalEvent.h"
#include "game/chat/older/OlderChatMessages.h"
#include "game/chat/older/SystemNoticeHelp.h"
#include "ui/icons/VipSign.h"
#include "ui/widgets/QVColor.h"

#include <algorithm>

namespace {

/// Puts texts one below the other, the first at the top.
class Stack {
public:
    explicit Stack(float width) : width_(width) {}
    // The gap lies above the part and counts towards the height of the row, also for the first
    // part.
    void add(std::unique_ptr<Node> part, float indent = 0, float gap = 0) {
        height_ += gap + part->size().height;
        parts_.push_back({std::move(part), indent, gap});
    }
    std::unique_ptr<Node> build() {
        auto row = std::make_unique<Node>();
        row->setSize({width_, height_});
        // Heights count from the bottom, so placing starts at the full height and goes down. Parts
        // of 20 and 30 with a gap of 6 before the second make 56: the first has its top at 56, the
        // second at 30, and it ends at 0.
        float top = height_;
        for (auto& [part, indent, gap] : parts_) {
            Node& node = row->add(std::move(part));
            top -= gap;
            node.align(anchor::leftTop, {indent, top});
            top -= node.size().height;
        }
        return row;
    }

private:
    float width_, height_ = 0;
    struct Part {
        std::unique_ptr<Node> node;
        float indent, gap;
    };
    std::vector<Part> parts_;
};

constexpr float indent = 8;

std::unique_ptr<Node> createChatMsgNode(const ChatRecordPtr& record, float width) {
    std::vector<RichRun> head;
    if (record->chat_type == CHAT_CHANNEL_TYPE::WORLD && !record->g_name.empty())
        head.push_back({.text = inBrackets(record->g_name), .color = QVColor::darkblue});
    // `mtime` is divided by 1000 because getTimeString() is given whole seconds here, while the
    // record counts in thousandths.
    head.push_back(
        {.text = inBrackets(record->name) + " " + getTimeString(record->mtime / 1000, TimeForm::Moment)});

    constexpr float signDrop = 4, signGap = 6;  // it glitters beyond its box, and its number hangs below
    std::unique_ptr<VipSign> sign;
    if (record->vip > 0) sign = std::make_unique<VipSign>(record->vip, record->active);
    // With a sign the head moves right by the sign's width and one indent, and its text gets
    // narrower by the same amount, so it still ends at the row's edge.
    const float start = sign ? sign->size().width + indent : 0;
    Stack stack(width);
    stack.add(createChatText(record, std::move(head), {.color = QVColor::orange, .width = width - start}),
              start);
    auto content = createChatText(record, formatChatRecord(*record).content,
                                  {.color = QVColor::ricewhite, .width = width - indent});
    content->setName("content");
    // The extra gap keeps the content clear of the number that hangs below the sign.
    stack.add(std::move(content), indent, sign ? signGap : 0);
    auto row = stack.build();
    // The sign is added after build() because it hangs from the top of the finished row. It isn't
    // a part of the stack, so it adds nothing to the height.
    if (sign) row->add(std::move(sign)).align(anchor::leftTop, {0, row->size().height - signDrop});
    return row;
}

std::unique_ptr<Node> createSysMsgNode(const ChatRecordPtr& record, float width) {
    const bool isOfGuild = record->chat_type == CHAT_CHANNEL_TYPE::GUILD;
    FormattedNotice notice = formatChatRecord(*record);
    RichRun title{.text = inBrackets(notice.title)};
    if (isOfGuild) title.color = QVColor::darkblue;
    // The title becomes the first run of the content, so both flow and wrap as one text.
    notice.content.insert(notice.content.begin(), title);
    return createChatText(record, std::move(notice.content),
                          {.color = isOfGuild ? QVColor::ricewhite : QVColor::coppergold, .width = width});
}

// Both texts are 50 narrower than the row. The second is also indented by 8, which leaves 42 free
// at its right.
std::unique_ptr<Node> createNetErrorMsgNode(const ChatRecordPtr& record, float width) {
    constexpr float margin = 50;
    FormattedNotice notice = formatChatRecord(*record);
    Stack stack(width);
    stack.add(createChatText(record, {{.text = notice.title}},
                             {.color = QVColor::grassgreen, .width = width - margin}));
    stack.add(createChatText(record, std::move(notice.content),
                             {.color = QVColor::ricewhite, .width = width - margin}),
              indent);
    return stack.build();
}

}  // namespace

std::unique_ptr<RichText> createChatText(const ChatRecordPtr& record, std::vector<RichRun> runs,
                                         RichTextOptions options) {
    // Replaces any link handler in the options passed in. The record pointer is captured by value
    // because a tap comes long after this call has returned.
    options.onLink = [record](const std::string& link) {
        gEvent->dispatchTaskEvent(CHAT_EVENT_ON_LINK_CLICKED{link, record});
    };
    auto text = std::make_unique<RichText>(std::move(options));
    text->setRuns(std::move(runs));
    return text;
}

std::unique_ptr<Node> createChatRow(const ChatRecordPtr& record, float width) {
    // `type` is looked at only for records that aren't chat messages, so a player's line can't
    // turn into an error row through its type.
    const auto create = record->tp == CHAT_MSG_TYPE::CHAT_MSG             ? createChatMsgNode
                        : record->type == int(SYSTEM_MSG_TYPE::NET_ERROR) ? createNetErrorMsgNode
                                                                          : createSysMsgNode;
    return create(record, width);
}
