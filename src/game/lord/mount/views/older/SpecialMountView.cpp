/*
 * Fills the tab of the special mounts, which are exchanged for items and then raised star by star.
 * The star value of the chosen mount drives it all: 0 means that the lord lacks it, 1 that he has
 * it without a star, and each further step is one star. showColumn() draws the stars, bonuses,
 * time left and price from that value, and a change in the bag redraws the price alone. The
 * exchange is completed in a dialog of its own, while a star is requested straight from here.
 */
#include "base/Text.h"
#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/ListView.h"
#include "game/items/ItemAccessMessages.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/SaleTime.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/mount/MountMessages.h"
#include "game/lord/mount/MountTable.h"
#include "game/lord/mount/views/older/MountMainView.h"
#include "game/lord/views/StatisticsList.h"
#include "ui/icons/ItemLook.h"
#include "ui/prompts/Prompts.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/QVButton.h"

namespace {

// The first step of the star value is the mount itself, so there is one star fewer than the top
// value.
constexpr int stars = MountMgr::topStarValue - 1;

std::vector<std::string> specialIds() {
    std::vector<std::string> ids;
    for (const SpecialMountRow* row : mount::getAllSpecialMount()) ids.push_back(row->mount_id);
    return ids;
}

// No price counts as not payable, which also disables the buttons in showPrice().
bool isPayable(const std::optional<mount::Price>& price) {
    return price && gItemMgr->getItemById(price->first) >= price->second;
}

/// The special mounts on offer: each is got for its shards and gains stars for more of them.
class SpecialMountView : public MountMainView {
public:
    SpecialMountView() : MountMainView({RideRow::Special, NORMAL_MOUNT, "mountStars.layout", specialIds()}) {
        auto& help = column().part<QVButton>("btnExplain");
        help.onClicked([&help] { gTips->show({.data = LabelTips{"Help_desc_tips21", true}, .obj = help}); });
        column().part<Label>("starTitle").setText(_TC("mount_tips15"));
        column().part<QVButton>("btnExchange").onClicked([this] { offerExchange(); });
        column().part<QVButton>("btnRise").onClicked([this] {
            // The price is worked out again at the click, for the mount and star value of that
            // moment.
            if (!isPayable(price())) return showMsg("msg_code_8");
            gMountMgr->riseStarMount(chooseId());
        });
        column().part<QVButton>("btnAdd").onClicked([this] {
            // The item comes from the exchange price, whatever the star value is.
            if (const auto shards = mount::getSpecialMountExchangeById(chooseId()))
                gMountMgr->openView(ItemAccess{.item = shards->first, .typeId = ACCESS_WAY::lordMountStreng});
        });
        UserItemMgr::bag().bindUpdate(scope(), [this](const auto&, const Data&) { showPrice(starValue()); });
        // Comes last, since it draws the tab through the overrides below.
        start();
    }

private:
    int starValue() const { return mounts().starValue(chooseId()); }
    /// Of the next star, or of the mount itself.
    std::optional<mount::Price> price() const {
        // At star value 0 this is the exchange price; from 1 on, it is the cost of rising from the
        // present value.
        return starValue() ? mount::getRisingStarConsume(chooseId(), starValue())
                           : mount::getSpecialMountExchangeById(chooseId());
    }

    void offerExchange() const {
        // A mount without a sale time can be exchanged at any time. One with a sale time is
        // refused with a message while the sale isn't open.
        if (const auto sale = SaleTime::of(specialMounts[chooseId()]); sale && !sale->isOpen())
            return showMsg("msg_code_713");
        gMountMgr->openView(MountExchange{chooseId()});
    }

    MountState stateOf(const std::string& id) const override {
        // Ownership is checked first, so an owned mount shows as Owned even if the server level is
        // below what it asks for.
        if (mounts().isOwned(id)) return MountState::Owned;
        return canChoose(id) ? MountState::Next : MountState::Locked;
    }
    /// An owned mount is no exception.
    bool canChoose(const std::string& id) const override {
        return gLordMgr->getServerLv() >= specialMounts[id].unlock_need_prosperity;
    }

