/*
 * Keeps the list of surprise boxes and the player's help counts in step with the server. A fetch
 * replaces both together; granted actions and status pushes then change them in place, and
 * `announceChange` tells the listeners. The small structs in the middle describe the requests: the
 * action's name, the fields sent and how the answer is read. A box is named by its end time, and
 * by its owner where boxes of several players may share that time. The box that a battle has just
 * dropped is held apart from the list until someone takes it.
 */
#include "game/campaign/MisteryBoxMgr.h"

#include "base/Json.h"
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/player/NewDay.h"
#include "core/player/SessionStart.h"
#include "game/campaign/DropItems.h"
#include "game/campaign/MisteryBoxMessages.h"
#include "game/campaign/MisteryBoxTables.h"
#include "game/lord/UserLordMgr.h"
#include "net/http/GameNetwork.h"
#include "net/http/GrantedRequest.h"
#include "net/side/SocketBase.h"
#include "ui/prompts/Prompts.h"
#include "ui/scenes/SceneMessages.h"

#include <algorithm>

template <>
Fields<MisteryBoxRecord> fieldsOf() {
    using Box = MisteryBoxRecord;
    return {{"end_time", &Box::end_time, required},
            {"box_id", &Box::box_id},
            {"num", &Box::num},
            {"name", &Box::name},
            {"head", &Box::head},
            {"img", &Box::img},
            {"uid", &Box::uid},
            {"fid_w", &Box::fid_w}};
}

template <>
Fields<MisteryBoxHelps> fieldsOf() {
    return {{"buy_num", &MisteryBoxHelps::buy_num}, {"helped_num", &MisteryBoxHelps::helped_num}};
}

MisteryBoxRecord MisteryBoxRecord::read(const Data& box) { return readServerRecord<MisteryBoxRecord>(box); }

// Writes the same eight keys that `fieldsOf` lists for reading. A field added to one belongs in
// the other as well, or it is lost on the way out and back.
Data MisteryBoxRecord::data() const {
    return Data::map({{"end_time", end_time},
                      {"box_id", box_id},
                      {"num", num},
                      {"name", name},
                      {"head", head},
                      {"img", img},
                      {"uid", uid},
                      {"fid_w", fid_w}});
}

namespace {

const ModuleRow<MisteryBoxMgr> row{33, "MisteryBoxMgr", "app.Mgr.MisteryBoxMgr", AtLogin::Yes};

void answerOthers(const Scope& session) {
    // The box is copied before the clearing, because `getMapData` returns a reference to the very
    // member that `cleanMapData` empties. Whoever asks a second time gets an empty value.
    gQuestions->answer<TakeObtainedBox>(session, [](const auto&) {
        const Data box = gMisteryBoxMgr->getMapData();
        gMisteryBoxMgr->cleanMapData();
        return box;
    });
}
const SessionStart answers("surprise boxes", {answerOthers});

struct ViewSurpriseBox {
    static constexpr auto action = "FeedAction.viewSurpriseBox";
    struct Answer {
        std::vector<MisteryBoxRecord> boxes;
        MisteryBoxHelps helps;
    };
    // The player's own boxes from "mine" go in first and those of others are appended, which gives
    // the order that `getListData` promises.
    static Answer read(const Data& info) {
        Answer answer{readServerRecords<MisteryBoxRecord>(info["mine"]), {}};
        // Without an answer body the helps stay at zero.
        if (info) answer.helps = readServerRecord<MisteryBoxHelps>(info);
        for (const auto& [owner, boxes] : info["box"].entries()) {
            for (MisteryBoxRecord& box : readServerRecords<MisteryBoxRecord>(boxes)) {
                // The owner is the key under which the server groups the boxes. Setting it here
                // marks the box as another player's, and `HelpSurpriseBox` sends it back.
                box.fid_w = owner;
                answer.boxes.push_back(std::move(box));
            }
        }
        return answer;
    }
};

struct HelpSurpriseBox {
    static constexpr auto action = "FeedAction.helpSurpriseBox";
    MisteryBoxRecord box;
    Data fields() const { return Data::map({{"fid_w", box.fid_w}, {"index", box.end_time}}); }
    struct Answer {};
};

struct BuySurpriseHelp {
    static constexpr auto action = "FeedAction.buySurpriseHelp";
    struct Answer {};
};

struct GetSurpriseBox {
    static constexpr auto action = "FeedAction.getSurpriseBox";
    std::int64_t end_time = 0;
    Data fields() const { return Data::map({{"index", end_time}}); }
    using Answer = Amounts<double>;
    static Answer read(const Data& info) { return readDrops(info["item_list"]); }
};

// There are two types here: the one inside the link marks the kind of line, the outer one is the
// channel. The link travels as JSON text in "data". Its `fid_w` comes from `gLordMgr`, since the
// record's own `fid_w` is absent on the player's boxes.
struct AskHelpInChat {
    static constexpr auto action = "ChatAction.sendContent";
    static constexpr int MYSTERY_BOX = 999;  ///< the type of such a line
    MisteryBoxRecord box;
    int channel = 0;
    std::string textKey;
    Data fields() const {
        const Data link = Data::map({{"key", "M_box_tips23"},
                                     {"fid_w", gLordMgr->getLordUid()},
                                     {"name", box.name},
                                     {"end_time", box.end_time},
                                     {"box_id", box.box_id},
                                     {"type", MYSTERY_BOX}});
        return Data::map({{"data", writeJson(link)}, {"type", channel}, {"content", textKey}});
    }
    struct Answer {};
};

}  // namespace

