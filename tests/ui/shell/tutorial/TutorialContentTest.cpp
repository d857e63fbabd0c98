// The tutorial is put together from three places: its list of steps, its scene, and the marks on the screens.

#include "career/TutorialGameData.h"
#include "platform/base/ContentFile.h"
#include "platform/base/Files.h"
#include "platform/scene/World.h"
#include "platform/ui/Interface.h"
#include "ui/framework/UIManager.h"
#include "ui/shell/tutorial/TutorialScreenHolder.h"
#include "ui/shell/tutorial/UITutorialStep.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <set>

namespace {

// The scene's text, with that of its parts.
std::string ReadScene(const std::string& inName) {
    // Stays empty if no folder has the file. If several have it, the last one wins, since assign()
    // replaces the text.
    std::string text;
    for (const char* folder : {"content/scenes/", "content/scenes/frame/", "content/scenes/parts/"})
        if (auto file = Files::Read(folder + inName + ".xml")) text.assign(file->begin(), file->end());
    constexpr std::string_view use = "<use template=\"";
    std::set<std::string> parts;
    // Takes the name between the quotes, so template="Button" gives Button. The set keeps a part
    // that is used several times in this text from being read again for each use.
    for (size_t at = text.find(use); at != text.npos; at = text.find(use, at + 1)) {
        size_t start = at + use.size();
        parts.insert(text.substr(start, text.find('"', start) - start));
    }
    // Without this, a part that names itself would read itself without end. For the same reason
    // parts must not use each other in a circle.
    parts.erase(inName); // its example of use
    for (const std::string& part : parts)
        text += ReadScene(part);
    return text;
}

// Whether the screen itself or the bars have a mark for this step.
bool IsMarked(const std::string& inScreen, int32_t inID) {
    // The closing quote belongs to the search: without it, step 12 would also be found in 123. The
    // attribute has to come first in its tag, or it isn't found.
    std::string mark = "<TutorialButtonMaskTarget tutorialId=\"" + std::to_string(inID) + "\"";
    return (ReadScene(inScreen) + ReadScene("Navigation")).find(mark) != std::string::npos;
}

}

class TutorialContentTest : public testing::TestWithParam<TutorialVersion> {};

TEST_P(TutorialContentTest, EachStepIsThereAndPointsAtSomething) {
    TutorialGameData data = TutorialGameData::Load(GetParam());
    World world;
    Interface ui(world);
    Object& root = world.LoadNow(std::string(TutorialGameData::NameOf(GetParam()))).Root(0);
    // Hidden ones are included, because a screen or step needn't be visible in a scene that was
    // just loaded.
    auto screens = root.FindAllBelow<TutorialScreen>(Hidden::Include);
    for (size_t branch = 0; branch < data.branches.size(); branch++) {
        // Ids are unique within a branch, with the steps that are switched off counted too.
        // insert() reports false for an id that is there already, and 0 is refused as an id.
        std::set<int32_t> ids;
        for (const TutorialStepGameData& step : data.branches[branch].data) {
            EXPECT_TRUE(step.id != 0 && ids.insert(step.id).second) << step.name;
            // A step that is switched off needs no counterpart in the scene.
            if (!step.isActive) continue;
            const UITutorialStep* found = nullptr;
            std::string screen;
            for (auto& each : screens)
                for (auto& candidate : each->GetObject().FindAllBelow<UITutorialStep>(Hidden::Include))
                    if (candidate->ID == step.id) {
                        // The search goes on after a match, so a second step with the same id is
                        // noticed on whichever screen it stands.
                        EXPECT_EQ(found, nullptr) << step.name << " is there twice";
                        found = candidate.Find();
                        screen = each->ScreenName();
                    }
            // This has to end the test, because found is read below.
            ASSERT_NE(found, nullptr) << step.name;
            // A step in the scene names its branch by the index it has in the list.
            EXPECT_EQ(found->branchID, static_cast<int32_t>(branch)) << step.name;
            EXPECT_TRUE(ValueOf<UIManager::Screen>(screen)) << screen;
            if (found->usesButtonTarget) {
                EXPECT_TRUE(IsMarked(screen, step.id)) << step.name;
            }
        }
    }
    // Steps that open other parts of the game.
    const auto& main = data.branches.at(0).data;
    // Looked up by id in the first branch. Whether the step is active plays no part here.
    for (int32_t gate : {572626432, -1342027753, -1322635719, -839323897})
        EXPECT_TRUE(std::ranges::count(main, gate, &TutorialStepGameData::id)) << gate;
}

INSTANTIATE_TEST_SUITE_P(Versions, TutorialContentTest,
                         testing::Values(TutorialVersion::A, TutorialVersion::B, TutorialVersion::C));
