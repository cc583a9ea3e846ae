#pragma once

#include "game/world/kingdom/KingdomRecords.h"
#include "net/http/HCommandBase.h"
#include "net/http/HttpProxyBase.h"

#include <optional>
#include <string>
#include <vector>

struct Get_Bookmarks {
    static constexpr HttpProxyCode action{"Get_Bookmark_View_DATA"};
    struct Answer {
        std::optional<std::vector<BookmarkDataStruct>> bookmark;
    };
};
/// The fields are those of the bookmark's screen.
struct Add_Bookmark {
    static constexpr HttpProxyCode action{"Add_Bookmark"};
    Data bookmark;
    Data fields() const { return bookmark.clone(); }
    struct Answer {};
};
struct Update_Bookmark {
    static constexpr HttpProxyCode action{"Update_Bookmark"};
    Data bookmark;
    Data fields() const { return bookmark.clone(); }
    struct Answer {};
};
struct Delete_Bookmark {
    static constexpr HttpProxyCode action{"Delete_Bookmark"};
    Data bookmark;
    Data fields() const { return bookmark.clone(); }
    struct Answer {};
};

/// Places on the map that the player has marked.
class HBookmarkCommand : public HCommandBase {
public:
    HBookmarkCommand();

    const std::vector<BookmarkDataStruct>& bookmark() const { return bookmark_; }

    void showRefusal(const std::string& action, const std::string& msg) const override;
    void handleMsg(const Reply<Get_Bookmarks>& reply);
    void handleMsg(const Reply<Add_Bookmark>&) { reload(); }
    void handleMsg(const Reply<Update_Bookmark>&) { reload(); }
    void handleMsg(const Reply<Delete_Bookmark>&) { reload(); }

private:
    static void reload();

    std::vector<BookmarkDataStruct> bookmark_;
};

class HBookmarkProxy : public HttpProxyBase<HBookmarkCommand> {
public:
    using HttpProxyBase::HttpProxyBase;

    void requestBookmarkData() const;
    void requestAddBookmark(const Data& fields) const;
    void requestUpdateBookmark(const Data& fields) const;
    void requestDeleteBookmark(const Data& fields) const;
};
