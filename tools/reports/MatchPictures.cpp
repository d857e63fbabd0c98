/*
 * Chooses moments from the kept frames of a match and draws each of them as a cell of one of three
 * sheets. A sheet takes two passes: the shapes of all cells are collected in one SVG, which is
 * written to disk and loaded as a picture, and the texts are then set into its pixels. The result
 * is saved as PNG and the SVG deleted. Positions on the pitch become pixels in one place,
 * Cell::At, which shapes and texts share, so the numbers land on their circles.
 */
#include "tools/reports/MatchPictures.h"

#include "match/base/PitchPlaces.h"
#include "match/engine/HighlightFrameData.h"
#include "platform/draw/Picture.h"
#include "platform/text/Font.h"
#include "platform/text/ShapedText.h"

#include <filesystem>
#include <fmt/format.h>
#include <fstream>
#include <glm/common.hpp>

namespace {

// At three to a row, a full sheet has six rows.
constexpr int columns = 3, mostPictures = 18;
constexpr float metre = 6, margin = 3; // pixels; metres
// A cell is 666 by 474 pixels: the pitch with its margins at 6 pixels a metre, and 30 more at the
// bottom for the caption.
constexpr float cellWidth = (105 + 2 * margin) * metre, cellHeight = (68 + 2 * margin) * metre + 30;
constexpr const char* colours[] = {"#d03030", "#2050d0"};

// The frame is an index into the frames of the match, not a time.
struct Moment {
    int frame;
    std::string caption;
};

// Draws over what is there, with the left end of the text's base line at the point.
void Write(Picture& ioPicture, std::string_view inText, glm::vec2 inPoint, float inSize, uint32_t inColour) {
    auto shaped = ShapedText::Get(inText, {.weight = 700});
    for (const ShapedText::Letter& letter : shaped->letters) {
        const ShapedText::Run& run = shaped->runs[letter.run];
        for (int i = 0; i < letter.glyphCount; i++) {
            const ShapedText::Glyph& glyph = shaped->glyphs[letter.firstGlyph + i];
            float size = inSize * run.scale;
            // The box is rounded outwards and widened by a pixel on each side, so that the soft
            // edge of a glyph is not cut off.
            glm::ivec2 min = glm::ivec2(glm::floor(glyph.min * size)) - 1;
            glm::ivec2 max = glm::ivec2(glm::ceil(glyph.max * size)) + 1;
            Picture drawn = run.font->Draw(glyph.id, size, 0, min, max);
            auto left = static_cast<int>(inPoint.x + glyph.origin.x * inSize) + min.x;
            // Glyphs measure height upwards from the base line and pictures count rows downwards,
            // so the top row is the glyph's upper bound subtracted from the line.
            int top = static_cast<int>(inPoint.y) - max.y;
            // Nothing is blended: a pixel whose opacity exceeds 110 of 255 takes the full colour,
            // and the others leave the sheet as it was. A pixel beyond the end of the sheet's
            // buffer makes at() throw.
            for (int y = 0; y < drawn.height; y++)
                for (int x = 0; x < drawn.width; x++)
                    if (drawn.pixels[y * drawn.width + x] >> 24 > 110)
                        ioPicture.pixels.at((top + y) * ioPicture.width + left + x) = inColour;
        }
        // Moves on once per letter, after all of its glyphs, which may be several.
        inPoint.x += letter.width * inSize;
    }
}

// One picture in its place on the sheet, first the shapes and then the texts.
class Cell {
public:
    // Places are counted row by row: place 7 is in column 1 of row 2, with its corner at 666, 948.
    // The cell keeps references to the match, the moment and the frame, so all of them must
    // outlive it.
    Cell(const PlayedMatch& inMatch, const Moment& inMoment, int inPlace)
        : mMatch(inMatch), mMoment(inMoment), mFrame(*inMatch.frames.at(inMoment.frame)),
          mCorner(static_cast<float>(inPlace % columns) * cellWidth,
                  static_cast<float>(inPlace / columns) * cellHeight) {}

