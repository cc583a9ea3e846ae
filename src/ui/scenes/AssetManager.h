#pragma once

#include "base/Scope.h"
#include "core/Services.h"

#include <functional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

/// Lists the sheets and pictures that each scene needs, and loads and frees them.
class AssetManager {
public:
    using Names = std::vector<std::string>;

    // --- What is loaded before a scene enters
    Names getCityResource() const;
    Names getResWorldResource() const;
    Names getLoginStoryResource() const;
    Names getCamelotRes() const;
    /// Of the map on which treasures are escorted, which nobody enters yet.
    Names getEscortTreasureRes() const;
    Names getFormationResource() const { return {}; }
    Names getBattleResource(const Names& heroes, const Names& soldiers) const;

    /// Loads the files and reports progress, at the latest after the last one. A file that fails counts as
    /// loaded.
    void loadResource(const Scope& owner, Names names, std::function<void(int done, int all)> report);
    /// Frees unused sheets and pictures, except the common ones that most screens need.
    void releaseSource();

    // --- Single sheets
    /// The name of the battle sheet of a hero or a soldier.
    std::string getAniResName(const std::string& id, std::string_view soldierColor = "red") const;
    void loadPlistAsync(const Scope& owner, const std::string& sheet, std::function<void()> ready);
    /// Frees a sheet that `loadPlistAsync` loaded; ignores any other.
    void releaseSourceByName(const std::string& sheet);

private:
    bool hasCommonSheets_ = false;
    std::set<std::string> loadedPlist_;
};

inline constexpr Service<AssetManager> gAsset;
