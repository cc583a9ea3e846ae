/*
 * Keeps the player's summon data in the user's module data and sends the two requests that change
 * it, one to view the lottery and one to draw. The view is requested only while no record is
 * stored. Seconds left in a reply become moments on the server's clock before they are stored, so
 * the record stays right however late it is read. Both requests send the SUMMON_FREE notice only
 * after the record has been written.
 */
#include "game/city/SummonRecord.h"

#include "base/Log.h"
#include "core/messages/PushNoticeMessages.h"
#include "core/messages/Questions.h"
#include "core/player/User.h"
#include "net/http/GameNetwork.h"
#include "ui/prompts/Prompts.h"

namespace {

constexpr const char* recordName = "summonInfo";

struct ViewLottery {
    static constexpr auto action = "FeedAction.viewLottery";
    using Answer = Data;
};
struct Lottery {
    static constexpr auto action = "FeedAction.lottery";
    int type;
    Data fields() const { return Data::map({{"type", type}}); }
    using Answer = Data;
};

// An empty message is refused without a prompt, and "msg_code_224" is shown with the words of
// "msg_code_233".
bool isAccepted(const std::string& msg) {
    if (msg == "success") return true;
    if (!msg.empty()) showMsg(Words::key(msg == "msg_code_224" ? "msg_code_233" : msg));
    return false;
}

/// The server tells seconds that are left when it answers.
Data withEnd(const Data& free, double time) {
    // With 90 seconds left in a reply of time 1000, `endTime` is 1090.
    return Data::map({{"num", free["num"]}, {"endTime", time + free["time"].number()}});
}

}  // namespace

void SummonRecord::requestSummonView(Known known) {
    if (const Data record = gUser->getModuleData(recordName)) return known(record);
    gNetwork->request(scope_, ViewLottery{}, [known = std::move(known)](const Reply<ViewLottery>& reply) {
        if (!isAccepted(reply.msg)) return;
        if (!reply.answer) return log::warn("CANNOT RECEIVE DATA");
        Data record = reply.answer.clone();
        for (const char* kind : {"free_normal", "free_top"})
            record.set(kind, withEnd(record[kind], reply.time));
        // These come as seconds left, too. One that is absent stays absent, since adding to
        // nothing would make up a moment.
        for (const char* moment : {"start_time", "end_time"})
            if (record.has(moment)) record.set(moment, reply.time + record[moment].number());
        gUser->updateModuleData(recordName, record);
        tell(PushNotice{PN_ID::SUMMON_FREE});
        known(gUser->getModuleData(recordName));
    });
}

void SummonRecord::requestSummon(Type type, std::function<void(const Data& result)> done) {
    gNetwork->request(
        scope_, Lottery{static_cast<int>(type)}, [type, done = std::move(done)](const Reply<Lottery>& reply) {
            if (!isAccepted(reply.msg)) return done({});
            const Data& info = reply.answer;
            if (Data record = gUser->getModuleData(recordName)) {
                if (info.has("gold_times")) record.set("gold_times", info["gold_times"]);
                // A single draw renews its own free count, One that of "free_normal" and OneTop
                // that of "free_top"; the draws of ten leave both as they are.
                if (type == Type::One || type == Type::OneTop)
                    record.set(
                        type == Type::One ? "free_normal" : "free_top",
                        withEnd(Data::map({{"num", info["free_num"]}, {"time", info["next_free_time"]}}),
                                reply.time));
            }
            tell(PushNotice{PN_ID::SUMMON_FREE});
            done(info);
        });
}

double SummonRecord::endOf(const char* kind) {
    return gUser->getModuleData(recordName)[kind]["endTime"].number();
}
