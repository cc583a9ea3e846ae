// The diamond factory. The player's friends are the fixed lords.

#include "base/Text.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/Chance.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"
#include "localserver/state/StartData.h"

#include <cmath>

namespace localserver {

namespace {

constexpr double shareOfThankful = 0.5;  ///< of the friends who get a gift

/// The player's record, with the counts of an earlier day dropped. "senders" has one entry for each gift.
Data factoryOf(const Caller& caller) {
    // A new day clears the count of gifts received and the friends already served. Waiting gifts,
    // materials and a combination under way stay. Callers get the record itself, so what they set
    // is kept.
    Data factory = more(caller, "factory");
    if (isNewDay(caller, factory)) {
        factory.set("today_get", 0);
        factory.set("sent", Data::map());
    }
    return factory;
}

bool isFriend(Caller& caller, const std::string& uid) {
    return isFixed(caller, uid) && lordRecordOf(caller, uid);
}

Data recipeOf(Caller& caller, const Data& type) {
    return caller.world.tables.row("diamond_factory", type.text());
}

// A negative count takes material away. When nothing is left the entry is removed: 3 held and -3
// added leave no entry rather than a 0. Callers who take must check first that there is enough.
void addMaterial(const Data& factory, const std::string& id, double count) {
    Data materials = factory["my_gift"];
    const double held = materials[id].number() + count;
    materials.set(id, held > 0 ? Data(held) : Data());
}

void addGift(const Caller& caller, const Data& from) {
    Data senders = factoryOf(caller)["senders"];
    // Takes the lowest free number, so keys that earlier gifts left are used again: with 1 and 3
    // taken, the new gift gets 2.
    int key = 1;
    while (senders.has(text::of(key))) ++key;
    senders.set(text::of(key), from);
}

void tellOfGifts(Caller& caller) {
    constexpr int giftSenderInfo = 5;
    caller.push("COM_REFRESH_INF", Data::map({{"info", Data::map({{"type", giftSenderInfo}})}}));
}

const Action view("FriendAction.giftView", [](Caller& caller, const Data&) -> Answer {
    const Data factory = factoryOf(caller);
    Data gifts = Data::map(), friends = Data::map();
    for (const auto& [key, sender] : factory["senders"].entries()) {
        const Data lord = lordRecordOf(caller, sender.text());
        gifts.set(key, Data::map({{"name", lord["name"]}, {"head", lord["head"]}}));
    }
    for (const std::string& id : allLords(caller)) {
        if (!isFriend(caller, id)) continue;
        const Data lord = lordRecordOf(caller, id);
        // "send" is 1 while the friend can still get a gift today and 0 once he has had his.
        friends.set(id, Data::map({{"fname", lord["name"]},
                                   {"head", lord["head"]},
                                   {"send", factory["sent"].has(id) ? 0 : 1}}));
    }
    return Data::map({{"my_gift", factory["my_gift"].clone()},
                      {"end_time", factory["end_time"].whole()},
                      {"type", factory["type"].whole()},
                      {"today_get", factory["today_get"]},
                      {"gift_list", gifts},
                      {"friends_list", friends}});
});

const Action combine("FriendAction.combineDiamond", [](Caller& caller, const Data& fields) -> Answer {
    Data factory = factoryOf(caller);
    const Data recipe = recipeOf(caller, fields["type"]);
    // An end_time other than 0 keeps the factory occupied, even when that time has passed, until
    // the diamonds are collected.
    if (!recipe || factory["end_time"].whole() != 0) return notAllowed();
    // The whole recipe is checked before anything is taken. Otherwise a lack of the second
    // material would still cost the player the first.
    for (const auto& [id, need] : recipe["item"].entries())
        if (factory["my_gift"][id].number() < need.number()) return tooPoor();
    for (const auto& [id, need] : recipe["item"].entries()) addMaterial(factory, id, -need.number());
    factory.set("type", fields["type"].whole());
    factory.set("end_time", std::floor(caller.now) + recipe["time"].number());
    return Data::map();
});

/// The client adds the diamonds by itself.
const Action collect("FriendAction.getCombineDiamond", [](Caller& caller, const Data&) -> Answer {
    Data factory = factoryOf(caller);
    // The type is read as a number of its own before the record is reset, because the answer still
    // has to name it.
    const Data type = factory["type"].whole(), recipe = recipeOf(caller, type);
    if (!recipe || factory["end_time"].number() > caller.now) return notAllowed();
    Goods(caller).add("D", recipe["d"].number());
    // Both fields go back to 0, which frees the factory for the next combination and keeps the
    // same one from being paid twice.
    for (const char* field : {"type", "end_time"}) factory.set(field, 0);
    return Data::map({{"type", type}});
});

const Action receive("FriendAction.getGift", [](Caller& caller, const Data&) -> Answer {
    Data factory = factoryOf(caller), senders = factory["senders"];
    const double limit = caller.world.tables.row("diamond_factory_limit", "gift").number();
    if (senders.size() == 0 || factory["today_get"].number() >= limit) return notAllowed();
    // The gift is used up before the draw. Which friend sent it has no influence on the material,
    // which is drawn by weight.
    senders.set(std::string(senders.entries().front().first), {});
    factory.set("today_get", factory["today_get"].number() + 1);
    const std::string material = drawByWeight(caller, shared(caller)["factory_gifts"])["id"].text();
    addMaterial(factory, material, 1);
    return Data::map({{"item_list", Data::map({{material, 1}})}});
});

/// Some of the friends return the favour.
const Action send("FriendAction.sendGift", [](Caller& caller, const Data& fields) -> Answer {
    Data sent = factoryOf(caller)["sent"];
    const std::string asked = fields["fid_arr"].text();
    const auto ids = text::split(asked, ',');
    // The whole request is refused if one of the friends is unknown or has had today's gift, and
    // this is settled before any of them is marked.
    for (const std::string& id : ids)
        if (!isFriend(caller, id) || sent.has(id)) return notAllowed();
    bool isThanked = false;
    for (const std::string& id : ids) {
        sent.set(id, 1);
        // A draw below 0.5 brings a gift in return, which joins the waiting ones until the player
        // opens it with getGift.
        if (chance(caller) >= shareOfThankful) continue;
        addGift(caller, id);
        isThanked = true;
    }
    // One push is enough for however many gifts came back.
    if (isThanked) tellOfGifts(caller);
    return Data::map();
});

/// For tests and for trying the client by hand: the friend "from" sends the player a gift.
const Action present("ServerAction.giftFromFriend", [](Caller& caller, const Data& fields) -> Answer {
    if (!isFriend(caller, fields["from"].text())) return notAllowed();
    addGift(caller, fields["from"]);
    tellOfGifts(caller);
    return Data::map();
});

}  // namespace

}  // namespace localserver
