#include "game/guild/help/GuildAssistance.h"

#include "base/Json.h"
#include "core/ServerClock.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "game/city/CityShowMessages.h"
#include "game/guild/GuildLooks.h"
#include "game/guild/help/GuildHelpMessages.h"
#include "game/research/HTechnologyCommand.h"
#include "net/gate/GatePush.h"
#include "net/side/SocketBase.h"

#include <algorithm>
#include <set>

namespace {

HGuildCommand& guild() { return *_GPHC<HGuildCommand>(); }

/// A member has been helped.
struct Helped {
    std::string fid;  ///< who had asked
    G_H_Help type{};
    std::string idu;
    std::string name;      ///< of the helper
    double save_time = 0;  ///< seconds
    double end_time = 0;   ///< the new end of the work; 0 where only the saved time is told
    std::string b_id, t_id;
    int b_lv = 0, t_lv = 0;
    bool isOld = false;  ///< nobody has helped now, but the gate may have been away when somebody did
};
/// The same from the gate.
struct Ack_Union_Goddess_Help {
    static constexpr STPCODE code{"Ack_Union_Goddess_Help"};
    std::string msg;  ///< JSON
};

void showHelp(const char* key, const Helped& help, const std::string& work, int lv) {
    showGuildMsg(Finished{_T(key, help.name, work).text + _T("Lv_tips").text + std::to_string(lv)});
}

/// The work on a building; null when none is going on there.
const BuildQueues::Record* workOn(const std::string& idu) {
    for (const auto& [queue, work] : gCityMgr->queues.getQueueInfo())
        if (text::of(work.build_idu) == idu && work.time > getServerTime()) return &work;
    return nullptr;
}

void moveEnd(const BuildQueues::Record& work, double end) {
    if (Building* building = gCityMgr->buildings.getBuildingById(work.build_idu))
        gCityMgr->queues.setEnd(*building, end, getServerTime());
}

void hurry(const Helped& help) {
    const auto newEnd = [&](double end) { return help.end_time > 0 ? help.end_time : end - help.save_time; };
    // The gate's login also tells the ends of works that are over.
    const auto isMeant = [&](double start) { return help.end_time == 0 || help.end_time >= start; };
    if (help.type == G_H_Help::Building) {
        const BuildQueues::Record* work = workOn(help.idu);
        if (!work || !isMeant(work->start_time)) return;
        moveEnd(*work, newEnd(work->time));
        if (!help.isOld)
            showHelp("goddess_helpYouBuild2", help, _T("build_name_" + help.b_id).text, help.b_lv);
    } else if (help.type == G_H_Help::Technology) {
        HTechnologyCommand& institute = *_GPHC<HTechnologyCommand>();
        const auto* research = institute.getResearch();
        if (!research || research->tech_id != help.t_id || !isMeant(research->startTime)) return;
        institute.hurryResearch(newEnd(research->endTime));
        if (!help.isOld) showHelp("goddess_helpYouStudy", help, nameOfResearch(help.t_id), help.t_lv);
    }
}

}  // namespace

template <>
Fields<Helped> fieldsOf() {
    return {{"fid", &Helped::fid},
            {"type", &Helped::type},
            {"idu", &Helped::idu},
            {"name", &Helped::name},
            {"save_time", &Helped::save_time},
            {"end_time", &Helped::end_time},
            {"b_id", &Helped::b_id},
            {"b_lv", &Helped::b_lv},
            {"t_id", &Helped::t_id},
            {"t_lv", &Helped::t_lv},
            {"old", &Helped::isOld}};
}
template <>
Fields<Ack_Union_Goddess_Help> fieldsOf() {
    return {{"msg", &Ack_Union_Goddess_Help::msg}};
}

GuildAssistance::GuildAssistance() {
    gQuestions->obey<AskGroupHelp>(scope_, [this](const AskGroupHelp& order) {
        askGroupHelp(order.build_idu, order.type, [done = order.done](const auto& reply) {
            if (done) done(bool(reply));
        });
    });
    guild().left.connect(scope_, [this] { newGifts_ = 0; });
    guild().giftsListed.connect(scope_, [this] { newGifts_ = 0; });

    const auto on = [this](const char* code, void (GuildAssistance::*take)(const Data&)) {
        gSocketClient->addEventListener(scope_, SOCKET_STP{code}, [this, take](const Data& message) {
            if (guild().hasGuild()) (this->*take)(message["info"]);
        });
    };
    on("GUILD_ASSIST", &GuildAssistance::takeHelp);
    on("GUILD_ASK_ASSIST", &GuildAssistance::takeRequest);
    on("GUILD_REV_GIFT", &GuildAssistance::takeGifts);
    onPush<Ack_Union_Goddess_Help>(scope_, [this](const Ack_Union_Goddess_Help& push) {
        if (guild().hasGuild()) takeHelp(readJson(push.msg).data["info"]);
    });
}

/// The login must not wait for ever on a server that stays silent.
void GuildAssistance::onLogin(int gifts, Done done) {
    newGifts_ = gifts;
    if (!guild().hasGuild()) return done();
    gNetwork->request(scope_, Get_Guild_Help_List{},
                      [done = std::move(done).asFunction()](const Reply<Get_Guild_Help_List>& reply) {
                          if (reply)
                              guild().take(reply);
                          else if (!reply.msg.empty())
                              showMsg(_T(reply.msg));
                          done();
                      },
                      {.mask = false, .hearsFailure = true});
}

