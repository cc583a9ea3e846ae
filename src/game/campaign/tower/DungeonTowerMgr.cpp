/*
 * Runs the tower for the client: it sends the tower's requests, keeps the run the server sent last
 * in `viewData_`, and opens the screens that show it. Each request struct names its action and
 * fields and how its answer is read; the callback then patches the state or opens a view. Only
 * `showRun` replaces the run as a whole, while wins, purchases and a new day change single values
 * in it. The chosen difficulty lives apart in `chooseType_`: it is set on entering and cleared
 * when a run is given up or reaches its last floor, though the run's data stays. Other features
 * come in through the questions answered during a session.
 */
#include "game/campaign/tower/DungeonTowerMgr.h"

#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/player/NewDay.h"
#include "core/player/SessionStart.h"
#include "core/tables/Counts.h"
#include "game/campaign/CampaignBattleMessages.h"
#include "game/campaign/CampaignMessages.h"
#include "game/campaign/DropItems.h"
#include "game/campaign/tower/TowerMessages.h"
#include "game/campaign/tower/TowerViewMessages.h"
#include "game/redtips/RedTipChecks.h"
#include "game/stage/UserBattleMgr.h"
#include "game/update/MissingPackage.h"
#include "game/vip/VipMgr.h"
#include "net/http/GameNetwork.h"
#include "net/http/GrantedRequest.h"
#include "ui/prompts/Prompts.h"
#include "ui/rewards/GetItemActionFactory.h"

#include <algorithm>

namespace {

const ModuleRow<DungeonTowerMgr> row{12, "DungeonMgr", "app.dungeon.DungeonMgr"};

void answerOthers(const Scope& session) {
    gQuestions->answer<BolDnfLvMatch>(session, [](const auto& asked) {
        // The asker wants a plain bool, so a floor that the run's record doesn't hold counts as
        // not cleared.
        return gDungeonTowerMgr->bolDnfLvMatch(asked.floorKey).value_or(false);
    });
    gQuestions->obey<AttackDnfEndCallback>(
        session, [](const auto& battle) { gDungeonTowerMgr->attackDnfEndCallback(battle); });
    // The red dots have a slot for the tower's rewards, in which it sets none.
    gQuestions->obey<ReloadDungeonRewards>(session, [](const auto&) {});
}
const SessionStart answers("tower", {answerOthers});

/// The answer has `dnf_list` and is a `TowerEntry`, or else it is a `TowerRun`.
struct ViewTower {
    // The callers here set at most one field: neither to let the server pick the screen, `d_view`
    // for the list, `type` to enter.
    static constexpr auto action = "DnfAction.view";
    std::optional<std::string> type;  ///< enters this difficulty
    std::optional<int> d_view;        ///< 1 asks for the difficulties
    Data fields() const { return Data::map({{"type", type}, {"d_view", d_view}}); }
    using Answer = Data;
};

struct GiveUpDnf {
    static constexpr auto action = "DnfAction.exitDnf";
    using Answer = Data;
};

struct BuyTimes {
    static constexpr auto action = "DnfAction.buyTimes";
    using Answer = Data;
};

// As a base of an aggregate it takes its own braces, hence `GetTotalReward{{difficulty}}` below.
struct OfDifficulty {
    std::string type;
    Data fields() const { return Data::map({{"type", type}}); }
    using Answer = Data;
};
struct GetTotalReward : OfDifficulty {
    static constexpr auto action = "DnfAction.getReward";
};
struct RushDnf : OfDifficulty {
    static constexpr auto action = "DnfAction.rushDnf";
};

struct ViewRanking {
    static constexpr auto action = "DnfAction.ranking";
    std::optional<int> page;
    Data fields() const { return Data::map({{"page", page}}); }
    using Answer = TowerRanking;
    static Answer read(const Data& info) { return TowerRanking::read(info); }
};

struct ViewVideos {
    static constexpr auto action = "DnfAction.videoView";
    std::string dnf_type;
    int lv = 0;
    Data fields() const { return Data::map({{"dnf_type", dnf_type}, {"lv", lv}}); }
    using Answer = std::vector<TowerVideo>;
    static Answer read(const Data& info) { return TowerVideo::readAll(info); }
};

// Both requests inherit this `read`, but only `getTargetReward` passes `fn` on to its caller.
struct OlderReward {
    struct Answer {
        Data reward;
        GiftState fn = GiftState::NotReached;
    };
    static Answer read(const Data& info) { return {info["reward"], GiftState(info["fn"].whole())}; }
};
struct GetDailyReward : OlderReward {
    static constexpr auto action = "AttackDnfAction.getDailyReward";
};
struct GetTargetReward : OlderReward {
    static constexpr auto action = "AttackDnfAction.getTargetReward";
    std::string lv;
    Data fields() const { return Data::map({{"lv", lv}}); }
};

}  // namespace

void DungeonTowerMgr::init() {
    gEvent->addTaskListener<NewDay>(scope(), [this](const auto&) {
        // With both at 0, `attemptsLeft` is back at the daily number and the next purchase costs
        // the first price again, without a request. The floors climbed so far carry over.
        viewData_.buy_num = viewData_.rev_num = 0;
        changed();
    });
}

