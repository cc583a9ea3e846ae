#pragma once

#include "base/Scope.h"
#include "core/Services.h"

#include <functional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

/// Which sheets and pictures the scenes need, and their way into memory and out of it.
class AssetManager {
public:
    using Names = std::vector<std::string>;

    // --- What is loaded before a scene enters
    Names getCityResource() const;
    Names getResWorldResource() const;
    Names getLoginStoryResource() const;
    Names getCamelotRes() const;
    Names getFormationResource() const { return {}; }
    Names getBattleResource(const Names& heroes, const Names& soldiers) const;

    /// Reports every name, at the latest with the last one. One that can't be loaded counts as loaded.
    void loadResource(const Scope& owner, Names names, std::function<void(int done, int all)> report);
    /// Frees what nobody uses any more. What most screens need stays.
    void releaseSource();

    // --- Single sheets
    /// The one of a hero or a soldier in battle.
    std::string getAniResName(const std::string& id, std::string_view soldierColor = "red") const;
    void loadPlistAsync(const Scope& owner, const std::string& sheet, std::function<void()> ready);
    /// Only for sheets that were loaded singly.
    void releaseSourceByName(const std::string& sheet);

private:
    bool hasCommonSheets_ = false;
    std::set<std::string> loadedPlist_;
};

inline constexpr Service<AssetManager> gAsset;