// --- Helping and asking

void GuildAssistance::checkGroupHelp(GuildAnswered<Get_Guild_Help_List> done) const {
    requestOfGuild<Get_Guild_Help_List>(scope_, {}, std::move(done), OnRefusal::Show);
}

void GuildAssistance::askGroupHelp(int build_idu, G_H_Help type, GuildAnswered<Ask_Guild_Help> done) const {
    requestOfGuild<Ask_Guild_Help>(scope_, {type, build_idu}, [done = std::move(done)](const auto& reply) {
        if (reply) showGuildMsg("goddess_allMembersIsRe");
        if (done) done(reply);
    });
}

void GuildAssistance::helpOne(const std::string& fid, G_H_Help type, const std::string& build_idu,
                              GuildAnswered<Help_One> done) const {
    requestOfGuild<Help_One>(scope_, {fid, type, build_idu},
                             [this, done = std::move(done)](const auto& reply) {
                                 if (reply) {
                                     showGuildMsg("word_helpSucceed");
                                     tellIfAllAreHelped();
                                 }
                                 if (done) done(reply);
                             });
}

void GuildAssistance::helpAll(std::function<void(bool hasHelped)> done) const {
    requestOfGuild<Help_All>(scope_, {}, [this, done = std::move(done)](const auto& reply) {
        if (reply) {
            showGuildMsg("goddess_helpAllmembers");
            tellIfAllAreHelped();
        }
        if (!done) return;
        if (!reply) return done(false);
        checkGroupHelp([done](const auto&) { done(true); });
    });
}

void GuildAssistance::checkHelpLog(GuildAnswered<All_Help_Log> done) const {
    requestOfGuild<All_Help_Log>(scope_, {}, std::move(done), OnRefusal::Show);
}
void GuildAssistance::lvUpGodness(GuildAnswered<Raise_Goddess> done) const {
    requestOfGuild<Raise_Goddess>(scope_, {}, std::move(done));
}

bool GuildAssistance::IsHaveNeedHelp() const { return guild().getHelpNums() > 0; }
int GuildAssistance::getHelpAllNum() const {
    std::set<std::string> members;
    for (const auto& [id, request] : guild().getHelpList()) members.insert(request.userId);
    return static_cast<int>(members.size());
}

void GuildAssistance::tellIfAllAreHelped() const {
    if (IsHaveNeedHelp()) return;
    tell(ShowHelpAllBtn{false});
    gEvent->dispatchTaskEvent(HAVEHELPALL{});
}

// --- Pushes about help

void GuildAssistance::takeHelp(const Data& info) {
    const Helped help = readServerRecord<Helped>(info);
    if (guild().isOwn({.userId = help.fid})) hurry(help);
    if (help.isOld) return;
    guild().addHelp(help.fid, help.type, help.idu);
    tellIfAllAreHelped();
}

void GuildAssistance::takeRequest(const Data& info) {
    const std::string uid = info["uid"].text();
    if (guild().isOwn({.userId = uid})) return;
    // Members ask at any time, and the player must be able to go on meanwhile.
    gNetwork->request(scope_, Get_Guild_Help_List{},
                      [](const auto& reply) {
                          if (reply) guild().take(reply);
                      },
                      {.mask = false});
    if (!gCityMgr->buildings.getBuildingByBuildId(building::embassy)) return;
    gEvent->dispatchTaskEvent(GuildAskHelp{uid});
}

// --- Gifts

void GuildAssistance::getGiftView(GuildAnswered<Guild_Gift_View> done) const {
    requestOfGuild<Guild_Gift_View>(scope_, {}, std::move(done), OnRefusal::Show);
}
void GuildAssistance::getOneGift(const GuildGiftDataStruct& gift, GuildAnswered<Open_Guild_Gift> done) const {
    requestOfGuild<Open_Guild_Gift>(
        scope_, {gift.giftId, gift.type},
        [this, done = std::move(done)](const auto& reply) {
            done(reply);
            getGiftView();
        },
        OnRefusal::Show);
}
void GuildAssistance::clearGift(const GuildGiftDataStruct& gift,
                                GuildAnswered<Delete_Guild_Gift> done) const {
    requestOfGuild<Delete_Guild_Gift>(scope_, {gift.giftId, gift.type}, std::move(done), OnRefusal::Show);
}
void GuildAssistance::cleanAllGift(GuildAnswered<Delete_All_Guild_Gifts> done) const {
    requestOfGuild<Delete_All_Guild_Gifts>(scope_, {}, std::move(done), OnRefusal::Show);
}

/// Counted anew each time, so that a box that is opened or expires leaves the count once.
int GuildAssistance::getUnionCanGetGiftNum() const {
    return newGifts_ + static_cast<int>(std::ranges::count_if(guild().gifts(), [](const auto& gift) {
               return gift.isClaimable(getServerTime());
           }));
}

/// One box, or several by their keys.
void GuildAssistance::takeGifts(const Data& info) {
    const bool isOne = info.has("time");
    const auto gifts = readGuildGifts(isOne ? Data::map({{info["index"].text(), info}}) : info);
    newGifts_ += static_cast<int>(gifts.size());
    gotGifts(gifts);
}
