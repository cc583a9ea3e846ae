/*
 * Fills the tab of the normal mounts, where blessing is trained up to the need of the current
 * grade and the lord then advances to the next. step() derives the stage from the mount data and
 * the lord's level, and price(), the buttons and the hint all follow from it. A change of the
 * mount data redraws the whole column through showColumn(), while a change in the bag redraws only
 * the order, that is the cost and its buttons.
 */
#include "base/Text.h"
#include "core/language/LangManager.h"
#include "core/player/FunctionUnlock.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/items/ItemAccessMessages.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/mount/MountTable.h"
#include "game/lord/mount/views/older/MountMainView.h"
#include "game/lord/profile/checkLordMgr.h"
#include "game/lord/profile/views/ProfilePages.h"
#include "game/lord/views/StatisticsList.h"
#include "ui/prompts/Prompts.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVProgressBar.h"

namespace {

std::vector<std::string> normalIds() {
    std::vector<std::string> ids;
    for (const mount::NormalMount& mount : mount::getAllNormalMount()) ids.push_back(mount.row->mount_id);
    return ids;
}

/// The ladder of normal mounts: each grade is trained until the lord can advance to the next.
class NormalMountView : public MountMainView {
public:
    NormalMountView() : MountMainView({RideRow::Normal, "MT1_1", "mountTraining.layout", normalIds()}) {
        column().part<Label>("blessingTitle").setText("word_blessingValue");
        column().part<QVButton>("btnRapid").onClicked([this] { train(MountMgr::Rapid); });
        column().part<QVButton>("btnOnce").onClicked([this] { train(MountMgr::Once); });
        column().part<QVButton>("btnAdvance").onClicked([this] {
            if (isPayable()) gMountMgr->inhanceMount();
        });
        column().part<QVButton>("btnAdd").onClicked([this] {
            // price() must hold a value here. showOrder() shows this button only when there is a
            // cost and the lord has too little to pay it.
            gMountMgr->openView(ItemAccess{.item = price()->first, .typeId = ACCESS_WAY::lordMountStreng});
        });
        UserItemMgr::bag().bindUpdate(scope(), [this](const auto&, const Data&) { showOrder(); });
        // Comes last, since it draws the column at once through the overrides of this class. By
        // then canTrain_ is set too, because member initialisers run before the constructor's
        // body.
        start();
    }

private:
    enum class Step { Training, Advance, LordLevel };
    // With a need of 100, a blessing of 99 is still Training. At 100 it depends on the lord: if
    // the next grade wants level 20, he gets LordLevel at 19 and Advance at 20. The last grade has
    // no next one to ask for and also gives Advance, but showOrder() then disables the button.
    Step step() const {
        const int lv = mounts().grade;
        if (mounts().bl_n < mount::getNormalMountExpNeed(lv)) return Step::Training;
        const bool isLast = mount::getNormalMountNextLvMountIdByLv(lv).empty();
        return isLast || gLordMgr->getLordLv() >= mount::getNormalMountLordLvNeed(lv + 1) ? Step::Advance
                                                                                          : Step::LordLevel;
    }
    /// Of one training, or of the advance.
    std::optional<mount::Price> price() const {
        return step() == Step::Training ? mount::getNormalMountIntensify(mounts().grade)
                                        : mount::getNormalMountAdvance(mounts().grade);
    }
    // A missing price counts as not payable and brings up the same message as a lack of items.
    // Holding exactly the price is enough.
    bool isPayable() const {
        const auto cost = price();
        if (cost && gItemMgr->getItemById(cost->first) >= cost->second) return true;
        showMsg("msg_code_8");
        return false;
    }
    void train(MountMgr::Training type) const {
        // Both kinds of training are checked against the same price, that of a single training.
        if (isPayable()) gMountMgr->trainMount(type);
    }

    MountState stateOf(const std::string& id) const override {
        // An id outside the ladder is treated as grade 0.
        return riding::stateOfGrade(mount::getNormalMountLvMountId(id).value_or(0), mounts().grade);
    }
    bool canChoose(const std::string& id) const override { return stateOf(id) != MountState::Locked; }

