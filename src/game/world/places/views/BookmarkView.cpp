/*
 * Edits the name and kind of a mark for one place. build() looks up whether the place is marked
 * already, fills the fields from that mark or from defaults, and remembers the answer in isKnown_.
 * The group of check boxes reports to choose(), which keeps type_, and save() puts place, name and
 * type together and sends them.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/TextField.h"
#include "game/world/HBookmarkCommand.h"
#include "game/world/WorldMgr.h"
#include "game/world/places/views/BookmarkKinds.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVCheckBoxGroup.h"

/// Marks a place, or changes the mark that it has.
class BookmarkView : public UiScreen<SHOW_BOOKMARKERVIEW> {
    void build() override {
        page_ = &add(Layout::load("bookmarkView.layout"));
        page_->part<FrameLayout>("frame").closeButton().onClicked([this] { removeUI(); });
        const auto mark = WorldMgr::checkHaveBookmark(options());
        isKnown_ = mark.has_value();
        const MeshId cell = options().meshId;
        page_->part<Label>("place").setText(_T("cell_place", cell.x, cell.y));
        // A new mark starts with the name of the place, so it can be saved without typing.
        page_->part<TextField>("name").setText(mark ? mark->name : WorldMgr::getPlaceName(cell).text);

        CheckBoxGroupOptions kinds;
        for (const BookmarkKind& kind : bookmarkKinds)
            kinds.groupBtns.push_back({.images = {kind.picture("normal"), kind.picture("pressed")}});
        kinds_ = &page_->part("kinds").add(std::make_unique<QVCheckBoxGroup>(std::move(kinds)));
        kinds_->align(anchor::centre, {});
        // Connected before setSelectAt(), so that the first selection can reach choose(), too,
        // which sets type_ and the label.
        kinds_->selectChanged.connect(contentScope(),
                                      [this](const auto& change) { choose(change.selected); });
        kinds_->setSelectAt(mark ? int(mark->type) : int(BookmarkType::BestLove));
        page_->part<QVButton>("btnSave").onClicked([this] { save(); });
    }

    void choose(int kind) {
        type_ = BookmarkType(kind);
        // Kinds count from 1 and the array from 0: kind 2 reads entry 1, "place_friend". A kind of
        // 0 would fall outside the array.
        page_->part<Label>("kind").setText(Words::key(bookmarkKinds[std::size_t(kind - 1)].name));
    }

    void save() {
        const std::string name = text::trimmed(page_->part<TextField>("name").text());
        // A name of blanks alone is empty after trimming; the screen then stays open for another
        // try.
        if (name.empty()) return showMsg("place_name_missing");
        const Bookmark mark{options(), name, type_};
        // Decided by the lookup made in build(): a place that had a mark then gets an update,
        // another one a new mark.
        if (isKnown_)
            _GPHP<HBookmarkProxy>()->requestUpdateBookmark(mark);
        else
            _GPHP<HBookmarkProxy>()->requestAddBookmark(mark);
        removeUI();
    }

    Layout* page_ = nullptr;
    QVCheckBoxGroup* kinds_ = nullptr;
    BookmarkType type_ = BookmarkType::BestLove;
    bool isKnown_ = false;
};

static const ScreenRow<Mediator<BookmarkView>> row{ScreenTable::World, 3, {{1, {124, 246}}}};
