#pragma once

#include "base/Signal.h"
#include "core/player/User.h"
#include "game/lord/LordExperience.h"
#include "game/lord/LordInfo.h"
#include "game/lord/LordMessages.h"
#include "game/lord/LordNames.h"
#include "game/lord/LordRecords.h"
#include "game/lord/LordStamina.h"
#include "game/lord/equip/LordEquip.h"
#include "game/lord/equip/LordForge.h"
#include "game/lord/fashion/LordDress.h"
#include "game/lord/title/LordTitles.h"
#include "ui/scenes/MgrBase.h"

#include <cstdint>
#include <functional>
#include <string>

/// The player's lord, from the login on and in every scene. His state is the record `lordInfo()`; before the
/// login every getter gives its default. What he adds to heroes and soldiers is in `LordAttributes.h`.
///
///     gLordMgr->getLordLv();
///     gLordMgr->equipment.offLordEquipToServer(2, idu);
///     gLordMgr->forge.coolDownChanged.connect(scope(), [this] { showCoolDown(); });
class UserLordMgr : public MgrBase {
public:
    LordExperience experience;
    LordStamina stamina;
    LordEquip equipment;
    LordForge forge;
    LordDress fashion;
    LordTitles titles;
    LordNames names;

    void onLogin(const LoginData& login, Done done) override;

    /// Asks the server for the whole record, once as long as nobody wants it `fresh`.
    /// `UPDATE_LORD_ANALYSIS_INFO` follows the answer.
    void getLordInfo(bool fresh = false);
    /// Asks every time.
    void updateLordInfo();

    // --- Who he is
    bool isHaveLord() const;
    std::string getLordName() const { return lordInfo()["name"].text(); }
    std::string getLordNickName() const { return lordInfo()["nickName"].text(); }
    std::string getLordUid() const { return lordInfo()["uid"].text(); }
    /// The key by which mails and rankings know him.
    std::string getLordUidk() const { return lordInfo()["uidk"].text(); }
    int getLordImageId() const { return static_cast<int>(lordInfo()["head"].whole(1001)); }
    /// The picture of his head.
    std::string getLordIcon() const;
    void setLordIcon(const std::string& image);
    static std::string getNormalLordIcon() { return "LordIcon_1001.png"; }
    /// The mount that he rides; empty for none.
    std::string getLordMount() const { return lordInfo()["mount"].text(); }
    void setLordMount(const std::string& id) { lordInfo().set("mount", id); }
    PeerageInfo getPeerageInfo() const;
    void setPeerageInfo(PeerageInfo peerage);

    // --- Counts of his record. The VIP level that the game goes by is that of "actorInfo".
    int getLordVipLv() const { return static_cast<int>(lordInfo()["vip_lv"].whole()); }
    void setLordVipLv(int level) { lordInfo().set("vip_lv", level); }
    std::int64_t getLordKillNum() const { return lordInfo()["kill_num"].whole(); }
    void setLordKillNum(std::int64_t kills) { lordInfo().set("kill_num", kills); }
    std::int64_t getLordAchievemnet() const { return lordInfo()["achievemnet"].whole(); }
    /// Adds to his achievement points.
    void setLordAchievemnet(std::int64_t points) {
        lordInfo().set("achievemnet", getLordAchievemnet() + points);
    }

    // --- Level
    int getLordLv() const { return static_cast<int>(lordInfo()["lv"].whole()); }
    /// A rise offers the reward for growing, and asks for the events of a new server, unless the answer that
    /// brought it has told them.
    void setLordLv(int level, bool asksForNewServer = true);
    /// The level has risen, by one or by several. `LORD_LVUP` on `gEvent` follows.
    Signal<> lordLvUp;
    /// For screens that close on a higher level than they opened with.
    void openLordLvUpView(int oldLv, std::int64_t oldSword, const std::string& taskId = {});
    /// Opens that dialog if there are levels which it hasn't shown. What the tutorial brings is never shown.
    void showNewLevel();

    // --- The rating: how strong he and all that is his are
    std::int64_t getLordSword() const { return lordInfo()["sword"].whole(); }
    /// An answer without a rating changes nothing.
    void setLordSword(std::optional<std::int64_t> sword);
    /// The rating before its last change.
    std::int64_t getOldLordSword() const { return lordInfo()["oldLordSword"].whole(); }

    /// The highest rating that he has ever had.
    std::int64_t getLordHistorySword() const;
    void setLordHistorySword(std::int64_t sword);

    // --- The level of the game server, on which bonuses in battle and the offer of mounts depend
    /// 0 until the server has told it.
    int getServerLv() const { return serverLv_; }
    /// Asks for it. With `answered`, the player doesn't notice the request.
    void serverLevelAddition(int type, const Scope& owner, std::function<void(int serverLv)> answered = {});

    // --- Screens
    static bool isInCity();
    /// Opens a view `zOffset` above the place that it would get.
    BaseView* createLordView(const ViewArguments& arguments, int zOffset = 0) const;
    /// Keeps which screen the player leaves to fetch an item from a stage, until the next call.
    void saveCloseViewData(const SaveLordViews& views) { wayBack_ = views; }
    /// Opens that screen again.
    void openAllRelevantView();

private:
    void answerOthers();
    void handleGetInfo(const Data& answer);
    void takeRecord(Data lord);
    std::string firstIcon() const;
    void openLvUpDialog();

    bool isCached_ = false;
    bool isLvUpPending_ = false;
    int shownLv_ = 0;  ///< that the dialog has told, or the one at the login
    int serverLv_ = 0;
    SaveLordViews wayBack_;
};

inline constexpr Module<UserLordMgr> gLordMgr;
