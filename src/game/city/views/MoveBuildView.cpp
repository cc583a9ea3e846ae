#include "engine/Engine.h"
#include "engine/layout/Layout.h"
#include "game/city/BuildingMessages.h"
#include "game/city/views/map/CityScene.h"
#include "game/city/views/map/CityView.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

namespace {

/// The banner that tells the player what to tap next while a building is moved. Closing it ends the move.
class MoveBuildView : public BaseView {
public:
    explicit MoveBuildView(MoveBuild options) : prompt_(std::move(options.prompt)) {}

    void init() override {
        setSize(engine().screen());
        const Layout& page = add(Layout::load("moveBuild.layout"));
        page.part<Label>("instruction").setText(Words::key(prompt_));
        page.part<QVButton>("btnClose").onClicked([] {
            if (CityView* map = getCityView()) map->move().end();
        });
    }

private:
    std::string prompt_;
};

const ViewRow<MoveBuildView> row{"app.city.view.MoveBuildView", MoveBuild{}};

}  // namespace
