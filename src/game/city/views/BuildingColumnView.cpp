/*
 * Builds a small column for a building: its picture, its level and, if asked for, a list of
 * effects. The message decides whether that list is for the next level or the present one;
 * EffectDescView does the listing.
 */
#include "game/city/views/BuildingColumnView.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/ShapeClip.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "game/city/BuildingTable.h"
#include "game/city/views/EffectDescView.h"
#include "game/city/views/map/Pedestals.h"
#include "ui/screens/Widgets.h"

namespace {

const WidgetRow<BuildingColumnView, BuildingColumn> row;

/// Castle and wall have a picture of their own; the others stand before one of the town or of the fields.
void showPicture(Sprite& thumbnail, const BuildingColumn& building) {
    const std::string& id = building.build_id;
    if (id == building::castle || id == building::wall)
        return thumbnail.setPicture("building_thumb" + id + ".png");
    // Must come before the clip is made, which copies whatever picture the thumbnail has by now.
    if (isField(building.build_idu)) thumbnail.setPicture("building_thumb48.png");
    auto& clip = thumbnail.make<ShapeClip>();
    clip.setPosition(thumbnail.size().at(anchor::centre));
    // The thumbnail's own picture serves as the shape, so the building drawn over it is cut off at
    // its outline.
    clip.shape().make<Sprite>(thumbnail.picture());
    clip.make<Sprite>(id + ".png").setScale(0.7f);
}

}  // namespace

BuildingColumnView::BuildingColumnView(const BuildingColumn& building) {
    const Layout& page = add(Layout::load("buildingColumn.layout"));
    setSize(page.size());
    showPicture(page.part<Sprite>("thumbnail"), building);
    page.part<Label>("level").setText(Finished{text::of(_T("Lv_tips").text, " ", building.lv)});
    // The level is already written here; without effects the column ends with it.
    if (building.effects == BuildingColumn::Effects::None) return;
    page.part("effects").make<EffectDescView>(building.build_id, building.lv,
                                              building.effects == BuildingColumn::Effects::Next
                                                  ? EffectDescView::Show::Next
                                                  : EffectDescView::Show::Present);
}
