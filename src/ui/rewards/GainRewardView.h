#pragma once

#include "ui/rewards/RewardMessages.h"
#include "ui/screens/BaseView.h"

#include <string>
#include <utility>
#include <vector>

/// The pop-up that `GainReward` opens. The player can go on using the screen beneath. Icons that only
/// fly give way to a panel that is asked for meanwhile.
class GainRewardView : public BaseView {
public:
    explicit GainRewardView(GainReward reward) : reward_(std::move(reward)) {}

    void init() override { show(); }
    void onOpenedAgain(const ViewArguments& arguments) override;
    bool isShared() const override { return true; }

protected:
    void onNodeEvent(NodeEvent event) override;

private:
    struct Duty {
        std::function<void()> done;
        std::optional<SetLordEquip> equip;
    };

    void show();
    float createPanel();
    Node& createIcon(const std::string& id, double count, Vec2 place);
    void send(Node& icon, const std::string& id);
    void fly(Node& icon, float wait, Vec2 to, std::function<void()> landed);
    void finish();
    void doDuties();

    GainReward reward_;
    std::vector<Duty> duties_;
    std::size_t shownDuty_ = 0;  ///< that of `reward_`
    Weak<Node> panel_;
};
