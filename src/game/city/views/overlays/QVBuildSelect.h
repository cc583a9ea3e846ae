#pragma once

#include "game/city/BuildingMessages.h"
#include "game/city/construction/BuildOffers.h"
#include "game/city/views/overlays/CityOverlay.h"

#include <optional>
#include <vector>

class BuildConditions;
class BuildWheel;

/// The building picker: the player turns a wheel to what should stand on a free slot, reads what it needs,
/// and has it built.
class QVBuildSelect : public CityOverlay {
public:
    explicit QVBuildSelect(BuildSelect options);

    /// Turns the wheel to this building, if it is offered.
    void selectBuilding(const std::string& build_id);

private:
    bool checkPrecondition() const override;
    Focus focus() const override { return {options_.lookAtPos, {0.02f, 0.5f}}; }
    void build() override;
    void onReturn() override;
    std::function<void()> afterCamera() const override;
    void onExit() override;

    void choose(std::size_t index);
    void showPreview();
    void showLock();
    /// The id of the chosen building; empty when nothing is offered.
    std::string chosenId() const { return chosen_ ? chosen_->build_id : ""; }

    /// Shows the page of conditions, as things are now, instead of the wheel.
    void refreshData();
    void refreshSoon();
    void showWheel(bool shown);
    void order(bool quick);

    BuildSelect options_;
    std::vector<BuildOffer> offers_;
    std::optional<BuildOffer> chosen_;
    BuildWheel* wheel_ = nullptr;
    BuildConditions* conditions_ = nullptr;
    Weak<Node> preview_;
    bool isRefreshDue_ = false;
};
