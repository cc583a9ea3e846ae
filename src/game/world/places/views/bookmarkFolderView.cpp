/*
 * Lists the player's bookmarks, each with buttons to go there, change it or delete it. build()
 * asks for the data and at once shows what HBookmarkCommand already holds. refershUI() rebuilds
 * the rows from that store, and the buttons don't touch the list themselves: they send messages or
 * requests.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/ListView.h"
#include "game/world/HBookmarkCommand.h"
#include "game/world/map/MapFocus.h"
#include "game/world/places/views/BookmarkKinds.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/screens/Mediator.h"

/// The places that the player has marked, to go there or to change and delete the marks.
class bookmarkFolderView : public UiScreen<SHOW_BOOKMARKFOLDERVIEW> {
public:
    void refershUI() override {
        auto& list = page_->part<ListView>("list");
        // The rows are made anew each time; without this the old ones would stay above the new.
        list.removeRows();
        const auto& marks = _GPHC<HBookmarkCommand>()->bookmark();
        for (const BookmarkDataStruct& mark : marks) list.addRow(rowOf(mark));
        page_->part("nothing").setVisible(marks.empty());
    }

private:
    void build() override {
        page_ = &add(Layout::load("bookmarkFolder.layout"));
        page_->part<FrameLayout>("frame").closeButton().onClicked([this] { removeUI(); });
        _GPHP<HBookmarkProxy>()->requestBookmarkData();
        refershUI();
    }

    std::unique_ptr<Layout> rowOf(const BookmarkDataStruct& mark) {
        auto row = Layout::load("bookmarkRow.layout");
        // Types count from 1. A type of 0 wraps round to the largest std::size_t, so the single
        // check below rejects it along with types that are too high, and the layout's picture
        // stays.
        const std::size_t kind = std::size_t(mark.type) - 1;
        if (kind < bookmarkKinds.size())
            row->part<Sprite>("kind").setPicture(bookmarkKinds[kind].picture("pressed"));
        row->part<Label>("name").setText(Finished{mark.name});
        row->part<Label>("place").setText(_T("cell_place", mark.x, mark.y));
        // The buttons get copies of place and name, because `mark` refers to an entry of the
        // store, which may change while the row is still shown. A kingdom that isn't a number
        // becomes 0.
        const MapPlace place{int(text::toWhole(mark.kingdom).value_or(0)), {mark.x, mark.y}};
        row->part<QVButton>("btnGo").onClicked([this, place] {
            removeUI();
            meshIdGoto(place);
        });
        row->part<QVButton>("btnChange").onClicked([place] { _GSN(OPEN_BOOKMARKERVIEW{place, true}); });
        row->part<QVButton>("btnDelete").onClicked([this, place, name = mark.name] {
            askToDelete(place, name);
        });
        return row;
    }

    void askToDelete(const MapPlace& place, const std::string& name) {
        // The box hangs on the screen's contentScope(), not on the row that asked, which a refresh
        // may remove in the meantime.
        createMsgBox(contentScope(), {.text = _T("place_delete_ask", name), .type = MsgBoxType::eQuery},
                     [place](const MsgBoxAnswer& answer) {
                         // Only a confirmed answer sends the request, but the box is closed either
                         // way.
                         if (answer.confirmed) _GPHP<HBookmarkProxy>()->requestDeleteBookmark(place);
                         answer.close();
                     });
    }

    Layout* page_ = nullptr;
};

static const ScreenRow<Mediator<bookmarkFolderView, void, SC_BOOKMARK_DATA>> row{ScreenTable::World, 4};
