/*
 * Builds the workshop screen and keeps its three vessels current. build first asks the server for
 * the data and then draws what gAlchemyMgr already holds, so the screen is not blank while the
 * answer is under way. Each later refresh goes through refershUI, which replaces the cells instead
 * of updating them.
 */
#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/cityfunctions/alchemy/AlchemyMgr.h"
#include "game/cityfunctions/alchemy/views/AlchemyItemCell.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/RulesView.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVRichText.h"

/// The alchemist's workshop with its three vessels. What they change is found in the lairs of the world.
class AlchemyView : public UiScreen<SHOW_ALCHEMY_VIEW> {
    void build() override {
        page_ = &add(Layout::load("alchemy_view.layout"));
        page_->part<QVButton>("btnClose").onClicked([] {
            _GSN(REMOVE_ALCHEMY_VIEW{});
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
        page_->part<QVButton>("btnInfo").onClicked([] {
            showRules({.data = {"alchemy_9"},
                       .textType = RulesTextType::eHtml,
                       .titleName = "word_ruleDescription"});
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
        addTip();
        _GPHP<HAlchemyProxy>()->requestAlchemyViewData();
        refershUI();
    }

    void addTip() {
        auto& tip = page_->part("tip").add(createRichText({.fontColor = QVColor::ricewhite}));
        tip.setRuns({{.text = _T("alchemy_1").text + " "},
                     {.text = _T("alchemy_10").text, .color = QVColor::green, .link = "toWorld"}});
        tip.align(anchor::centre, {});
        // In the world scene it is enough to take this screen away, and from any other scene the
        // player is brought to the world first.
        tip.linkClicked.connect(contentScope(), [](const auto&) {
            if (gSceneMgr->getScene().getSceneId() == SceneId::WorldScene) return _GSN(REMOVE_ALCHEMY_VIEW{});
            gSceneMgr->enterWorld();
        });
    }

public:
    // Needs page_, which build sets before its own call. The tip on where to find items shows only
    // while the workshop is empty.
    void refershUI() override {
        page_->part("tip").setVisible(gAlchemyMgr->checkIsEmpty());
        Node& places = page_->part("places");
        // A cell chooses its look in its constructor, so a change of state needs new cells.
        // Without the removal they would pile up on the old ones.
        places.removeChildren();
        constexpr float pitch = 250;
        // Places count from 1 and lie around the middle one: 1, 2 and 3 come to x = -250, 0 and
        // 250.
        for (int pos = 1; pos <= 3; ++pos)
            places.make<AlchemyItemCell>(pos).setPosition({pitch * float(pos - 2), 0});
    }

private:
    Layout* page_ = nullptr;
};

static const ScreenRow<Mediator<AlchemyView, REMOVE_ALCHEMY_VIEW, REFRESH_ALCHEMY_VIEW>> row{
    ScreenTable::Common, 83};
