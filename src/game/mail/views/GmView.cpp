/*
 * Lists the topics on which the player can write to the staff, as a page of the mail window.
 * build() sets up a fixed list of topics and a callback that makes a row for an index, and tapping
 * a row opens the window for writing a mail with the topic's type.
 */
#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "game/mail/MailMessages.h"
#include "game/mail/SendMailMessages.h"
#include "ui/lists/LongList.h"
#include "ui/screens/Mediator.h"

#include <vector>

namespace {

struct Topic {
    Words name;
    W_E_Type type;
};

/// What the player can write to the game's staff about. A page of the mail window.
class GmView : public UiScreen<SHOW_GMVIEW> {
    void build() override {
        stayBelow();
        const std::vector<Topic> topics{{Finished{"BUG"}, W_E_Type::GM_BUG},
                                        {"mail_function_179", W_E_Type::GM_COMPLAIN},
                                        {"mail_function_180", W_E_Type::GM_SUGGEST},
                                        {"mail_function_181", W_E_Type::GM_OTHER}};
        auto& list = add(Layout::load("mailListViewNode.layout")).part<LongList>("ListView");
        // The callback takes a copy of the topics, since the local vector ends with build() while
        // rows may still be made later. The index stays in range because reload() is given the
        // size of the same vector.
        list.onCreateRow([topics](int index) {
            const Topic& topic = topics[std::size_t(index)];
            auto row = Layout::load("mailgmNode.layout");
            row->setName(text::of("topic", static_cast<int>(topic.type)));
            row->part<Label>("name").setText(topic.name);
            row->onTap([type = topic.type] {
                // The recipient's name is the same for every topic, so the type alone tells the
                // topics apart.
                _GSN(SHOW_SENDMAILVIEW{.type = type, .name = _T("mail_function_182").text});
                _GSN(PLAY_DEFAULT_MUSIC{});
            });
            return row;
        });
        // Comes after onCreateRow(), so that the callback is in place when rows are needed.
        list.reload(int(topics.size()), LongList::Show::Top);
    }
};

const ScreenRow<Mediator<GmView, REMOVE_GMVIEW>> row{ScreenTable::Common, 11};

}  // namespace
