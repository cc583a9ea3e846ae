/*
 * A dialog that works out the hourly output of five resources from one answer and lets the player
 * look into them one by one. `createBase` calculates all outputs first and makes a row for each
 * resource, and `select` then only reads the stored results to refill the figures and the list of
 * producers. A tap on a producer asks for its building to be selected and closes the dialog. Both
 * kinds of cell share `onPressed` for telling taps from drags.
 */
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/ListView.h"
#include "game/city/BuildingMessages.h"
#include "game/city/CityMessages.h"
#include "game/city/CityMgr.h"
#include "game/city/harvest/ResourceOutput.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/icons/QVIcons.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVLabel.h"

namespace {

struct Resource {
    const char* code;
    const char* caption;
};
// The codes also serve as keys of `outputs_`, as names of icons and as parts of cell names. The
// first one is chosen when the dialog opens.
constexpr Resource resources[] = {{"G", "castle_production_G"},
                                  {"W", "castle_production_W"},
                                  {"S", "castle_production_S"},
                                  {"I", "castle_production_I"},
                                  {"R", "word_grainYield"}};

Finished rate(double perHour) { return {_N(perHour).text + "/H"}; }

/// The cell's part "pressed" shows from the touch until the finger moves away or lifts.
void onPressed(Layout& cell, std::function<void()> tapped) {
    constexpr float tolerance = 10;
    cell.setSwallows(false);
    cell.onTouch([&light = cell.part("pressed"), tapped = std::move(tapped)](const Touch& touch) {
        // The light doubles as the memory of the touch: once the finger has been more than 10 away
        // the light is off, and coming back doesn't turn it on again. So a finger that moves 11
        // away and returns before lifting makes no tap.
        const bool isHeld = (touch.phase == TouchPhase::Began || light.isVisible()) &&
                            length(touch.point - touch.start) <= tolerance;
        // Also turns the light off when the touch ends or is cancelled, after `isHeld` has been
        // read from it.
        light.setVisible(isHeld && (touch.phase == TouchPhase::Began || touch.phase == TouchPhase::Moved));
        if (isHeld && touch.phase == TouchPhase::Ended) tapped();
        return TouchAnswer::Claim;
    });
}

/// Shows what the city makes of each resource in an hour, as it was when the dialog opened.
class ResThroughputView : public QVCommonFrame {
public:
    explicit ResThroughputView(const ResThroughput& answer)
        : QVCommonFrame({.title = "word_resourceOutput", .style = FRAME_STYLE::eBig}), info_(answer) {
        registerViewType(LARGE_VIEW);
    }

private:
    void createBase() override {
        page_ = &content().add(Layout::load("resThroughput.layout"));
        const int lv = gCityMgr->buildings.getBuildLvByIdu(info_.build_idu);
        page_->part<Label>("level").setText(Finished{text::of(_T("Lv_tips").text, " ", lv)});
        for (const Resource& resource : resources) {
            // Has to be stored before the row is made, since `createResource` reads it from the
            // map.
            outputs_[resource.code] = resourceOutput(resource.code, info_);
            page_->part<ListView>("resources").addRow(createResource(resource));
        }
        select(resources[0].code);
    }

    std::unique_ptr<Node> createResource(const Resource& resource) {
        const ResourceOutput& output = outputs_[resource.code];
        auto cell = Layout::load("resThroughputResource.layout");
        cell->setName(text::of("resource", resource.code));
        cell->part<Sprite>("icon").setPicture(text::of(resource.code, "_80_80.png"));
        cell->part<Label>("caption").setText(resource.caption);
        // Without producers the row reads 0, whatever the total is.
        cell->part<Label>("rate").setText(rate(output.producers.empty() ? 0 : output.total()));
        // The code points into the constant table, so the handler may keep it as long as the cell
        // lives.
        onPressed(*cell, [this, code = resource.code] { select(code); });
        return cell;
    }

    void select(const std::string& code) {
        const ResourceOutput& output = outputs_[code];
        // The icon of the resource chosen before would otherwise stay beneath the new one.
        page_->part("chosenIcon").removeChildren();
        page_->part("chosenIcon").add(createIcon({.id = code})).align(anchor::centre, {});
        // The order decides which numbered part of the layout a figure fills: the total goes to
        // "figure1", the last to "figure6". That last one is a fixed 0 here.
        const std::pair<const char*, double> figures[] = {{"castle_yield", output.total()},
                                                          {"castle_baseOutput", output.base},
                                                          {"castle_resourceAssembly", output.bonus()},
                                                          {"castle_vipResource", output.vip},
                                                          {"castle_satResource", output.research},
                                                          {"castle_arcResource", 0}};
        for (int number = 1; const auto& [key, value] : figures) {
            page_->part<Label>(text::of("figure", number, ".caption")).setText(_TC(key));
            // The number goes up only in this second lookup, so caption and rate get the same one.
            page_->part<Label>(text::of("figure", number++, ".rate")).setText(rate(value));
        }

        auto& list = page_->part<ListView>("producers");
        list.removeRows();
        for (std::size_t i = 0; i < output.producers.size(); ++i) {
            auto cell = createProducer(output.producers[i]);
            // Producers stand two to a line. An even index opens a line, and an odd one joins it a
            // cell's width further right, so five producers make three lines, the last with one
            // cell.
            if (i % 2 == 0) {
                auto line = std::make_unique<Node>();
                // A plain node has no size of its own, so the line takes its height from the cell.
                line->setSize({list.size().width, cell->size().height});
                list.addRow(std::move(line));
            }
            cell->setPosition({float(i % 2) * cell->size().width, 0});
            // This is the last line of the list, the one that the latest even index added.
            list.row(list.rowCount()).add(std::move(cell));
        }
    }

    std::unique_ptr<Node> createProducer(const ResourceOutput::Share& producer) {
        auto cell = Layout::load("resThroughputProducer.layout");
        cell->setName(text::of("producer", producer.build_idu));
        cell->part<Sprite>("icon").setPicture(producer.build_id + "_94_94.png");
        cell->part<Label>("level").setText(Finished{text::of(_TC("word_grade").text, " ", producer.lv)});
        cell->part<Label>("rate").setText(rate(producer.num));
        if (producer.extra != 0)
            cell->part<Label>("extra").setText(Finished{"(+" + _N(producer.extra).text + ")"});
        // Comes after the texts are set, because their widths decide where the parts of the box
        // go.
        cell->part<LayoutBox>("rates").layOut();
        onPressed(*cell, [this, slot = producer.build_idu] {
            // The request goes out first and the closing comes last, so nothing of the dialog is
            // needed afterwards.
            tell(OpenBuildSelectView{.building = text::of(slot), .arrowOnly = true});
            onClose();
        });
        return cell;
    }

    ResThroughput info_;
    Layout* page_ = nullptr;
    std::map<std::string, ResourceOutput> outputs_;
};

const ViewRow<ResThroughputView> row{"app.city.view.ResThroughputView",
                                     ResThroughput{.build_idu = 1, .vip_buff = {{"G", 0.02}}}};

}  // namespace
