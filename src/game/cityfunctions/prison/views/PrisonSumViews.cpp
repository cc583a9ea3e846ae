/*
 * Two dialogs in which the player types an amount of gold: the ransom of a prisoner, and the
 * reward for freeing the player's own lord. One function builds both from a description with
 * texts, the present amount and two callbacks. The set button turns the typed text into a number
 * and hands it to the screen, which checks it by its own rules, sends the request and then closes
 * itself with its remove message. The ransom asks for a confirmation before that; the reward is
 * held against a minimum, the present reward and the player's gold.
 */
#include "core/language/LangManager.h"
#include "core/player/User.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/TextField.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/cityfunctions/prison/HPrisonCommand.h"
#include "game/cityfunctions/prison/PrisonViewMessages.h"
#include "game/cityfunctions/prison/views/PrisonParts.h"
#include "game/items/lists/ItemListMessages.h"
#include "game/lord/HLordCommand.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

namespace {

// What differs between the two dialogs. The callbacks are copied into the buttons and the rest is
// used at once, so the description may be a temporary.
struct SumDialog {
    const char *title, *description, *button;  ///< text keys
    std::int64_t present = 0;                  ///< shown until the player types
    std::function<void()> close;
    std::function<void(std::optional<double> amount)> set;  ///< nothing for what is no number
};

/// A dialog for an amount of gold.
Layout& createSumDialog(Node& screen, const SumDialog& dialog) {
    Layout& page = screen.add(Layout::load("prisonSetRansom.layout"));
    page.part<FrameLayout>("frame").title().setText(dialog.title);
    page.part<Label>("labelDes").setText(dialog.description);
    page.part<QVButton>("btnSet").setText(dialog.button);
    // The field takes its size from the place that the layout leaves for it. The present amount
    // goes in as the placeholder, not as typed text.
    auto& input = page.part("inputPlace")
                      .add(std::make_unique<TextField>(
                          TextFieldOptions{.size = page.part("inputPlace").size(),
                                           .image = "new_scale9_edit_box_bg_1.png",
                                           .placeholder = Finished{std::to_string(dialog.present)},
                                           .color = QVColor::ricewhite,
                                           .limit = 12,
                                           .typing = Typing::Numbers}));
    input.align(anchor::leftBottom, {});
    input.setName("input");
    onPrisonButton(page, "btnClose", dialog.close);
    // The field is read at the tap, not when the dialog is built. The reference holds because
    // field and button are parts of the same page.
    onPrisonButton(page, "btnSet", [&input, set = dialog.set] { set(text::toNumber(input.text())); });
    return page;
}

}  // namespace

/// What a prisoner has to pay to go free.
class PrisonSetRansomView : public UiScreen<SHOW_PERSION_SET_RANSOM_VIEW> {
    void build() override {
        createSumDialog(*this, {.title = "prison_30",
                                .description = "prison_31",
                                .button = "prison_29",
                                .present = options().prisoner.ransom,
                                .close = [] { _GSN(REMOVE_PERSION_SET_RANSOM_VIEW{}); },
                                .set = [this](std::optional<double> amount) { confirm(amount); }});
    }

    // Without a number there is only a message, and the dialog stays open for another try.
    void confirm(std::optional<double> amount) const {
        if (!amount) return showMsg("GEM_tips9");
        // The prisoner's uid and the amount are copied into the handler, so the answer doesn't
        // depend on what the screen holds by then.
        createMsgBox(contentScope(), {.text = _T("prison_36", *amount), .type = MsgBoxType::eQuery},
                     [uid = options().prisoner.uid, amount = *amount](const MsgBoxAnswer& answer) {
                         // The question closes with either answer. The dialog beneath it goes only
                         // after a yes, so that a no lets the player change the sum.
                         answer.close();
                         if (!answer.confirmed) return;
                         _GPHP<HPrisonProxy>()->requestPrisonSetRansom(uid, amount);
                         _GSN(REMOVE_PERSION_SET_RANSOM_VIEW{});
                     });
    }
};

/// A reward for whoever frees the player's lord.
class PrisonSetRewardView : public UiScreen<SHOW_PERSION_SET_REWARD_VIEW> {
    // The smallest reward that is accepted, and also the amount named as needed when the add
    // button opens the list of items.
    static constexpr int least = 10'000;

    void build() override {
        const Layout& page =
            createSumDialog(*this, {.title = "prison_20",
                                    .description = "prison_65",
                                    .button = "mail_function_361",
                                    .present = options().jail.reward,
                                    .close = [] { _GSN(REMOVE_PERSION_SET_REWARD_VIEW{}); },
                                    .set = [this](std::optional<double> amount) { set(amount); }});
        // Only the reward switches this button on; the ransom leaves it as the layout has it. It
        // leads to items for the resource G, the same one that the check in set() counts.
        page.part("btnAdd").setVisible(true);
        onPrisonButton(page, "btnAdd", [] {
            _GSN(SHOW_USE_ITEM_LIST_VIEW{.show_type = SHOW_USE_ITEM_LIST_VIEW::UnderResource,
                                         .item_type = ITEM_TYPE::G,
                                         .need_num = least});
        });
    }

    // The first check that fails gives its message and ends the call, with the dialog still open.
    // Take a present reward of 20,000 and 15,000 gold in hand: 9,000 is below the minimum, 20,000
    // is no rise, and 36,000 fails as its rise of 16,000 is more than the player has. 35,000
    // passes, since a rise of exactly 15,000 is covered.
    void set(std::optional<double> amount) const {
        const int before = options().jail.reward;
        if (!amount || *amount < least) return showMsg("prison_35");
        if (*amount <= before) return showMsg("prison_rewardMore");
        // Only the rise over the present reward has to be covered, not the whole new amount.
        if (*amount - before > gUser->getItem("G")) return showMsg("msg_code_3");
        _GPHP<HLordProxy>()->requestPrisonSetReward(options().jail.uid, *amount);
        _GSN(REMOVE_PERSION_SET_REWARD_VIEW{});
    }
};

static const ScreenRow<Mediator<PrisonSetRansomView, REMOVE_PERSION_SET_RANSOM_VIEW>> ransom{
    ScreenTable::City, 15, {{.uid = "u5", .ransom = 400}}};
static const ScreenRow<Mediator<PrisonSetRewardView, REMOVE_PERSION_SET_REWARD_VIEW>> reward{
    ScreenTable::Common, 64};
