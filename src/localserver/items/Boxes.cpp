// Boxes. The client takes the box out of its bag and puts the content in by itself.

#include "localserver/hero/Heroes.h"
#include "localserver/items/Items.h"
#include "localserver/state/Chance.h"
#include "localserver/state/StartData.h"

namespace localserver {

namespace {

/// One draw for each box, from its list under "boxes" of the shared state.
Data drawContent(Caller& caller, const std::string& box, std::int64_t count) {
    Data content = Data::map();
    for (std::int64_t i = 0; i < count; ++i) {
        const Data prize = drawByWeight(caller, shared(caller)["boxes"][box]);
        const std::string item = prize["item"].text();
        content.set(item, content[item].whole() + prize["num"].whole(1));
    }
    return content;
}

/// The hero of the box's effect joins. Who has him already gets some of his soul stones.
Answer openHeroBox(Caller& caller, const std::string& box, std::int64_t count) {
    constexpr int soulStones = 10;
    Heroes heroes(caller);
    const std::string id = itemRow(caller, box)["effect"]["hero"].text();
    const Data kind = heroes.row("hero", id);
    if (!kind || count != 1) return notAllowed();
    if (const auto refusal = spend(caller, heroes.goods, box, count, Lacking::Refused)) return *refusal;
    if (Data joined = heroes.gain(id, soulStones)) {
        joined.set("hero_idu", id);
        return joined;
    }
    return Data::map(
        {{"hero_idu", id}, {"reward_list", Data::map({{kind["soulstone"].text(), soulStones}})}});
}

const Action open("ItemAction.openbag", [](Caller& caller, const Data& fields) -> Answer {
    const std::string box = fields["item_id"].text();
    const std::int64_t count = countOf(fields["item_num"]);
    const ItemKind kind = kindOf(caller, box);
    if (kind == ItemKind::HeroBox) return openHeroBox(caller, box, count);
    const bool isDrawn = shared(caller)["boxes"][box].size() > 0;
    if (kind != ItemKind::FixedBox && !isDrawn) return notAllowed();
    Goods goods(caller);
    if (const auto refusal = spend(caller, goods, box, count, Lacking::Refused)) return *refusal;
    if (!isDrawn) {
        goods.addAll(itemRow(caller, box)["effect"], double(count));
        return goods.answerWithMoney();
    }
    const Data content = drawContent(caller, box, count);
    goods.addAll(content);
    return goods.answerWithMoney(Data::map({{"reward_list", content}}));
});

}  // namespace

}  // namespace localserver
