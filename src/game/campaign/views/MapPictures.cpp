/*
 * Builds pieces that the campaign's map screens put into their nodes: a looping animation, a
 * ground picture, the name of a scene's picture and a bow of stars. The functions keep no state of
 * their own. Two of them hand a new node to the caller, who owns it, while addGround puts its
 * sprite into the parent once the picture is loaded.
 */
#include "game/campaign/views/MapPictures.h"

#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Sprite.h"
#include "ui/effects/AnimationManager.h"

std::unique_ptr<Sprite> createMapAnimation(const std::string& name, float secondsPerFrame) {
    engine().pictures().loadSheet(name + ".plist");
    return gAnimation->getPlayingAnimation(name, secondsPerFrame);
}

void addGround(Node& parent, const std::string& image, Rect area) {
    // The image name and the area are captured by value, because the call may be over when the
    // picture arrives.
    engine().pictures().load(parent.scope(), {image}, [&parent, image, area](int, int) {
        Sprite& ground = parent.add(std::make_unique<Sprite>(image), -1);
        ground.align(anchor::leftBottom, {area.x, area.y});
        ground.setScale({area.width / ground.size().width, area.height / ground.size().height});
    });
}

std::string pictureOfScene(const std::string& scene, const std::string& fallback) {
    const bool isJpeg = scene == "BR1" || scene == "BR2" || scene == "BR3";
    const std::string image = "dungeon_com_map_" + scene + (isJpeg ? ".jpg" : ".png");
    return engine().pictures().has(image) ? image : fallback;
}

std::unique_ptr<Node> createStarBow(const StarBow& bow) {
    auto stars = std::make_unique<Node>();
    stars->setName("stars");
    for (const int side : {-1, 0, 1}) {
        Sprite& star = stars->make<Sprite>("star_com_nor.png");
        star.setPosition({float(side) * bow.apart, side == 0 ? 0 : -bow.drop});
        star.setScale(side == 0 ? bow.middleScale : bow.outerScale);
        // Sides -1, 0 and 1 stand for places 1, 2 and 3, so a lit of 2 lights the left and the
        // middle star, and 0 lights none.
        if (side + 2 > bow.lit) continue;
        Sprite& light = star.make<Sprite>("star_com_light.png");
        light.setName("lit" + std::to_string(side + 2));
        light.setPosition(star.size().at(anchor::centre));
    }
    return stars;
}
