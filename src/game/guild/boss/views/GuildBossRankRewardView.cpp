#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "game/guild/boss/GuildBossMessages.h"
#include "game/guild/views/GuildFrame.h"
#include "ui/rewards/RewardIcons.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

class GuildBossRankRewardView : public GuildFrame {
public:
    explicit GuildBossRankRewardView(GuildBossRankReward reward)
        : GuildFrame({.title = "word_reward", .style = FRAME_STYLE::eMin}), reward_(std::move(reward)) {}

private:
    void createBase() override {
        constexpr int lastOfItsOwn = 3;
        const Layout& page = content().add(Layout::load("guildBossRankReward.layout"));
        const std::string rank = reward_.rank > lastOfItsOwn ? "4~10" : text::of(reward_.rank);
        page.part<Label>("rank").setText(_T("union_boss_damageRanking2", rank));
        page.part("rewards")
            .add(createRewardIcons(reward_.rewards, {.gap = 7}))
            .align(anchor::centre, page.part("rewards").size().at(anchor::centre));
        page.part<QVButton>("btnReturn").onClicked([this] { onClose(); });
    }

    const GuildBossRankReward reward_;
};

static const ViewRow<GuildBossRankRewardView> row{
    "app.View.Guild.GuildBossRankRewardView", GuildBossRankReward{4, {{"D", 7}, {"EXPH2", 2}, {"SPD2", 1}}}};
