/*
 * Lets the player choose how many purchases of one good to make and passes the number to the
 * good's done callback. ItemAmountView runs the choice from countOptions and reports back through
 * showCount and confirm.
 */
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "game/arena/views/ArenaExchange.h"
#include "game/items/views/ItemAmountView.h"
#include "ui/dialogs/ShowQuestion.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Views.h"

namespace {

class ArenaExchItemView : public ItemAmountView {
public:
    explicit ArenaExchItemView(const ArenaExchange& good)
        : ItemAmountView("word_exchangeC", "arenaExchange.layout", good.id, {}), good_(good) {
        endWithDay(*this);
    }

private:
    ItemCountOptions countOptions() const override {
        return {.first = good_.num,
                .most = good_.num,
                .units = good_.itemNum,
                .priceOf = [this](int count) { return double(count) * good_.price; },
                .countCaption = "castle_number",
                .confirmsNone = true};
    }

    void bindParts() override {
        page().part<Sprite>("coin").setPicture(good_.moneyIcon);
        // The count is ignored there, so 0 only has the two lines laid out.
        showCount(0);
    }
    void showCount(int) override {
        for (const char* line : {"priceLine", "countLine"}) page().part<LayoutBox>(line).layOut();
    }

    void confirm(int count) override {
        if (count <= 0) return showMsg("word_nonConve");
        // Copied before finish, so that the call below needs nothing of this view any more.
        const auto done = good_.done;
        finish();
        if (done) done(count);
    }

    const ArenaExchange good_;
};

const ViewRow<ArenaExchItemView> row{
    "app.arena.view.ArenaExchItemView",
    ArenaExchange{.moneyIcon = "ASC_80_80.png", .id = "H14S", .price = 200, .itemNum = 2, .num = 3}};

}  // namespace
