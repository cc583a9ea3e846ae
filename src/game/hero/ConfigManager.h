#pragma once

#include "battle/tables/Animations.h"
#include "core/Services.h"

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace battle {
class BattleTables;
}

/// The battle's tables in the client, and what only a client knows about them: the models that it has
/// downloaded, and its general animations.
///
///     gConfig->getImgById("S9")                    // "MS9", or "MS4" in a small package
///     gConfig->tables()->getBuffInfoById("BF22")
class ConfigManager {
public:
    /// The folders are searched in their order.
    explicit ConfigManager(std::vector<std::string> folders) : folders_(std::move(folders)) {}

    /// Read on first use. A battle keeps this pointer, and with it the tables that it began with.
    const std::shared_ptr<const battle::BattleTables>& tables();
    /// Reads the files anew, for the battles to come. False, and the tables stay as they are, when one of the
    /// files can't be read.
    bool reload();

    /// The model of a hero or a soldier; while packages are missing, that of a figure which the client has.
    std::optional<std::string> getImgById(std::string_view id);
    /// From the general animations, else from the battle's six frame tables.
    std::optional<battle::FrameRow> getFrameNumById(std::string_view animationId);

    static constexpr float getDefaultBattleAniScale() { return 1.25f; }
    static constexpr float getDefaultBattleEffectScale() { return 1.25f; }
    /// Where the battle map lies at rest; also the unit of its shake and the margin of the camera.
    static constexpr battle::Point getOriginalOffset() { return {-20, -20}; }

    /// How much of the art a client has.
    enum class Packages { Small, Predownloaded, All };
    /// The figure whose model stands for this one's.
    static std::string standByFor(std::string_view id, Packages packages);

private:
    std::vector<std::string> folders_;
    std::shared_ptr<const battle::BattleTables> tables_;
};

inline constexpr Service<ConfigManager> gConfig;
