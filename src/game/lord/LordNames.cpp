/*
 * Asks the server for a new name or nickname and books it once it is accepted. Both go through
 * `send`, which calls the request's own `keep` on success or shows the server's message on a
 * refusal, and then tells the asker.
 */
#include "game/lord/LordNames.h"

#include "game/lord/HLordCommand.h"
#include "game/lord/LordInfo.h"
#include "game/shop/ItemSellTable.h"
#include "net/ProxyManager.h"
#include "net/http/GameNetwork.h"
#include "ui/prompts/Prompts.h"

namespace {

struct ChangeName {
    static constexpr auto action = "LordAction.changeName";
    std::string name;
    std::string guide_id;
    Data fields() const {
        return Data::map({{"name", name}, {"guide_id", guide_id.empty() ? Data() : guide_id}});
    }
    struct Answer {};

    void keep() const {
        // The name is held in two places. The record is written first, because the command's
        // setter sends the message and its hearers should find the new name in both.
        lordInfo().set("name", name);
        _GPHC<HLordCommand>()->setLordName(name);
    }
};

struct ChangeNickName {
    static constexpr auto action = "LordAction.changeNickName";
    std::string name;
    Data fields() const { return Data::map({{"name", name}}); }
    struct Answer {};

    void keep() const {
        lordInfo().set("nickName", name);
        _GPHC<HLordCommand>()->setLordNickName(name);
    }
};

template <class Change>
void send(const Scope& lord, Change change, Scope::Watch asker, LordNames::Answered answered) {
    // The request hangs on `lord`, and `asker` guards only the callback: the new name is kept even
    // if the asking screen has gone.
    gNetwork->request(lord, std::move(change), [asker, answered](const Reply<Change>& reply) {
        if (reply)
            reply.asked.keep();
        else
            showMsg(Words::key(reply.msg), SceneMgr::GUIDE_LEVEL_2);
        if (asker && answered) answered(reply.msg);
    });
}

}  // namespace

void LordNames::changeName(const std::string& name, const std::string& guideId, const Scope& owner,
                           Answered answered) {
    send(scope_, ChangeName{name, guideId}, owner.watch(), std::move(answered));
}

void LordNames::changeNickName(const std::string& name, const Scope& owner, Answered answered) {
    send(scope_, ChangeNickName{name}, owner.watch(), std::move(answered));
}

double LordNames::getCNCost() { return itemSell["CN1"].D_purchase; }
double LordNames::getCN2Cost() { return itemSell["CN2"].D_purchase; }