    // Later shapes cover earlier ones, so the order matters: the pitch, then each footballer's way
    // with his circle on its end, and the ball last. In the loop, i / 11 is the team and i % 11
    // the index within it.
    void DrawShapes(std::string& outSvg) const {
        DrawPitch(outSvg);
        for (int i = 0; i < 22; i++) {
            const FootballerController& controller = mFrame.footballers[i / 11][i % 11];
            if (controller.playerData.IsOutOfTheMatch()) continue;
            DrawWay(outSvg, -60, 0, colours[i / 11], [&](const HighlightFrameData& inFrame) {
                return inFrame.footballers[i / 11][i % 11].position;
            });
            glm::vec2 place = At(controller.position);
            outSvg += fmt::format(R"(<circle cx="{}" cy="{}" r="8" fill="{}"/>)", place.x, place.y,
                                  colours[i / 11]);
        }
        auto getBall = [](const HighlightFrameData& inFrame) { return inFrame.ballController.position; };
        // Black for the 60 frames behind the moment and white for the 30 ahead of it; at 30 frames
        // a second that is two seconds and one.
        DrawWay(outSvg, -60, 0, "#000000", getBall);
        DrawWay(outSvg, 0, 30, "#ffffff", getBall);
        glm::vec2 ball = At(mFrame.ballController.position);
        outSvg +=
            fmt::format(R"(<circle cx="{}" cy="{}" r="4.5" fill="#fff" stroke="#000" stroke-width="2"/>)",
                        ball.x, ball.y);
    }

    // Runs after the SVG has become a picture. It leaves out the same footballers as DrawShapes,
    // as a number would otherwise stand there without a circle.
    void WriteTexts(Picture& ioSheet) const {
        Write(ioSheet, mMoment.caption, mCorner + glm::vec2(margin * metre, cellHeight - 10), 17, 0xFF202020);
        for (const auto& team : mFrame.footballers)
            for (const FootballerController& controller : team)
                if (!controller.playerData.IsOutOfTheMatch())
                    Write(ioSheet, std::to_string(controller.playerData.formationPosition),
                          At(controller.position) + glm::vec2(-5, 4), 11, 0xFFFFFFFF);
    }

private:
    // As the game shows it: a team that plays to the right has its left side at the top.
    glm::vec2 At(FixVec2 inPosition) const {
        // Positions are shares of the pitch, scaled here by its length of 105 metres and its width
        // of 68. The middle, 0.5 and 0.5, comes to 333 and 222 pixels from the corner of the cell.
        return mCorner +
               metre * (margin + glm::vec2(inPosition.x.ToFloat() * 105, inPosition.y.ToFloat() * 68));
    }

    void DrawPitch(std::string& outSvg) const {
        auto box = [&](const PitchArea& inArea, const char* inFill) {
            glm::vec2 corner = At(inArea.min), other = At(inArea.max);
            outSvg += fmt::format(
                R"(<rect x="{}" y="{}" width="{}" height="{}" fill="{}" stroke="#fff" stroke-width="2"/>)",
                corner.x, corner.y, other.x - corner.x, other.y - corner.y, inFill);
        };
        // The pitch has to come first, because it is the only area with a fill and would cover
        // lines drawn before it.
        for (const PitchArea* area :
             {&Pitch::pitch, &Pitch::halfPitch, &Pitch::penaltyArea, &Pitch::otherPenaltyArea,
              &Pitch::goalArea, &Pitch::otherGoalArea, &Pitch::goal, &Pitch::otherGoal})
            box(*area, area == &Pitch::pitch ? "#5fae5f" : "none");
        glm::vec2 centre = At(Pitch::centerPoint);
        outSvg +=
            fmt::format(R"(<circle cx="{}" cy="{}" r="{}" fill="none" stroke="#fff" stroke-width="2"/>)",
                        centre.x, centre.y, Pitch::centerCircle.radius01 * 105 * metre);
    }

    template <class GetPosition>
    void DrawWay(std::string& outSvg, int inFrom, int inTo, const char* inColour,
                 GetPosition inGetPosition) const {
        std::string points;
        // Every third frame is enough for a line: 21 points for two seconds. Near the start or end
        // of the match, frames that do not exist are left out and the line is shorter.
        for (int i = inFrom; i <= inTo; i += 3) {
            int frame = mMoment.frame + i;
            if (frame < 0 || frame >= std::ssize(mMatch.frames)) continue;
            glm::vec2 point = At(inGetPosition(*mMatch.frames[frame]));
            points += fmt::format("{},{} ", point.x, point.y);
        }
        outSvg += fmt::format(
            R"(<polyline points="{}" fill="none" stroke="{}" stroke-width="2.5" stroke-opacity="0.6"/>)",
            points, inColour);
    }

