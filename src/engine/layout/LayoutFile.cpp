/*
 * Turns the JSON of one layout file into a tree of nodes. build() makes the root and has it fitted
 * first; addParts() and make() then call each other down the tree, each level passing on how much
 * its node has grown. An include builds another file through a LayoutFile of its own, linked to
 * this one so that circles are noticed. Problems gather in reading_ on the way and are logged once
 * the tree stands.
 */
#include "engine/layout/LayoutFile.h"

#include "base/Files.h"
#include "base/Json.h"
#include "base/Log.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "engine/layout/LayoutHost.h"
#include "engine/layout/LayoutKind.h"

#include <utility>

LayoutFile::LayoutFile(std::string name, Data arguments, const LayoutFile* includer)
    : name_(std::move(name)), arguments_(std::move(arguments)), includer_(includer), reading_(name_) {}

std::optional<Data> LayoutFile::read() const {
    const auto paths = engine().resources().findAll(name_);
    if (paths.empty()) log::error(name_, ": no such file");
    // A copy that does not parse is logged and the next one tried; the first that parses wins.
    for (const std::string& path : paths) {
        const JsonResult json = readJson(files::read(path).value_or(""));
        if (json) return json.data;
        log::error(path, ": ", json.error);
    }
    return std::nullopt;
}

std::unique_ptr<Layout> LayoutFile::build(const Fit& fit) {
    const auto data = read();
    if (!data) return nullptr;
    const Part root = partOf(*data);
    PanelOptions options;
    LayoutPlace place;
    // With a root of another kind the options and the place keep their defaults, so the layout
    // comes out without children.
    if (root.kind == "panel")
        readFields(root.fields, reading_, options, place);
    else
        reading_.problem("the outermost part is no panel");

    auto layout = std::make_unique<Layout>(name_, options);
    layout->setName(root.name);
    // The fit is an argument and therefore runs before any part is made: parts are placed by the
    // growth it returns, and covering ones by the root's new size.
    addParts(*layout, place.children, fit(*layout));
    reading_.logProblems();
    for (const auto& field : reading_.unknownFields()) log::error(name_, ", ", field, ": unknown field");
    return layout;
}

// Relies on the keys coming in the order of the file, as the first one is taken for the kind. Only
// values directly in the part are replaced; children get their turn when make() passes them
// through here.
LayoutFile::Part LayoutFile::partOf(const Data& data) {
    Part part{{}, {}, Data::map()};
    data.each([&](std::string_view key, const Data& value) {
        if (part.kind.empty()) {
            part.kind = key;
            part.name = value.text();
            return;
        }
        const std::string text = value.isText() ? value.text() : "";
        if (!text.starts_with('$')) return part.fields.set(key, value);
        const std::string argument = text.substr(1);
        // Noted for include(), which reports arguments that the file never asked for.
        usedArguments_.insert(argument);
        part.fields.set(key, arguments_[argument]);
    });
    return part;
}

void LayoutFile::addParts(Node& parent, const std::vector<Data>& parts, Vec2 growth) {
    std::vector<std::unique_ptr<Node>> made;
    for (const Data& part : parts)
        if (auto node = make(part, parent, growth)) made.push_back(std::move(node));

    if (auto* host = dynamic_cast<LayoutHost*>(&parent)) return host->takeParts(std::move(made));
    for (auto& node : made) {
        // Fetched before the call, because in one argument list the pointer might be moved away
        // before order() is read.
        const int order = node->order();
        parent.add(std::move(node), order);
    }
}

std::unique_ptr<Node> LayoutFile::make(const Data& data, const Node& parent, Vec2 growth) {
    const Part part = partOf(data);
    if (part.kind.empty()) {
        reading_.problem("a part without a kind");
        return nullptr;
    }
    // Lasts until the return, so problems in the fields and in all parts below are reported under
    // this part.
    const Reading::Step step(reading_, part.name.empty() ? part.kind : part.name);
    if (part.kind == "include") return include(part, parent, growth);

    if (!LayoutKinds::has(part.kind)) {
        reading_.problem("unknown kind " + part.kind);
        return nullptr;
    }
    LayoutPlace place;
    std::unique_ptr<Node> node = (*LayoutKinds::find(part.kind))(part.fields, reading_, place);
    if (!node) return nullptr;
    node->setName(part.name);
    // apply() is done before any child is made, and its result is the growth that the children
    // see.
    addParts(*node, place.children, place.apply(*node, parent, growth));
    return node;
}

std::unique_ptr<Node> LayoutFile::include(const Part& part, const Node& parent, Vec2 growth) {
    const std::string file = part.name + ".layout";
    if (isOpen(file)) {
        reading_.problem("includes itself");
        return nullptr;
    }
    std::string name = part.name;
    Data own = Data::map(), arguments = Data::map();
    part.fields.each([&](std::string_view key, const Data& value) {
        // The remaining fields are divided: those that LayoutPlace knows place the included root,
        // the others become arguments. A "$" value in them was already replaced by partOf(), so
        // arguments can be handed on through several files.
        if (key == "name")
            name = value.text();  // for a file that stands in its parent more than once
        else
            (fieldTableOf<LayoutPlace>().has(key) ? own : arguments).set(key, value);
    });
    LayoutPlace place;
    readFields(own, reading_, place);

    LayoutFile included(file, arguments, this);
    Vec2 grown;
    auto layout = included.build([&](Layout& root) {
        // A full-screen file included without "keep" holds to all four edges and so stretches with
        // its parent. An explicit "keep" is left as it is.
        if (root.isFullScreen() && !place.keep) place.keep = {true, true, true, true};
        return grown = place.apply(root, parent, growth);
    });
    if (!layout) {
        reading_.problem("can't be included");
        return nullptr;
    }
    layout->setName(name);
    // Children written at the include join the file's own and are placed by the same growth.
    addParts(*layout, place.children, grown);

    // Must come after the build, which fills usedArguments_. Unused arguments count as unknown
    // fields of the including file.
    arguments.each([&](std::string_view argument, const Data&) {
        const Reading::Step step(reading_, argument);
        if (!included.usedArguments_.contains(std::string(argument))) reading_.unknownField();
    });
    return layout;
}

// Follows the chain of includers up to the outermost file, so a circle over several files is found
// as well as a direct one.
bool LayoutFile::isOpen(const std::string& file) const {
    return name_ == file || (includer_ && includer_->isOpen(file));
}