template <class View>
void DungeonTowerMgr::closeIfOpen() const {
    if (getView<View>()) removeView<View>();
}

std::optional<bool> DungeonTowerMgr::bolDnfLvMatch(std::string_view floorKey) const {
    // The lookup uses the floor number alone, so the key is rebuilt and compared to rule out
    // another difficulty. In a run of "DG1", the question "DG2_5" finds floor 5, but "DG1_5"
    // differs from it and the answer is nothing.
    const auto floor = viewData_.dnf_info.find(tower::floorOf(floorKey));
    if (floor == viewData_.dnf_info.end() || floorKey != tower::floorKey(viewData_.type, floor->first))
        return {};
    // An entry may exist without a grade; that floor is known but not cleared, which gives false
    // and not nothing.
    return floor->second.dc_lv.has_value();
}

const TowerLevelRow* DungeonTowerMgr::getLvInfo(std::string_view difficulty, int floor, int grade) {
    return dungeon::getConfigById(tower::levelKey(difficulty, floor, grade));
}

const TowerRewardRow* DungeonTowerMgr::getLvReward(std::string_view difficulty, int floor, int grade) {
    return dungeon_reward.find(tower::levelKey(difficulty, floor, grade));
}

// --- The difficulties

void DungeonTowerMgr::openDungeonEntryView() {
    if (openPackageDownload()) return;
    requestGranted(scope(), ViewTower{}, [this](const Data& info) {
        if (!info.has("dnf_list")) return showRun(info);
        TowerEntry entry = TowerEntry::read(info);
        // When no open difficulty is left unchallenged, also for an empty list, the old choice is
        // dropped, or `mayChoose` would go on refusing every other card. This has to come before
        // `showEntry`, which takes the entry away.
        if (std::ranges::none_of(entry.dnf_list, [](const auto& row) { return row.open && !row.attack; }))
            setType();
        showEntry(std::move(entry));
    });
}

void DungeonTowerMgr::openDifficulties() {
    // Unlike `openDungeonEntryView`, this never clears the choice, so during a run the other
    // difficulties stay barred.
    requestDifficulties({scope(), [this](const TowerEntry& entry) { showEntry(entry); }});
}

void DungeonTowerMgr::requestDifficulties(Scoped<const TowerEntry&> arrived) {
    requestGranted(scope(), ViewTower{.d_view = 1},
                   [arrived](const Data& info) { arrived(TowerEntry::read(info)); });
}

void DungeonTowerMgr::enter(const std::string& difficulty) {
    requestGranted(scope(), ViewTower{.type = difficulty}, [this](const Data& info) { showRun(info); });
}

void DungeonTowerMgr::showRun(const Data& info) {
    // Values counted locally since the last answer give way to the server's here. The run must be
    // stored first, since both the choice and the new view are taken from it.
    viewData_ = TowerRun::read(info);
    setType(viewData_.type);
    closeIfOpen<DungeonEntry>();
    closeIfOpen<DungeonMain>();
    openView(DungeonMain{viewData_});
}

void DungeonTowerMgr::showEntry(TowerEntry entry) const {
    closeIfOpen<DungeonEntry>();
    openView(DungeonEntry{std::move(entry)});
}

int DungeonTowerMgr::resetsADay() {
    // A VIP level without this effect still has one reset.
    return static_cast<int>(gVipMgr->getStaticEffect("dungeon_num").value_or(1));
}

/// Below the highest grant of resets, a button without resets stays enabled and leads to the VIP levels.
bool DungeonTowerMgr::mayChoose(const TowerEntry& entry, int number) const {
    constexpr int mostResets = 2;
    // Numbers start at 1 and the list at 0; `at` throws for a number outside the list. A
    // challenged card without resets is refused only at two resets a day; at one it goes on to the
    // next test. Whether the difficulty is open isn't looked at.
    if (entry.dnf_list.at(number - 1).attack && entry.refresh_num == 0 && resetsADay() == mostResets)
        return false;
    // With "DG2" chosen only number 2 passes; with nothing chosen, each number does.
    return chooseType_.empty() || chooseType_ == tower::difficultyId(number);
}

void DungeonTowerMgr::getReward(const std::string& difficulty, Scoped<> taken) {
    // Capturing by value copies the string behind the reference, which may be gone when the answer
    // comes.
    requestGranted(scope(), GetTotalReward{{difficulty}}, [=](const Data&) {
        // What is shown comes from the client's own table, not from the answer.
        queueReward(countsOf(dungeon_reward_target[difficulty].reward));
        taken();
    });
}

// --- During a run

void DungeonTowerMgr::buyTimes() {
    requestGranted(scope(), BuyTimes{}, [this](const Data&) {
        // The answer isn't read, so the purchase is counted here; `attemptsLeft` rises by one and
        // `need_diamond` moves to the next price.
        ++viewData_.buy_num;
        changed();
    });
}

