/*
 * Shows the exchange price of a special mount beside what the lord holds, and asks for the trade
 * when he clicks. The page is filled once, while the click counts the items again and leads either
 * to the trade or to the ways of getting the missing item.
 */
#include "base/Text.h"
#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "game/items/ItemAccessMessages.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/mount/MountMessages.h"
#include "game/lord/mount/MountMgr.h"
#include "game/lord/mount/MountTable.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/icons/QVIcons.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

namespace {

/// Trades shards for a special mount. Its counts are those of the moment when it opened.
class MountExchangeView : public QVCommonFrame {
public:
    explicit MountExchangeView(MountExchange options)
        : QVCommonFrame({.title = "word_exchangeC", .style = FRAME_STYLE::eMin}), id_(options.mount_id) {}

private:
    void createBase() override {
        const auto price = mount::getSpecialMountExchangeById(id_);
        // Without a price for this id the frame stays empty, so there is no button to trade with.
        if (!price) return;
        const auto& [item, count] = *price;
        auto& page = content().add(Layout::load("olderMountExchange.layout"));
        page.part("icon").add(createIcon({.id = id_}));
        page.part<Label>("name").setText(_T("mount_name_" + id_));
        const double held = gItemMgr->getItemById(item);
        page.part<Label>("have").setText(Finished{text::of(_TC("castle_have"), " ", held)});
        // Holding exactly the price is enough: with a price of 30, 30 held is green and 29 is red.
        page.part<Label>("have").setColor(held < count ? QVColor::red : QVColor::green);
        page.part<Label>("cost").setText(Finished{text::of(_TC("word_consumption"), " ", count)});
        page.part<Label>("way").setText(_T("mount_fragmentChannel", item::getNameById(item)));
        // The item and count are captured by copy, since they refer into the local price, which is
        // gone by the time of a click.
        page.part<QVButton>("btnExchange").onClicked([this, item, count] { exchange(item, count); });
    }

    void exchange(const std::string& item, int count) {
        // Counted anew, because the bag may have changed since the page was filled.
        if (gItemMgr->getItemById(item) >= count) {
            gMountMgr->exchangeMount(id_);
        } else {
            showMsg(_T("lord_lacksItem", item::getNameById(item)));
            gMountMgr->openView(ItemAccess{.item = item});
        }
        // Closes on both paths, without waiting for the outcome of the trade.
        onClose();
    }

    const std::string id_;
};

const ViewRow<MountExchangeView> row{"app.View.Mount.MountExchangeView", MountExchange{"MT2_502"}};

}  // namespace
