#pragma once

#include "game/world/WorldMessages.h"
#include "game/world/kingdom/KingdomRecords.h"
#include "net/http/HCommandBase.h"
#include "net/http/HttpProxyBase.h"

#include <optional>
#include <string>
#include <vector>

/// A bookmark as the player enters it. Each place has at most one.
struct Bookmark {
    MapPlace place;
    std::string name;
    BookmarkType type = BookmarkType::BestLove;
};

struct Get_Bookmarks {
    static constexpr HttpProxyCode action{"Get_Bookmark_View_DATA"};
    struct Answer {
        std::optional<std::vector<BookmarkDataStruct>> bookmark;
    };
};
struct Add_Bookmark {
    static constexpr HttpProxyCode action{"Add_Bookmark"};
    Bookmark bookmark;
    Data fields() const;
    struct Answer {};
};
/// Changes the name and type of the bookmark at a place.
struct Update_Bookmark {
    static constexpr HttpProxyCode action{"Update_Bookmark"};
    Bookmark bookmark;
    Data fields() const;
    struct Answer {};
};
struct Delete_Bookmark {
    static constexpr HttpProxyCode action{"Delete_Bookmark"};
    MapPlace place;
    Data fields() const;
    struct Answer {};
};

/// The places on the map that the player has marked. The list is fetched again after every change.
class HBookmarkCommand : public HCommandBase {
public:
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
    void requestAddBookmark(const Bookmark& bookmark) const;
    void requestUpdateBookmark(const Bookmark& bookmark) const;
    void requestDeleteBookmark(MapPlace place) const;
};
