/*
 * Lets the player choose counts of gem boxes by slider and buys them together. Each slider reports
 * to `setCount`, which stores the count by box and recomputes the total from the stored counts.
 * `buy` passes those same counts to the gem manager, so the price shown and the order have one
 * source.
 */
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "game/lord/gems/GemMessages.h"
#include "game/lord/gems/GemMgr.h"
#include "game/shop/ItemSellTable.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/icons/QVIcons.h"
#include "ui/prompts/Prompts.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVSliderBar.h"

#include <map>

/// Sells the three gem boxes, several of each in one purchase. It stays open for the next one.
class GemBuyView : public QVCommonFrame {
public:
    GemBuyView() : QVCommonFrame({.title = "word_buy", .dialog = {.tellsEntering = false}}) {}

private:
    void createBase() override {
        page_ = &content().add(Layout::load("gemBuy.layout"));
        page_->part<QVButton>("btnBuy").onClicked([this] { buy(); });
        // The rows are parts of the page, so the page has to be loaded first.
        for (const char* box : {"GEM_BOX1", "GEM_BOX2", "GEM_BOX3"}) createScrollBar(box);
    }

    void createScrollBar(const std::string& box) {
        const auto& row = page_->part<Layout>(box);
        row.part("iconPlace").add(createIcon({.id = box}, {.tips = ShowTips{}})).setName("icon");
        row.part<Label>("name").setText(item::getNameById(box));
        row.part<Label>("priceLine.caption").setText(_TC("word_price2"));
        row.part<Label>("price").setText(Finished{text::of(itemSell[box].D_purchase)});
        row.part<Label>("countLine.caption").setText(_TC("castle_number"));
        row.part<LayoutBox>("priceLine").layOut();
        // The slider runs from 0 to the box's limit for one purchase. Its callback copies `box`,
        // since the parameter refers to a string that lives only as long as this call.
        auto& slider = row.part("sliderPlace")
                           .make<QVSliderBar>(SliderInfo{.maxNum = double(itemSell[box].D_num_limit),
                                                         .minNum = 0,
                                                         .callback = [this, box](QVSliderBar&, double count) {
                                                             setCount(box, int(count));
                                                         }});
        slider.setNumVisible(false);
        sliders_.push_back(&slider);
    }

    void setCount(const std::string& box, int count) {
        // Stored before the sum below, which would otherwise use the old count. At prices of 10
        // and 50, counts of 3 and 2 give 130.
        countInfo_[box] = count;
        const auto& row = page_->part<Layout>(box);
        row.part<Label>("count").setText(Finished{text::of(count, "/", itemSell[box].D_num_limit)});
        row.part<LayoutBox>("countLine").layOut();

        double total = 0;
        for (const auto& [id, chosen] : countInfo_) total += itemSell[id].D_purchase * chosen;
        page_->part<Label>("total").setText(_N(total));
        page_->part<LayoutBox>("totalLine").layOut();
    }

    void buy() {
        // With all counts at 0 the manager sends nothing, so neither the message nor the event
        // follows. The callback belongs to this dialog's scope and is dropped when the dialog has
        // closed.
        gGemMgr->buyBoxes(countInfo_, scope(), [this] {
            showMsg("word_PS");
            // The compose tab listens for this and aims at its list's selection again.
            gEvent->dispatchTaskEvent(GEM_BUY_SUCCESS{*this});
            for (QVSliderBar* slider : sliders_) slider->setBarValue(0);
        });
    }

    Layout* page_ = nullptr;
    std::vector<QVSliderBar*> sliders_;
    std::map<std::string, int> countInfo_;  ///< by box
};

static const ViewRow<GemBuyView> row{"app.View.Gem.GemBuyView", GemBuy{}};