void DungeonTowerMgr::giveUpDNF(Scoped<> done) {
    requestGranted(scope(), GiveUpDnf{}, [this, done](const Data&) {
        // Cleared before `done`, so that the caller already finds the other difficulties free.
        // `viewData_` is kept, and `hasRun` stays true.
        setType();
        done();
    });
}

/// A sweep to the top floor ends the run.
bool DungeonTowerMgr::prepareSweep() {
    // At floor 8 with a best of 12 there are four floors to sweep, 9 to 12; at 12 there are none.
    // Nothing is sent here, and `rushDnf` doesn't repeat this test.
    const bool hasFloors = viewData_.max_lv > viewData_.lv;
    if (!hasFloors) showMsg("dungeons_tips47");
    if (hasFloors && viewData_.max_lv == dungeon_chanllenge::barrier_num()) setType();
    return hasFloors;
}

void DungeonTowerMgr::rushDnf(Scoped<const std::optional<TowerSweep>&> answered) {
    // The run is copied when the request goes out, so the sweep is measured from the floor where
    // it began, whatever happens to `viewData_` meanwhile. The reply doesn't advance `viewData_`
    // either.
    const auto onReply = [answered, before = viewData_](const Reply<RushDnf>& reply) {
        if (!reply) {
            showRefusal(reply.msg);
            return answered({});
        }
        const TowerSweep sweep = TowerSweep::read(reply.answer, before);
        // The number is added to a copy, which leaves the reply as it came. An answer that is no
        // map is replaced by an empty one, so that `num` can still be set.
        Data report = reply.answer.isMap() ? reply.answer.clone() : Data::map();
        report.set("num", sweep.floors);
        gEvent->dispatchTaskEvent(RAIDS_DNF_EVENT{report});
        answered(sweep);
    };
    // Without `hearsFailure` the branch above could not tell the caller that the sweep came to
    // nothing.
    gNetwork->request(scope(), RushDnf{{viewData_.type}}, onReply, {.hearsFailure = true});
}

/// The tasks ask `bolDnfLvMatch` right after a win, before the server has sent the new record.
void DungeonTowerMgr::attackDnfEndCallback(const AttackDnfEndCallback& battle) {
    if (battle.info["win"].whole() != 1) return;
    // The drops are booked before the test for a run, so they count even without one.
    updateObtainItems(readDrops(battle.info["item_list"]));
    if (!hasRun()) return;
    // Advances the run and records the floor in one step: from floor 4 it makes or updates entry
    // 5. If the battle names no grade, the one last set by `setLastDCLV` is taken.
    viewData_.dnf_info[++viewData_.lv].dc_lv = battle.dc_lv.value_or(dc_lv_);
    viewData_.max_lv = std::max(viewData_.max_lv, viewData_.lv);
    // After the last floor another difficulty may be chosen, but the run's type stays, so
    // `bolDnfLvMatch` can still answer for its floors.
    if (viewData_.lv >= dungeon::getMaxLvByType(viewData_.type)) setType();
    // Comes last, so that listeners see the floor, the best and the choice already up to date.
    changed();
}

// --- Ranking and videos

void DungeonTowerMgr::openRanking() {
    // No page is named; the `page` in the answer tells which one came.
    requestRanking({}, {scope(), [this](const TowerRanking& ranking) { openView(DungeonRank{ranking}); }});
}

void DungeonTowerMgr::requestRanking(std::optional<int> page, Scoped<const TowerRanking&> answered) {
    requestGranted(scope(), ViewRanking{page}, std::move(answered));
}

void DungeonTowerMgr::requestVideos(const std::string& difficulty, int floor,
                                    Scoped<const std::vector<TowerVideo>&> answered) {
    requestGranted(scope(), ViewVideos{difficulty, floor}, std::move(answered));
}

void DungeonTowerMgr::playVideo(const std::string& difficulty, int floor, const std::string& kind) {
    gBattleMgr->pkPlayBack({.battle_type = BATTLE_TYPE::PVE_DNF,
                            .pk_key = text::of(floor),
                            .lv = floor,
                            .dnf_id = difficulty,
                            .video_type = kind,
                            .wayBack = {.opens = [this] { openDungeonEntryView(); }}});
}

// --- The older dialogs

void DungeonTowerMgr::getDailyReward() {
    requestGranted(scope(), GetDailyReward{}, [this](const OlderReward::Answer& answer) {
        updateObtainItems(readDrops(answer.reward));
        // Only the reward and `fn` are read from the answer, so the mark is removed by hand;
        // otherwise it would stand until the next `showRun`.
        viewData_.daily_reward = 0;
        checkWelfareDailyTask();
        openView(GainReward{answer.reward});
    });
}

void DungeonTowerMgr::getTargetReward(const std::string& target, Scoped<GiftState> taken) {
    // The empty braces stand for the base `OlderReward`, and `target` becomes `lv`.
    // `target_reward` is left alone: the caller learns the new state and can call
    // `clearTargetReward`.
    requestGranted(scope(), GetTargetReward{{}, target}, [this, taken](const OlderReward::Answer& answer) {
        updateObtainItems(readDrops(answer.reward));
        openView(GainReward{answer.reward});
        taken(answer.fn);
    });
}
