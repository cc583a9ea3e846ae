#pragma once

#include "base/Words.h"
#include "core/player/User.h"
#include "game/world/WorldMessages.h"
#include "ui/scenes/MgrBase.h"

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

struct BookmarkDataStruct;

/// What holds for marches and for the world map. It reads the present state of everything and keeps none,
/// apart from where the map was left.
class WorldMgr : public MgrBase {
public:
    // --- Marches
    /// Seconds. `soldiers` are counts by kind; `modifier` is a share added to the time of armies.
    static int getMarchTime(MeshId from, MeshId to, March_Type type,
                            const std::map<std::string, int>& soldiers,
                            double modifier = getMarchTimeModifier());
    /// What the player's effects add to the time of an army; below 0 they save some.
    static double getMarchTimeModifier();
    /// Soldiers in one march, without what its heroes add.
    double getSoldierLimit() const;
    /// Heroes in one march.
    int getHeroLimit() const;
    static int getHeroPlusToSoldierLimit(const std::vector<std::string>& heros);
    /// The highest ranks of the heroes at home. Without a limit, as many as the castle allows.
    std::vector<std::string> autoSelectHeros(std::optional<int> limit = {}) const;

    struct UsableSoldiers {
        std::string id;
        int num = 0;
        int grade = 1;
        int weight = 0;  ///< the load that one carries
    };
    struct QuickMarch {
        std::vector<std::string> heros;
        std::vector<UsableSoldiers> soldiers;  ///< the best first
        double limit = 0;
        int lord = 0;  ///< as in a `FormationDataStruct`
    };
    QuickMarch getQuickMarchData(bool autoSelect, bool takeLord) const;

    static bool checkHeroCanMarch(March_Type type);
    /// Says why not.
    static bool checkCanMassAttack();
    /// Forgets the marches that are over, and shows on the red tip how many are left.
    static void checkHaveMarchs();
    bool checkMarchNumIsMax() const;

    struct MassMarch {
        std::string massId;
        std::shared_ptr<MassDataStruct> massData;
    };
    static std::optional<MassMarch> checkIsMassParticitantMarch(const std::string& marchId,
                                                                const std::string& uid);
    static std::optional<MassMarch> checkIsMassPublisherMarch(const std::string& marchId);
    struct WonderMarch {
        int wonderId = 0;
        MassParticipantDataStruct participant;
    };
    static std::optional<WonderMarch> checkIsWonderMarch(const std::string& marchId);

    // --- Action power, which marches against monsters cost
    static double getActionPowerLimit();
    static double getActionPowerRecoverySpeed();

    // --- The map
    static std::optional<BookmarkDataStruct> checkHaveBookmark(const MapPlace& place);
    /// "[RAV]Aldous" or "Cave Spider Lv.2".
    static Finished getTilesCommonName(MeshId cell);
    /// The same, but a wonder without a lord has its own name.
    static Finished getPlaceName(MeshId cell);

    /// Whether the last touch on the map was a tap and no drag.
    bool getCanTouchTiles() const { return canTouchTiles_; }
    void setCanTouchTiles(bool can) { canTouchTiles_ = can; }
    /// The middle of the map, also after it has gone; nothing before it was shown.
    std::optional<MeshId> getLastCenterMeshId() const { return lastCenterMeshId_; }
    void setLastCenterMeshId(MeshId center) { lastCenterMeshId_ = center; }

private:
    bool canTouchTiles_ = false;
    std::optional<MeshId> lastCenterMeshId_;
};

inline constexpr Module<WorldMgr> gWorldMgr;
