/*
 * Derives skin, hair and beard for a 3D footballer from the text of his SVG portrait. The drawing
 * is cut into a flat list of shapes, and Read then finds its way by their order and colours, not
 * by names in the file. A change in the order in which portraits are drawn therefore has to be
 * followed here.
 */
#include "ui/match/FootballerLook.h"

#include "platform/base/ContentFile.h"
#include "platform/base/Files.h"
#include "platform/base/GameMaths.h"

#include <charconv>
#include <vector>

namespace {

constexpr std::string_view ink = "#14100F"; // of eyes and lashes

struct Shape {
    std::string_view kind, fill, start;
    bool isLine;
    bool isFaint;
};

// The name is given with its leading space and opening quote, so that \" d=\" isn't found inside
// \" id=\"; the value runs to the next quote. An attribute that is absent gives an empty view.
std::string_view Attribute(std::string_view inElement, std::string_view inName) {
    size_t place = inElement.find(inName);
    if (place == std::string_view::npos) return {};
    place += inName.size();
    return inElement.substr(place, inElement.find('"', place) - place);
}

std::vector<Shape> ReadShapes(std::string_view inDrawing) {
    std::vector<Shape> shapes;
    // Starting at 1 passes over the tag that opens the drawing, which would otherwise shift all
    // indices in Read.
    for (size_t at = inDrawing.find('<', 1); at != std::string_view::npos; at = inDrawing.find('<', at + 1)) {
        std::string_view element = inDrawing.substr(at + 1, inDrawing.find('>', at) - at - 1);
        if (element.empty() || element[0] == '/') continue;
        std::string_view stroke = Attribute(element, " stroke=\"");
        shapes.push_back({.kind = element.substr(0, element.find(' ')),
                          .fill = stroke.empty() ? Attribute(element, " fill=\"") : stroke,
                          .start = Attribute(element, " d=\"M"),
                          .isLine = !stroke.empty(),
                          .isFaint = !Attribute(element, " opacity=\"").empty()});
    }
    return shapes;
}

// The second number of a path's start, so \"30 62C40\" gives 62. Without a space or a number it
// stays 0.
float ReadHeight(std::string_view inStart) {
    float height = 0;
    size_t space = inStart.find(' ');
    if (space != std::string_view::npos)
        std::from_chars(inStart.data() + space + 1, inStart.data() + inStart.size(), height);
    return height;
}

// The colour alone is the same for hair that is cut short and hair that falls over the ears.
std::string ChooseHair(const Shape& inFirst) {
    // The height at which the outline starts tells the cuts apart: 62 gives hair_long, 108
    // hair_short and 109 hair_side. The limits have to stay in rising order.
    if (inFirst.kind == "circle") return "hair_curls";
    float height = ReadHeight(inFirst.start);
    if (height < 39) return "hair_bun";
    if (height < 64) return "hair_long";
    if (height < 98) return "hair_crop";
    if (height < 107) return "hair_quiff";
    return height < 109 ? "hair_short" : "hair_side";
}

}

FootballerLook FootballerLook::Get(const std::string& inImageKey) {
    auto drawing = Files::Read(ContentFile::Folder() + "/faces/" + inImageKey + ".svg");
    return drawing ? Read(AsText(*drawing)) : FootballerLook{.hairMesh = "hair_short"};
}

// Neck, ears, head and its darker side come first; then a beard, nose, eyes, brows and mouth; hair last.
FootballerLook FootballerLook::Read(std::string_view inDrawing) {
    constexpr size_t head = 3, afterHead = 5;
    std::vector<Shape> shapes = ReadShapes(inDrawing);
    FootballerLook look;
    if (shapes.size() <= afterHead) return look;
    look.skin = GameUtility::ColorFromHEX(shapes[head].fill);
    const Shape& next = shapes[afterHead];
    look.hasBeard = !next.isFaint && next.fill != shapes[0].fill;
    // Behind the eyes come the brows, a woman's lashes, the mouth, and then the hair.
    size_t hair = shapes.size();
    // Goes back to the last circle in ink, an eye, and stops just behind it. If that eye is shape
    // 8, the brows are 9; an ink line at 10 means lashes, so the hair is 12, otherwise 11.
    while (hair > 0 && (shapes[hair - 1].kind != "circle" || shapes[hair - 1].fill != ink))
        hair--;
    hair += hair + 1 < shapes.size() && shapes[hair + 1].isLine && shapes[hair + 1].fill == ink ? 3 : 2;
    // Nothing follows the mouth, so the mesh stays empty and the head bald.
    if (hair >= shapes.size()) return look;
    look.hair = GameUtility::ColorFromHEX(shapes[hair].fill);
    look.hairMesh = ChooseHair(shapes[hair]);
    return look;
}
