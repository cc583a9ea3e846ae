#pragma once

#include "base/Scoped.h"
#include "base/Signal.h"
#include "core/player/User.h"
#include "core/tables/Cost.h"
#include "ui/scenes/MgrBase.h"

#include <map>
#include <optional>
#include <string>

/// One of the boxes that the king strews in his town twice a day.
struct KingGiftBox {
    int type = 0;          ///< a row of `camelot_gift`
    std::int64_t pid = 0;  ///< the way to it, for those with whom it is shared
    int num = 0;           ///< players who have grabbed it
    /// On the server's clock, when who has grabbed it may open it though it isn't full. Known from the
    /// player's own grab until the next list.
    std::optional<double> end_time;
};

/// The king's boxes, which a player grabs, shares and receives. All rules are the server's.
class KingGiftMgr : public MgrBase {
public:
    using Boxes = std::map<std::int64_t, KingGiftBox>;

    void onLogin(const LoginData& login, Done done) override;

    const Boxes& getBoxesData() const { return boxes_; }
    /// Null when there is none of this id.
    const KingGiftBox* getBoxData(std::int64_t bid) const;
    /// Any of it has changed.
    Signal<> changed;

    /// Fetches the list. A refusal leaves it as it is.
    void updateBoxStatus();
    /// Grabs a box. A refusal is passed over in silence.
    void picnUpBoxMsg(std::int64_t bid, Scoped<> done = {});
    /// Receives what a box holds: it goes into the bag and is shown, and the box is gone. The caller gets the
    /// server's `msg`, and shows a refusal himself.
    void getBoxMsg(std::int64_t bid, Scoped<const std::string&> answered = {});
    /// Takes the player's grab back.
    void abandonGift(std::int64_t bid);
    /// Calls others to a box, in a chat channel. The caller gets the server's `msg`.
    void sendMsg(const KingGiftBox& box, int channel, Scoped<const std::string&> answered = {});

    void clearBoxInfo();

private:
    void awaitWindows();
    void take(Boxes boxes);
    void onStatus(const Data& push);
    void receive(std::int64_t bid, const Data& rewards);

    Boxes boxes_;
};

inline constexpr Module<KingGiftMgr> gKingGiftMgr;
