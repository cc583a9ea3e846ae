/*
 * Sends the requests for bookmarks and keeps the list that the server returns. Replies to adding,
 * updating and deleting don't touch bookmark_; they call reload(), and the list changes when the
 * answer to that request arrives. Screens learn of it through SC_BOOKMARK_DATA.
 */
#include "game/world/HBookmarkCommand.h"

#include "base/Log.h"
#include "core/language/LangManager.h"
#include "game/world/WorldMgr.h"
#include "net/CommandRows.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"

namespace {

const HttpRow<HBookmarkCommand, HBookmarkProxy> row{13};

// Kingdom and cell together name a bookmark, which is why deleting sends nothing else.
Data formOf(MapPlace place) {
    return Data::map({{"k", place.kingdom}, {"x", place.meshId.x}, {"y", place.meshId.y}});
}

Data formOf(const Bookmark& bookmark) {
    // Starts from the form of the place, so adding and updating name the place in the same way as
    // deleting.
    Data form = formOf(bookmark.place);
    form.set("name", bookmark.name);
    form.set("type", bookmark.type);
    return form;
}

}  // namespace

Data Add_Bookmark::fields() const { return formOf(bookmark); }
Data Update_Bookmark::fields() const { return formOf(bookmark); }
Data Delete_Bookmark::fields() const { return formOf(place); }

template <>
Fields<Get_Bookmarks::Answer> fieldsOf() {
    return {{"bookmark", &Get_Bookmarks::Answer::bookmark}};
}

void HBookmarkCommand::showRefusal(const std::string& action, const std::string& msg) const {
    const Finished text{action + "  " + _T(msg).text};
    showMsg(text);
    log::info("error HBookmarkCommand:handleMsg ", text);
}

void HBookmarkCommand::handleMsg(const Reply<Get_Bookmarks>& reply) {
    // An answer without a list leaves the old one standing, but the message goes out either way.
    if (reply.answer.bookmark) bookmark_ = *reply.answer.bookmark;
    _GSN(SC_BOOKMARK_DATA{});
}

void HBookmarkCommand::reload() { _GPHP<HBookmarkProxy>()->requestBookmarkData(); }

void HBookmarkProxy::requestBookmarkData() const { sendMsg(Get_Bookmarks{}); }
void HBookmarkProxy::requestAddBookmark(const Bookmark& bookmark) const { sendMsg(Add_Bookmark{bookmark}); }
void HBookmarkProxy::requestUpdateBookmark(const Bookmark& bookmark) const {
    sendMsg(Update_Bookmark{bookmark});
}
void HBookmarkProxy::requestDeleteBookmark(MapPlace place) const { sendMsg(Delete_Bookmark{place}); }
