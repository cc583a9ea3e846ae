#pragma once

#include "base/Scoped.h"
#include "base/Signal.h"
#include "core/player/User.h"
#include "game/arena/ArenaKinds.h"
#include "game/arena/ArenaRecords.h"
#include "ui/scenes/MgrBase.h"

#include <functional>
#include <optional>
#include <string>

/// The player's part in an arena, and all its requests: this one in the arena of his own server, and
/// `CrossArenaMgr` in that of all servers. Every answer goes into the records below, which the screens
/// follow; a refusal is shown and changes nothing.
class ArenaMgr : public MgrBase {
public:
    ArenaMgr() : ArenaMgr(arenaKind(false)) {}

    const ArenaKind& kind() const { return kind_; }

    // --- What the server has told. Until then the records are empty.
    bool hasInfo() const { return info_.has_value(); }
    const ArenaInfo& info() const;
    const ArenaRanking& ranking() const { return ranking_; }
    const ArenaPurchases& purchases() const { return purchases_; }
    const ArenaLogs& logs() const { return logs_; }

    /// All of `info` is new: draw everything.
    Signal<> viewed;
    Signal<> opponentsChanged;
    /// Attempts, points, cool-down, or whether a reward waits.
    Signal<> standingChanged;
    /// A page of the ranking has come, or a row has changed. Gets the lowest rank that came.
    Signal<int> rankingChanged;
    Signal<> purchasesChanged;
    Signal<> logsChanged;
    /// The player has asked for these, and they are there: the main screen opens them.
    Signal<> rankingAsked, shopAsked, logsAsked;
    /// He has bought goods: counts by item.
    Signal<const Data&> bought;

    // --- The arena
    /// Fetches the record, then calls `arrived` and opens the main screen.
    void openArenaView(Scoped<> arrived = {}, bool noOpen = false, bool mask = true);
    /// Other opponents.
    void refreshRank();
    int getAttackNums() const { return info().own.attack_num; }
    /// Diamonds for the next attempt.
    int attemptPrice() const;
    void BuyTimes(Scoped<> bought = {});
    /// Ends the cool-down.
    void refreshWaitTime();

    // --- Battles, from which the player comes back to the arena
    /// `strF` is the formation when it differs from the stored one.
    void Attack(int rank, std::optional<std::string> strF, Scoped<bool> answered = {});
    /// Brings him back to the logs, too.
    void PlayBack(const std::string& pk_key);

    // --- Ranking. Without a page it is the first one.
    void openRankList(std::optional<int> page = {});
    void AdmireHero(int rank);
    /// Whether the player may still admire one of the top three today.
    virtual bool bolAdmiredTimes() const;

    // --- Logs
    void OpenArenaLog();
    /// The same for a line on the main screen: nothing is masked, and nothing opens.
    void loadLogs();

    // --- Shop
    /// Opens a page of it, from 1 on, and the arena's main screen below.
    void enterShop(int page = 1, bool overArena = true);
    void OpenShop(Scoped<> arrived = {});
    /// The same for a shop that is open: nothing is masked, and nothing opens.
    void loadPurchases();
    double pointsFor(int page) const { return page == 1 ? info().own.scores : info().own.scores2; }
    /// So many purchases of a good. False, with a prompt, when his points don't suffice.
    bool BuyItem(int page, const ArenaGoodRow& good, int count);

    /// The offer to download the full package has been made during this visit.
    bool getBigPackageDownLoadFlag() const { return isPackageOffered_; }
    void setBigPackageDownLoadFlag(bool offered) { isPackageOffered_ = offered; }

protected:
    explicit ArenaMgr(const ArenaKind& kind) : kind_(kind) {}

    virtual void openMain() const;
    virtual void tookView() {}
    virtual void countAdmiration() const;

    std::optional<ArenaInfo> info_;

private:
    using Take = std::function<void(const Data& info, double time)>;
    template <const char* ArenaKind::*name>
    void send(Data fields, Take take, bool mask = true);
    void takeLogs(const Data& info, double time);
    void takePurchases(const Data& info, double time);

    const ArenaKind& kind_;
    ArenaRanking ranking_;
    ArenaPurchases purchases_;
    ArenaLogs logs_;
    bool isPackageOffered_ = false;
};

inline constexpr Module<ArenaMgr> gArenaMgr;
