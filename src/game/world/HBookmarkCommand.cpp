#include "game/world/HBookmarkCommand.h"

#include "base/Log.h"
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "game/world/WorldMessages.h"
#include "net/CommandRows.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"

namespace {

const HttpRow<HBookmarkCommand, HBookmarkProxy> row{13};

}  // namespace

template <>
Fields<Get_Bookmarks::Answer> fieldsOf() {
    return {{"bookmark", &Get_Bookmarks::Answer::bookmark}};
}

HBookmarkCommand::HBookmarkCommand() {
    gQuestions->answer<BookmarkNameAt>(
        scope(), [this](const BookmarkNameAt& asked) -> std::optional<std::string> {
            const auto& [kingdom, cell] = asked.place;
            for (const BookmarkDataStruct& mark : bookmark_)
                if (mark.kingdom == std::to_string(kingdom) && MeshId{mark.x, mark.y} == cell)
                    return mark.name;
            return {};
        });
}

void HBookmarkCommand::showRefusal(const std::string& action, const std::string& msg) const {
    const Finished text{action + "  " + _T(msg).text};
    showMsg(text);
    log::info("error HBookmarkCommand:handleMsg ", text);
}

void HBookmarkCommand::handleMsg(const Reply<Get_Bookmarks>& reply) {
    if (reply.answer.bookmark) bookmark_ = *reply.answer.bookmark;
    _GSN(SC_BOOKMARK_DATA{});
}

void HBookmarkCommand::reload() { _GPHP<HBookmarkProxy>()->requestBookmarkData(); }

void HBookmarkProxy::requestBookmarkData() const { sendMsg(Get_Bookmarks{}); }
void HBookmarkProxy::requestAddBookmark(const Data& fields) const { sendMsg(Add_Bookmark{fields}); }
void HBookmarkProxy::requestUpdateBookmark(const Data& fields) const { sendMsg(Update_Bookmark{fields}); }
void HBookmarkProxy::requestDeleteBookmark(const Data& fields) const { sendMsg(Delete_Bookmark{fields}); }
