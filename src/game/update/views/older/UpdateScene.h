#pragma once

#include "base/Words.h"
#include "engine/nodes/Node.h"
#include "game/update/ManifestUpdate.h"

#include <functional>
#include <memory>
#include <string>

class Layout;

/// The first screen of earlier versions: updates by manifests, then fetches every package that is missing.
/// The start of today shows the `BootScene`.
class UpdateScene : public Node {
public:
    /// Asks before a download of that size over mobile data.
    static void openNonWifiViewTips(double kilobytes, std::function<void()> onLeave,
                                    std::function<void()> onUpdate);

protected:
    void onNodeEvent(NodeEvent event) override;

private:
    void build();
    void checkUpdate();
    void askAboutSize(double bytes);
    void offerNewApp(const std::string& version);
    void startUpdate();
    void finishUpdate();
    void checkBigPackageUpdate();
    void fetchPackages(const VersionInfo& version);
    void startGame();

    void loading(bool on);
    void updatePercent(float share, const Words& text = {});

    Layout* page_ = nullptr;
    Weak<Node> wheel_;
    std::unique_ptr<ManifestUpdate> update_;
};
