/*
 * Keeps two things in step with the server: the title that the lord wears, held in his record, and
 * the lists of titles, held here once loaded. Changes to the worn title after login pass through
 * wear, which updates the record and sets the timer for its end. The lists are built from the
 * server's answer and the title table together, then corrected in place when a title is won or
 * prolonged, and listsChanged tells of it. A push from the server can touch both.
 */
#include "game/lord/title/LordTitles.h"

#include "core/ServerClock.h"
#include "core/Timer.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/player/FunctionUnlock.h"
#include "game/lord/LordInfo.h"
#include "game/lord/title/TitleMessages.h"
#include "game/lord/title/TitleTable.h"
#include "net/http/GrantedRequest.h"
#include "net/side/SocketBase.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

constexpr const char* wornTimer = "LORD_TITLE_SWEARING_TIMER";

struct LordTitleView {
    static constexpr auto action = "LordAction.lordTitleView";
    using Answer = Data;  ///< by owned title: {permanent, end_time}
};
struct SetLordTitle {
    static constexpr auto action = "LordAction.setLordTitle";
    std::string title;
    // Without a title the request carries no field at all, which is how taking it off is asked
    // for.
    Data fields() const { return title.empty() ? Data::map() : Data::map({{"title", title}}); }
    struct Answer {
        std::string title;
        std::optional<double> end_time;
    };
    static Answer read(const Data& info) { return {info["title"].text(), info["end_time"].asNumber()}; }
};

// Rounds up, so that 0.2 seconds left still count as 1 and 0 comes when the end is reached. An end
// in the past gives 0 too.
int secondsUntil(double end) { return static_cast<int>(std::ceil(std::max(0.0, end - getServerTime()))); }

/// A title without an end is for ever. "time" stands in for the seconds left where nothing runs.
Data wornRecord(const std::string& id, std::optional<double> endTime) {
    if (id.empty()) return Data::map({{"id", ""}, {"isForever", 0}, {"time", 0}});
    return Data::map({{"id", id}, {"isForever", int(!endTime)}, {"endTime", endTime}});
}

TitleLists listsOf(const Data& owned) {
    TitleLists lists;
    for (const auto& [id, row] : lordTitles) {
        const Data mine = owned[id];
        // A title that he owns is listed even if its row is not marked as shown.
        if (!mine && row.show != 1) continue;
        const bool isPermanent = row.type == TitleRow::Permanent;
        // For an owned title the server's flag counts, for others the table's type. The list is
        // chosen by type alone, so a timed title that he has for ever stays among the timed ones.
        const bool isForever = mine ? mine["permanent"].whole() == 1 : isPermanent;
        (isPermanent ? lists.permanent : lists.timed)
            .push_back(
                {id, bool(mine), isForever, isForever ? 0 : mine["end_time"].number(), row.time.value_or(0)});
    }
    for (auto* list : {&lists.permanent, &lists.timed})
        std::ranges::stable_sort(*list, {},
                                 [](const TitleEntry& title) { return lordTitles[title.id].sort; });
    return lists;
}

}  // namespace

int TitleEntry::time() const { return secondsUntil(endTime); }

// --- The worn title

std::string LordTitles::getLordTitleId() const { return lordInfo()["title"]["id"].text(); }

LordTitles::Worn LordTitles::getLordTitle() const {
    const Data title = lordInfo()["title"];
    const auto end = title["endTime"].asNumber();
    // With an end the seconds are worked out afresh at each call; without one the stored "time" is
    // given, such as the -1 of a title taken off.
    return {title["id"].text(), title["isForever"].whole() == 1,
            end ? secondsUntil(*end) : int(title["time"].whole())};
}

// The id that came as plain text under "title" is replaced by a record under the same key. Run it
// once per record and before anything reads the worn title, as getLordTitleId looks for "id"
// inside it.
void LordTitles::shapeWornTitle(Data lord) {
    lord.set("title", wornRecord(lord["title"].text(), lord["title_end_time"].asNumber()));
}

// Updates the record in place, as screens are bound to its "id", and then sets the timer anew,
// since the end may have changed.
void LordTitles::wear(const Data& title) {
    Data record = lordInfo()["title"];
    title.updateTo(record);
    watchWornTitle();
}

