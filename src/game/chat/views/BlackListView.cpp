/*
 * Shows the blocked lords as a sorted list of rows, each with a button from bindBlockButton().
 * build() loads the layout and fills it through refershUI(), which discards the rows and makes new
 * ones from HBlackListCommand on each call. Nothing is edited in place, so the rows, their order
 * and their buttons agree with the data after every refresh.
 */
#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/ListView.h"
#include "game/chat/ChatMessages.h"
#include "game/chat/HBlackListCommand.h"
#include "game/chat/views/BlockButton.h"
#include "net/ProxyManager.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <vector>

namespace {

using Person = BlackListPeopleMassageStruct;

std::unique_ptr<Node> createRow(const Person& person) {
    auto row = Layout::load("blackListRow.layout");
    // The row is named after the uid and not the lord's name, which keeps rows apart even if two
    // lords share a name.
    row->setName("blocked_" + person.uidk);
    row->part("portrait").add(newHeroImg({}, person.head));
    row->part<Label>("name").setText(Finished{person.name});
    row->part<Label>("power").setText(_N(person.sword));
    row->part<Label>("kills").setText(_N(person.kill_num));
    bindBlockButton(row->part<QVButton>("btnUnblock"), person.uidk);
    return row;
}

/// The lords whom the player has blocked, by their names.
class BlackListView : public UiScreen<SHOW_BLACKLISTVIEW> {
public:
    void refershUI() override {
        std::vector<Person> people;
        // Copied into a vector so that sorting by name leaves the command's own data untouched.
        for (const auto& [uid, person] : _GPHC<HBlackListCommand>()->blackList()) people.push_back(person);
        std::ranges::sort(people, {}, &Person::name);
        auto& list = page_->part<ListView>("list");
        list.removeRows();
        for (const Person& person : people) list.addRow(createRow(person));
        // An empty list shows the "nobody" part in place of rows, and the next refresh with
        // someone in it hides that again.
        page_->part("nobody").setVisible(people.empty());
    }

private:
    void build() override {
        page_ = &add(Layout::load("blackList.layout"));
        page_->part<QVButton>("btnClose").onClicked([] {
            _GSN(PLAY_DEFAULT_MUSIC{});
            _GSN(REMOVE_BLACKLISTVIEW{});
        });
        // Needs `page_`, so it can only come after the layout is loaded.
        refershUI();
    }

    Layout* page_ = nullptr;
};

const ScreenRow<Mediator<BlackListView, REMOVE_BLACKLISTVIEW, UPDATE_BLACKLISTVIEW>> row{ScreenTable::Common,
                                                                                         99};

}  // namespace