    void showColumn() override {
        auto& list = column().part<ListView>("bonuses");
        list.removeRows();
        const float width = list.size().width;
        // A value of 0 leaves the field blank, so a line without an added bonus shows no "+0".
        const auto sum = [](double value, const char* sign) {
            return Finished{value == 0 ? "" : text::of(sign, value)};
        };
        list.addRow(createListHeading(width, "boss_attribute"));
        for (const auto& [attribute, trained] : mounts().add_propertys) {
            // Splits the bonus into a base and an added part, shown side by side. The second list
            // below shows the trained values alone.
            const auto [base, added] = checkLordMgr::bonusOf(mounts(), attribute, trained);
            list.addRow(createListLine(width, checkLord::nameOfLordAttribute(attribute), sum(base, ""),
                                       sum(added, "+")));
            // Rows count from 1, so rowCount() is the row just added; it can be found by its
            // attribute's name.
            list.row(list.rowCount()).setName(attribute);
        }
        list.addRow(createListHeading(width, "word_mountCulture"));
        for (const auto& [attribute, trained] : mounts().add_propertys)
            list.addRow(createListLine(width, checkLord::nameOfLordAttribute(attribute), {},
                                       Finished{text::of(trained)}));

        const int need = mount::getNormalMountExpNeed(mounts().grade);
        column().part<Label>("blessing").setText(Finished{text::of(mounts().bl_n, "/", need)});
        // A need of 0 would mean a division by zero, so the bar is simply shown full.
        column().part<QVProgressBar>("bar").updateSale(need > 0 ? float(mounts().bl_n / need) : 1, true);
        showOrder();
    }

    // Shows either the order or a hint, never both. The hint names the level that training
    // requires if the lord was below it when the screen opened, otherwise the level that the next
    // grade requires.
    void showOrder() {
        const Step now = step();
        const bool hasOrder = canTrain_ && now != Step::LordLevel;
        column().part("order").setVisible(hasOrder);
        column().part("hint").setVisible(!hasOrder);
        if (!hasOrder)
            return column().part<Label>("hint").setText(canTrain_ ? wantedLevel() : trainingLevel());

        const bool isTraining = now == Step::Training;
        column().part("btnRapid").setVisible(isTraining);
        column().part("btnOnce").setVisible(isTraining);
        column().part("btnAdvance").setVisible(!isTraining);
        // At the last grade the button stays visible but can't be clicked, as there is no next
        // mount.
        column()
            .part<QVButton>("btnAdvance")
            .setIsEnabled(!mount::getNormalMountNextLvMountIdByLv(mounts().grade).empty());
        const auto cost = price();
        const double owned = cost ? gItemMgr->getItemById(cost->first) : 0;
        // Without a price nothing counts as short: the cost reads 0, the owned count keeps its
        // normal colour and the button for getting more is hidden.
        const bool isShort = cost && owned < cost->second;
        column()
            .part<Label>("costTitle")
            .setText(_TC(isTraining ? "word_cultureConsumption" : "word_consumption"));
        column().part<Label>("haveTitle").setText(_TC("word_CurrentOwned"));
        for (const char* icon : {"costIcon", "haveIcon"})
            column().part<Sprite>(icon).setPicture(isTraining ? "Culture_Res.png" : "Advanced_Res.png");
        column().part<Label>("cost").setText(Finished{text::of(cost ? cost->second : 0)});
        column().part<Label>("have").setText(Finished{text::of(owned)});
        column().part<Label>("have").setColor(isShort ? QVColor::red : QVColor::ricewhite);
        column().part("btnAdd").setVisible(isShort);
    }

    /// Of the lord, for the next grade.
    static Finished wantedLevel() {
        // The next grade exists here, because step() never gives LordLevel for the last one.
        const int next = mounts().grade + 1;
        return {text::of(_T("mount_tips7", mount::getNormalMountLordLvNeed(next)), "\n【",
                         _T("mount_name_" + mount::getNormalMountIdByLv(next)), "】")};
    }
    static Finished trainingLevel() {
        return _T("lord_cultureLV", functions::getLordLvByItemType("MOUNT_INTENSIFY"));
    }

    /// As it was when the screen opened.
    const bool canTrain_ = gLordMgr->getLordLv() >= functions::getLordLvByItemType("MOUNT_INTENSIFY");
};

}  // namespace

std::unique_ptr<Node> createNormalMountView() { return std::make_unique<NormalMountView>(); }
