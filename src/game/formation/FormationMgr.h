#pragma once

#include "base/Scoped.h"
#include "base/Signal.h"
#include "core/player/ModuleBase.h"
#include "core/player/User.h"
#include "game/formation/FigureSheets.h"
#include "game/formation/FormationRequests.h"
#include "game/formation/SoldierAssignment.h"

#include <vector>

/// The formations of every battle mode: one store for each proxy type, fetched once and kept current by
/// saves. It knows no screen. A refusal shows its text and calls nobody back.
///
///     gFormationMgr->getFormation({scope(), [this](const FormationStore& presets) {
///     show(presets.orderOf(1)); }});
class FormationMgr : public ModuleBase {
public:
    using StoreWanted = Scoped<const FormationStore&>;

    void init() override;

    FigureSheets sheets;

    // --- The stores
    /// Calls back at once when the store is there. Otherwise all who ask wait for one request.
    void requestFormationView(FORMATION_PROXY_TYPE type, StoreWanted wanted = {});
    /// The same for the presets.
    void getFormation(StoreWanted wanted) { requestFormationView(FORMATION_PROXY_TYPE::PRESET, wanted); }
    /// Null until it has been fetched. The expedition writes to its own what its other answers tell.
    FormationStore* findStore(FORMATION_PROXY_TYPE type);
    /// Forgets one store, or all, so that the next reader asks the server.
    void clearCash(std::optional<FORMATION_PROXY_TYPE> type = {});

    // --- What a draft is loaded with
    HeroRecords getHeroDataByFType(const FormationKind& kind) const;
    SoldierSupply getSoldierSupply() const;
    /// The barracks or the expedition's stock have changed.
    Signal<> supplyChanged;

    // --- Saving
    void requestSetFormation(const FormationKind& kind, LineUp lineUp);
    /// For a line-up that goes with a battle start: call this as the request leaves, and the result when the
    /// server has accepted it. The line-up then counts as saved.
    [[nodiscard]] std::function<void()> mirrorOf(const FormationKind& kind, LineUp lineUp);
    /// Store and heroes have taken a line-up.
    Signal<const LineUp&> saved;
    /// The answer's hero goes into the heroes of that type.
    void requestSetHeroData(FORMATION_PROXY_TYPE type, SetHero request);

    // --- Others
    void requestEnemyFormationViewData(ViewEnemyFormation request, Scoped<const EnemyFormation&> arrived);
    void requestBuySoldier(int num, Scoped<> bought = {});

private:
    void takeStore(FORMATION_PROXY_TYPE type, const ViewFormation::Answer& answer);
    void takeSaved(LineUp lineUp, const Formations& answered, bool showTip, int swordsBefore);

    std::map<FORMATION_PROXY_TYPE, FormationStore> stores_;
    std::map<FORMATION_PROXY_TYPE, std::vector<StoreWanted>> waiting_;
    int swordsTold_ = 0;  ///< counts the answers that have carried the lord's power
};

inline constexpr Module<FormationMgr> gFormationMgr;