    void showColumn() override {
        const int value = starValue();
        auto& lit = page().part<LayoutBox>("stars");
        // The row is rebuilt on each draw, or the stars of the mount shown before would remain. A
        // value of 3 adds two.
        lit.removeChildren();
        for (int star = 1; star < value; ++star) lit.make<Sprite>("star_com_light.png");
        lit.layOut();
        showBonuses(value);

        column().part("starRow").setVisible(value > 0);
        // These sprites are fixed in the layout and only change their picture: at a value of 3,
        // stars 1 and 2 are lit and the rest are plain.
        for (int star = 1; star <= stars; ++star)
            column()
                .part<Sprite>(text::of("star", star))
                .setPicture(star < value ? "star_com_light.png" : "star_com_nor.png");
        showTimeLeft();
        showPrice(value);
    }

    void showBonuses(int value) const {
        auto& list = column().part<ListView>("bonuses");
        list.removeRows();
        const float width = list.size().width;
        const auto plus = [](double bonus) { return Finished{bonus == 0 ? "" : text::of("+", bonus)}; };
        // At a value of 3, now is the bonus of level 2 and next that of level 3. The preview never
        // goes below level 1, so a mount that he lacks and one without stars both preview the
        // first star.
        const LordBonus &base = specialMounts[chooseId()], &now = mount::getAttrByIdLv(chooseId(), value - 1),
                        &next = mount::getAttrByIdLv(chooseId(), std::max(1, value));
        list.addRow(createListHeading(width, "word_additionalAttributes"));
        for (const auto& [name, field] : lordAttributes) {
            list.addRow(createListLine(width, name, {text::of(base.*field)}, plus(now.*field)));
            list.row(list.rowCount()).setName(name);
        }
        // At the top value no star is left to preview, so a green heading takes the place of the
        // second list.
        if (value == MountMgr::topStarValue) {
            auto all = createListHeading(width, "mount_tips19");
            static_cast<Label&>(*all->child("title")).setColor(QVColor::green);
            return list.addRow(std::move(all));
        }
        list.addRow(createListHeading(width, _T("mount_tips14", std::max(1, value))));
        for (const auto& [name, field] : lordAttributes)
            list.addRow(createListLine(width, name, {}, plus(next.*field)));
    }

    /// Until a mount that he lacks is no longer offered.
    void showTimeLeft() const {
        const auto sale = SaleTime::of(specialMounts[chooseId()]);
        // The time is shown only for a mount on sale that he neither owns nor can pay for yet.
        const bool isShown = sale && !starValue() && !isPayable(price());
        column().part("timeLeft").setVisible(isShown);
        auto& time = column().part<Label>("time");
        if (isShown)
            countDownTo(time, double(sale->end), {.days = CountDownDays::Always});
        else
            stopCountDown(time);
    }

    // Expects the star value of the chosen mount. It decides which of the two buttons is visible,
    // while both are enabled only if the price can be paid.
    void showPrice(int value) const {
        const auto cost = price();
        column().part("btnExchange").setVisible(value == 0);
        column().part("btnRise").setVisible(value > 0);
        for (const char* button : {"btnExchange", "btnRise"})
            column().part<QVButton>(button).setIsEnabled(isPayable(cost));
        column().part("price").setVisible(cost.has_value());
        // The whole price block is hidden by now, and the lines below would read from an empty
        // price.
        if (!cost) return;
        const auto& [item, count] = *cost;
        column().part<Label>("caption").setText(_TC(value ? "mount_tips16" : "mount_tips18"));
        column().part<Sprite>("icon").setPicture(getItemIconPath(item));
        column().part<Label>("itemName").setText(item::getNameById(item));
        auto& have = column().part<Label>("have");
        have.setText(Finished{text::of(_TC("castle_have"), " ", gItemMgr->getItemById(item))});
        have.setColor(isPayable(cost) ? QVColor::green : QVColor::red);
        column().part<Label>("cost").setText(Finished{text::of(_TC("word_consumption"), " ", count)});
    }
};

}  // namespace

std::unique_ptr<Node> createSpecialMountView() { return std::make_unique<SpecialMountView>(); }
