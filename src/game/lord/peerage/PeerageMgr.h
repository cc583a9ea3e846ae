#pragma once

#include "base/Signal.h"
#include "core/player/User.h"
#include "ui/scenes/MgrBase.h"

#include <functional>

/// The lord's standing in the peerage, as the server tells it.
struct Nobility {
    double exp = 0;  ///< his prestige
    int lv = 1;      ///< his rank, which follows from it
    bool show = false;
};

struct PrestigeGain {
    int lv = 1;  ///< the rank that he has now
    double addExp = 0;
    bool isNewTitle = false;
};

/// The lord's prestige. His rank lies in the record of `gLordMgr`, and follows the server's pushes.
///
///     gPeerageMgr->gained.connect(scope(), [this](const PrestigeGain& gain) { … });
class PeerageMgr : public MgrBase {
public:
    void onLogin(const LoginData& login, Done done) override;

    // --- Requests. A refusal is shown as a prompt, and nobody is called back.
    void getNobilityView(const Scope& owner, std::function<void(const Nobility&)> answered) const;
    void showNobility(const Scope& owner, bool show, std::function<void()> done) const;
    /// Buys the good of this number of `prestigeGoods`. The answer is what has come into the bag.
    void nobilityShop(const Scope& owner, int good, std::function<void(const Data& items)> done) const;

    Signal<const PrestigeGain&> gained;

private:
    void takePush(const Data& info);
};

inline constexpr Module<PeerageMgr> gPeerageMgr;
