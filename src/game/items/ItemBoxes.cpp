/*
 * Opens boxes in one round trip: `openBox` sends the request, takes the opened boxes out of the
 * bag once the server agrees, and then calls the function that the kind of box has passed in. That
 * function decides where the content comes from: the item's own row, the reward list of the
 * answer, or a hero.
 */
#include "game/items/ItemBoxes.h"

#include "base/Log.h"
#include "core/messages/Questions.h"
#include "core/tables/ItemTable.h"
#include "game/hero/HeroMessages.h"
#include "game/hero/HeroTable.h"
#include "game/items/UserItemMgr.h"
#include "net/http/GameNetwork.h"
#include "ui/prompts/Prompts.h"

namespace {

struct OpenBox {
    static constexpr auto action = "ItemAction.openbag";
    std::string item_id;
    int item_num = 1;
    Data fields() const { return Data::map({{"item_id", item_id}, {"item_num", item_num}}); }

    struct Answer {
        Data reward_list;        ///< counts by their codes
        std::string hero_idu;    ///< of a hero box
        std::int64_t sword = 0;  ///< that hero's power
    };
    static Answer read(const Data& info) {
        return {info["reward_list"], info["hero_idu"].text(), info["sword"].whole()};
    }
};

void openBox(OpenBox box, std::function<void(const OpenBox::Answer&)> takeContent) {
    // The box is moved into the request, so the callback takes id and count from `reply.asked`. On
    // a refusal the bag stays as it is and `takeContent` isn't called.
    gNetwork->request(gItemMgr->scope(), std::move(box), [takeContent](const Reply<OpenBox>& reply) {
        const auto& [id, count] = reply.asked;
        if (reply) {
            gItemMgr->removeItem(id, count);
            takeContent(reply.answer);
        } else if (items[id].type == ITEM_TYPE::GEM_BOX) {
            showMsg(Words::key(reply.msg));
        }
    });
}

void takeRewards(const OpenBox::Answer& answer) { gUser->updateBagItem(answer.reward_list); }

void takeHero(const OpenBox::Answer& answer) {
    const std::string& hero = answer.hero_idu;
    // The order of the cases matters: a hero without a row can be neither shown nor gained, so
    // that is tested before asking whether the player owns him. The whole reward list is given in
    // that case.
    if (!heroes.find(hero)) {
        log::warn("a hero box holds the unknown hero \"", hero, "\"");
        takeRewards(answer);
    } else if (!ask(OwnHero{hero})) {
        const GainHero joins{hero, answer.sword};
        // `GainHero` is told only from the card's closing callback, so the hero isn't gained while
        // the card is still open.
        tell(ShowHeroCard{.id = hero, .closed = {gItemMgr->scope(), [joins] { tell(joins); }}});
    } else if (const auto rewards = answer.reward_list.entries(); !rewards.empty()) {
        // Only the first entry of the list is given, however many there are; with an empty list
        // the box is gone and nothing is added.
        gUser->updateBagItem(Data::map({{rewards.front().first, rewards.front().second}}));
    }
}

}  // namespace

void openFixedBox(const std::string& id, int count) {
    // The answer is ignored here. Each amount in the row's effect is multiplied by the number of
    // boxes: 500 of an item in one box makes 1500 for three.
    openBox({id, count}, [id, count](const OpenBox::Answer&) {
        Data content = Data::map();
        for (const auto& [code, amount] : items[id].effect.entries())
            content.set(code, amount.number() * count);
        gUser->updateBagItem(content);
    });
}

void openDrawnBox(const std::string& id, int count) { openBox({id, count}, takeRewards); }

void openHeroBox(const std::string& id, int count) { openBox({id, count}, takeHero); }