    const PlayedMatch& mMatch;
    const Moment& mMoment;
    const HighlightFrameData& mFrame;
    glm::vec2 mCorner;
};

void DrawSheet(const PlayedMatch& inMatch, std::vector<Moment> inMoments, const std::string& inPath) {
    if (inMoments.empty()) return;
    // Keeps the earliest moments and drops the rest. It must happen before the cells are made,
    // since they refer to elements of this vector.
    if (std::ssize(inMoments) > mostPictures) inMoments.resize(mostPictures);
    // Rounds up, so seven moments get three rows.
    int rows = (static_cast<int>(inMoments.size()) + columns - 1) / columns;
    float width = columns * cellWidth, height = static_cast<float>(rows) * cellHeight;
    std::string svg = fmt::format(R"(<svg xmlns="http://www.w3.org/2000/svg" width="{0}" height="{1}">)"
                                  R"(<rect width="{0}" height="{1}" fill="#f0f0f0"/>)",
                                  width, height);
    std::vector<Cell> cells;
    for (const Moment& moment : inMoments)
        cells.emplace_back(inMatch, moment, static_cast<int>(cells.size())).DrawShapes(svg);
    svg += "</svg>";

    std::string shapes = inPath + ".svg";
    // The stream is a temporary that closes at the end of this statement, so the file is complete
    // when it is loaded in the next one.
    std::ofstream(shapes) << svg;
    Picture sheet = LoadPicture(shapes);
    for (const Cell& cell : cells)
        cell.WriteTexts(sheet);
    SavePng(sheet, inPath + ".png");
    std::filesystem::remove(shapes);
}

// Counts minutes from one, as is usual in football: a time of 12.4 gives 13'. If the frame has no
// footballer for the handle, as when nobody has the ball, the caption ends after the event.
std::string GetCaption(const HighlightFrameData& inFrame, std::string_view inWhat, FootballerHandle inWho) {
    std::string caption = fmt::format("{}' {}", inFrame.GetActualTimeStamp().ToInt() + 1, inWhat);
    if (const FootballerController* who = inFrame.GetFootballer(inWho))
        caption += fmt::format(", {} {}", who->team == 0 ? "red" : "blue", who->playerData.formationPosition);
    return caption;
}

}

void DrawMatch(const PlayedMatch& inMatch, const std::string& inFolder) {
    std::vector<Moment> play, setPieces, shots;
    // Starts 400 frames in and tries every 30th until one is open play. After a picture it jumps
    // ahead by an eighteenth of the match, less the 30 that the loop adds itself: 9000 frames in a
    // match of 162000. This spreads the pictures over the whole match.
    for (int i = 400; i < std::ssize(inMatch.frames); i += 30) {
        const HighlightFrameData& frame = *inMatch.frames[i];
        if (frame.playState->playType != MatchEvent::LiveMatch) continue;
        play.push_back({i, GetCaption(frame, "open play", frame.ballController.footballerInPossession)});
        i += static_cast<int>(inMatch.frames.size()) / mostPictures - 30;
    }
    for (const SimulationData& event : inMatch.events) {
        using enum MatchEvent;
        constexpr MatchEventSet setPieceEvents = {FirstHalfStart, SecondHalfStart, Corner, FreeKick,
                                                  Penalty,        GoalKick,        ThrowIn};
        constexpr MatchEventSet shotEvents = {Shot, ShotOnTarget, Goal};
        // The first frame after the one before the event, so the picture shows the moment at which
        // it happens. The lookup below throws if the frames were not kept.
        int index = SimulatedMatch::GetIndexBefore(event.timeStamp) + 1;
        Moment moment{index,
                      GetCaption(*inMatch.frames.at(index), NameOf(event.matchEvent), event.footballer)};
        if (setPieceEvents.Contains(event.matchEvent)) setPieces.push_back(moment);
        if (shotEvents.Contains(event.matchEvent)) shots.push_back(moment);
    }
    // Needed before the sheets, because opening a file for writing does not create its folder.
    std::filesystem::create_directories(inFolder);
    DrawSheet(inMatch, play, inFolder + "/play");
    DrawSheet(inMatch, setPieces, inFolder + "/set-pieces");
    DrawSheet(inMatch, shots, inFolder + "/shots");
}
