/*
 * Places the people beside the pitch and animates them according to the latest goal. Setup fills
 * two lists in step, the figures that are drawn and what is known about each person, and the other
 * methods pair them by index. OnGoal only notes who scored and starts a countdown; LateStep runs
 * it down and picks everybody's clip from it.
 */
#include "stadium/world/PitchsideStaff.h"

#include "club/Team.h"
#include "platform/base/Clock.h"
#include "stadium/PitchDrawing.h"

#include <algorithm>
#include <glm/ext/matrix_transform.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>

COMPONENT_TYPE(PitchsideStaff)

namespace {

// A colour unlike both kits, so that ball children don't look like footballers.
glm::vec4 ChooseBib(const Team& inHome, const Team& inAway) {
    constexpr glm::vec4 bibs[] = {
        {0.95f, 0.7f, 0.2f, 1}, {0.3f, 0.55f, 0.85f, 1}, {0.88f, 0.42f, 0.5f, 1}, {0.6f, 0.45f, 0.75f, 1}};
    // The distance to the nearer of the two club colours, negated so that the smallest value
    // belongs to the bib that stands out most. Distances of 0.4 and 0.9 give -0.4, while 0.6 and
    // 0.7 give -0.6 and win.
    auto getLikeness = [&](const glm::vec4& bib) {
        float nearest = 2;
        for (const Team* team : {&inHome, &inAway}) {
            const Colour& club = team->GetTeamColor(false);
            nearest = std::min(nearest, glm::distance(glm::vec3(bib), {club.r, club.g, club.b}));
        }
        return -nearest;
    };
    return *std::ranges::min_element(bibs, {}, getLikeness);
}

}

void PitchsideStaff::Setup(const Team& inHome, const Team& inAway) {
    constexpr float toLine = pitchSize.y / 2 + 1.9f, dugout = 14, pi = glm::pi<float>(); // metres
    constexpr glm::vec4 suit{0.14f, 0.17f, 0.2f, 1}, shorts{0.97f, 0.95f, 0.89f, 1};
    const glm::vec4 bib = ChooseBib(inHome, inAway);
    // Both lists have to be emptied together, or the indices would no longer match.
    figures->figures.clear();
    mPeople.clear();
    mSecondsOfJoy = 0;
    for (int team : {0, 1}) {
        const Colour& club = (team == 0 ? inHome : inAway).GetTeamColor(false);
        // Mirrors the second team's people to the other side of the halfway line: the managers
        // stand at -13 and 13 metres.
        float out = team == 0 ? -1.0f : 1.0f;
        Add({team, "celebrate_fist", 0}, {out * (dugout - 1), 0, -toLine}, 0, 1, suit, suit);
        Add({team, "clap", 1.3}, {out * (dugout + 1.5f), 0, -toLine - 0.6f}, 0, 1,
            {club.r, club.g, club.b, 1}, suit);
        Add({-1, "", 2.1}, {out * 30, 0, toLine}, pi, 0.8f, bib, shorts);
        Add({-1, "", 0.6}, {out * 36, 0, -toLine}, 0, 0.8f, bib, shorts);
    }
}

void PitchsideStaff::Add(const Person& inPerson, glm::vec3 inPlace, float inYaw, float inSize,
                         const glm::vec4& inShirt, const glm::vec4& inTrousers) {
    constexpr glm::vec4 skins[] = {
        {0.91f, 0.72f, 0.56f, 1}, {0.64f, 0.42f, 0.26f, 1}, {0.8f, 0.57f, 0.4f, 1}};
    constexpr glm::vec4 hairs[] = {
        {0.56f, 0.55f, 0.53f, 1}, {0.11f, 0.09f, 0.07f, 1}, {0.34f, 0.21f, 0.12f, 1}};
    constexpr glm::vec4 boots{0.16f, 0.17f, 0.17f, 1}, ink{0.1f, 0.09f, 0.08f, 1};
    const Skeleton& skeleton = figures->GetSkeleton();
    // Taken before the person is added, so it is their own index: the fourth person, index 3,
    // looks like the first again.
    size_t look = mPeople.size() % std::size(skins);
    FigureGroup::Figure& figure = figures->figures.emplace_back();
    figure.isShown = true;
    // Applied from right to left: the figure is scaled and turned around its own origin and only
    // then moved. The last column therefore stays the plain position, which ClearSight reads.
    figure.place = glm::scale(glm::rotate(glm::translate(glm::mat4(1), inPlace), inYaw, glm::vec3(0, 1, 0)),
                              glm::vec3(inSize));
    figure.colours = {skins[look], hairs[look], inShirt, inTrousers, inTrousers,
                      inTrousers,  boots,       boots,   ink};
    figure.wears = 1u << skeleton.FindMesh("far");
    mPeople.push_back(inPerson);
}

void PitchsideStaff::OnGoal(bool inIsHomeGoal) {
    constexpr float seconds = 8;
    mScorers = inIsHomeGoal ? 0 : 1;
    // Another goal during the joy starts the full time again and may change the side that cheers.
    mSecondsOfJoy = seconds;
}

void PitchsideStaff::ClearSight(glm::vec3 inCamera, bool inIsCloseUp) {
    constexpr float near = 24; // metres
    for (size_t i = 0; i < mPeople.size(); i++) {
        FigureGroup::Figure& figure = figures->figures[i];
        // In a close-up those without a team are hidden at any distance, the others only within 24
        // metres of the camera.
        bool isInTheWay = mPeople[i].team < 0 || glm::distance(glm::vec3(figure.place[3]), inCamera) < near;
        // Set anew for everyone at each call, so a call without a close-up brings all of them
        // back.
        figure.isShown = !inIsCloseUp || !isInTheWay;
    }
}

void PitchsideStaff::LateStep() {
    const Skeleton& skeleton = figures->GetSkeleton();
    mSecondsOfJoy -= Clock::FrameSeconds();
    for (size_t i = 0; i < mPeople.size(); i++) {
        const Person& person = mPeople[i];
        // The team is tested before anything else, so ball children stay idle after a goal and
        // their `joy` is never used.
        const char* name = mSecondsOfJoy <= 0 || person.team < 0 ? "idle"
                           : person.team == mScorers             ? person.joy
                                                                 : "disappointed";
        const Skeleton::Clip& clip = skeleton.GetClip(name);
        // Loops the clip: with 2 seconds of length, a clock at 10.5 and an offset of 1.3, it shows
        // second 1.8. The clip must be longer than 0.
        double second = std::fmod(Clock::GameSeconds() + person.offset, clip.Seconds());
        figures->figures[i].pose = skeleton.GetPose(clip, static_cast<float>(second));
    }
}
