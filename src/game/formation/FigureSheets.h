#pragma once

#include "base/Scoped.h"

#include <map>
#include <memory>
#include <string>

/// Loads the sheets of single figures beside the frame loop, and frees each when its last holder lets go.
///
///     sheet_ = gFormationMgr->sheets.loadAniAsync(gAsset->getAniResName("H1"), {scope(), [this] { play();
///     }});
class FigureSheets {
public:
    using Hold = std::shared_ptr<const std::string>;

    /// `ready` may be called before this returns.
    [[nodiscard]] Hold loadAniAsync(const std::string& sheet, Scoped<> ready);

private:
    std::map<std::string, std::weak_ptr<const std::string>> held_;
};