// Starts the first fetch without waiting for it, then listens for status pushes and for the new
// day. Both listeners are tied to `scope()`.
void MisteryBoxMgr::onLogin(const LoginData&, Done) {
    upDateBoxData();
    registerBoxStatus(scope(), [this](const Data& info) { onStatus(info); });
    gEvent->addTaskListener<NewDay>(scope(), [this](const auto&) {
        // The helps are counted by day, so both counts go back to zero at once, without waiting
        // for the server.
        otherData = {};
        announceChange();
        // The server opens them when it is asked for the boxes, and nothing else may lead to that for days.
        const auto isOver = [now = getServerTime()](const MisteryBoxRecord& box) {
            // Only the player's own boxes count. With a time of 1000, one that ends at 1000 is
            // over and one that ends at 1001 is not.
            return !box.fid_w && double(box.end_time) <= now;
        };
        if (std::ranges::any_of(mBoxData, isOver)) upDateBoxData();
    });
}

// Takes the first match, so an own box wins over another player's with the same end. The pointer
// leads into `mBoxData` and holds only until the list changes.
const MisteryBoxRecord* MisteryBoxMgr::getBoxData(std::int64_t end_time) const {
    const auto found = std::ranges::find(mBoxData, end_time, &MisteryBoxRecord::end_time);
    return found == mBoxData.end() ? nullptr : &*found;
}

const Amounts<double>& MisteryBoxMgr::getRewardList(int box_id) { return mysterybox_reward[box_id].reward; }

// Call it after the list and the helps are both up to date, since listeners may read either of
// them at once.
void MisteryBoxMgr::announceChange() {
    changed();
    gEvent->dispatchTaskEvent(MisteryBoxesChanged{});
}

// --- Actions

/// It goes on behind the login and behind a battle's result, so it holds up no tap.
void MisteryBoxMgr::upDateBoxData(Scoped<bool> answered) {
    // List and helps are replaced before the announcement, so no listener sees a new list with old
    // helps. `answered` comes last and finds the new state. On a refusal the old state stays, the
    // message is shown and the caller gets false.
    const auto take = [this, answered](const Reply<ViewSurpriseBox>& reply) {
        if (reply) {
            mBoxData = reply.answer.boxes;
            otherData = reply.answer.helps;
            announceChange();
        } else {
            showMsg(_T(reply.msg));
        }
        answered(bool(reply));
    };
    gNetwork->request(scope(), ViewSurpriseBox{}, take, {.mask = false});
}

// The box is captured by value: the caller's reference may lead into `mBoxData`, which can change
// before the answer arrives. The count rises before `deleteBox`, so that its announcement covers
// both changes.
void MisteryBoxMgr::helpOpenMysteryBox(const MisteryBoxRecord& box, Scoped<> helped) {
    requestGranted(scope(), HelpSurpriseBox{box}, [this, box, helped] {
        ++otherData.helped_num;
        deleteBox(box);
        helped();
    });
}

// Counts nothing up here; the new `buy_num` comes with the fetch.
void MisteryBoxMgr::buyHelpNum() {
    requestGranted(scope(), BuySurpriseHelp{}, [this] { upDateBoxData(); });
}

// The order matters: the items are in the bag when `opened` runs, and `opened` can still find the
// box through `getBoxData`. Only then does it leave the list.
void MisteryBoxMgr::getBoxReward(std::int64_t end_time, Scoped<const Amounts<double>&> opened) {
    requestGranted(scope(), GetSurpriseBox{end_time}, [this, end_time, opened](const auto& answer) {
        updateObtainItems(answer);
        opened(answer);
        // With no `fid_w` set, this matches only an own box.
        deleteBox({.end_time = end_time});
    });
}

// Uses the plain request rather than `requestGranted`, so `answered` runs with the message whether
// or not the server agreed.
void MisteryBoxMgr::sendMsg(const MisteryBoxRecord& box, int channel, const std::string& textKey,
                            Scoped<const std::string&> answered) {
    gNetwork->request(scope(), AskHelpInChat{box, channel, textKey},
                      [answered](const auto& reply) { answered(reply.msg); });
}

// `box` must not be an element of `mBoxData` itself, because erasing shifts the elements while the
// comparison still reads it. Callers here pass a copy or a fresh record.
void MisteryBoxMgr::deleteBox(const MisteryBoxRecord& box) {
    // An own box and a friend's may both end at 500. Comparing the owner too removes the one and
    // leaves the other.
    const auto isIt = [&](const auto& other) {
        return other.end_time == box.end_time && other.fid_w == box.fid_w;
    };
    // Nothing is announced when the box was already gone.
    if (std::erase_if(mBoxData, isIt)) announceChange();
}

// --- Pushes

void MisteryBoxMgr::registerBoxStatus(const Scope& owner, std::function<void(const Data&)> onBox) {
    // Being static and bound to the caller's scope, this lets others hear the pushes beside the
    // manager, which registers its own handler in `onLogin`.
    gSocketClient->addEventListener(owner, SOCKET_STP{"MISTERY_BOX_STATUS"},
                                    [onBox = std::move(onBox)](const Data& push) { onBox(push["info"]); });
}

/// Any other type says that one more player has helped.
void MisteryBoxMgr::onStatus(const Data& info) {
    constexpr int gone = 2;
    const auto end_time = info["index"].asWhole();
    // A push without a whole index, or for a box that is not in the list, changes nothing and is
    // not announced.
    if (!end_time || !getBoxData(*end_time)) return;
    const auto isMeant = [&](const MisteryBoxRecord& box) { return box.end_time == *end_time; };
    // A box that is gone is erased. Otherwise the comparison is added as a number, 1 for the box
    // that is meant and 0 for the others, so 3 helpers become 4.
    if (info["type"].whole() == gone)
        std::erase_if(mBoxData, isMeant);
    else
        for (MisteryBoxRecord& box : mBoxData) box.num += isMeant(box);
    announceChange();
}