void LordTitles::watchWornTitle() {
    // Without an end there is nothing to wait for, and a timer left from an earlier title has to
    // stop.
    if (!lordInfo()["title"].has("endTime")) return gTimer->stop(wornTimer);
    gTimer->start(wornTimer, {}, scope_, [this](const auto&) {
        // The title is taken off here by the clock alone; no request is sent and no NO_SWEAR_TITLE
        // follows.
        if (getLordTitle().time <= 0) wear(wornRecord({}, {}));
    });
}

void LordTitles::requestSwearTitle(const std::string& id) {
    requestGranted(scope_, SetLordTitle{id}, [this, id](const auto& answer) {
        if (!id.empty()) {
            wear(wornRecord(answer.title, answer.end_time));
            return gEvent->dispatchTaskEvent(SWEAR_TITLE{id});
        }
        // Read before wear clears it, because the event has to name the title taken off.
        const std::string worn = getLordTitleId();
        // The -1 tells a title taken off by hand from one that has run out, for which wornRecord
        // sets 0.
        wear(Data::map({{"id", ""}, {"time", -1}}));
        gEvent->dispatchTaskEvent(NO_SWEAR_TITLE{worn});
    });
}

// --- The lists

void LordTitles::getTitleViewData(const Scope& owner, Loaded loaded) {
    if (!lists_) return titleToServer(owner, std::move(loaded));
    loaded(*lists_);
}

void LordTitles::titleToServer(const Scope& owner, Loaded loaded) {
    // The request belongs to this object's scope and not to the asker's: if the asker has gone by
    // then, the lists are still kept and just his callback is left out.
    gNetwork->request(scope_, LordTitleView{},
                      [this, asker = owner.watch(), loaded](const Reply<LordTitleView>& reply) {
                          if (!isGranted(reply)) return;
                          if (reply.time == 0) return;
                          lists_ = listsOf(reply.answer);
                          firstTitle_ = false;
                          listsChanged();
                          if (asker && loaded) loaded(*lists_);
                      });
}

// The pointer leads into the lists and is good until they are loaded again.
TitleEntry* LordTitles::find(const std::string& id) {
    if (!lists_) return nullptr;
    for (auto* list : {&lists_->permanent, &lists_->timed})
        if (const auto found = std::ranges::find(*list, id, &TitleEntry::id); found != list->end())
            return &*found;
    return nullptr;
}

bool LordTitles::addNewTitle(const std::string& id) {
    if (lordTitles[id].show != 1) return false;
    // Remembers that a title came while the lists were unknown, so that bolGainFirstTitle has an
    // answer; loading the lists clears it.
    firstTitle_ = !lists_;
    TitleEntry* title = find(id);
    // With no entry to look at, the worn title is the one title known to be his, so any other
    // counts as new.
    if (!title) return id != getLordTitleId();
    const bool isNew = !std::exchange(title->isHave, true);
    // Also done for a title that he has already: its time starts again from now, though the result
    // is false.
    if (!title->isForever) title->endTime = getServerTime() + title->totalTime;
    listsChanged();
    return isNew;
}

/// A title that a battle has brought is told of after it.
void LordTitles::openGetLordTitleView(const std::string& id) const { tell(ShowNewTitleTip{id}); }

std::optional<bool> LordTitles::bolGainFirstTitle() const {
    if (firstTitle_) return true;
    if (!lists_) return {};
    const auto owned = [](const auto& list) { return std::ranges::count_if(list, &TitleEntry::isHave); };
    return owned(lists_->permanent) + owned(lists_->timed) == 1;
}

// --- The push

void LordTitles::listen() {
    gSocketClient->addEventListener(scope_, SOCKET_STP{"TITLE_TIMELINESS"},
                                    [this](const Data& message) { takePush(message["info"]); });
}

void LordTitles::takePush(const Data& info) {
    // A push with an end for the title he wears prolongs it. Anything else is treated as a title
    // won.
    const std::string id = info["title"].text();
    const auto end = info["end_time"].asNumber();
    if (!id.empty() && id == getLordTitleId() && end) {
        wear(wornRecord(id, end));
        if (TitleEntry* title = find(id)) {
            title->endTime = *end;
            listsChanged();
        }
    } else if (functions::bolUnlockByLordLv("TITLE") && addNewTitle(id)) {
        openGetLordTitleView(id);
    }
}
