/*
 * Checks the sort toggles, which report a mode and a direction through a callback, and the stat
 * entries, which mark the better of two values. The first test writes each report into a string,
 * so that one comparison covers the whole sequence. The second reads which entry's background is
 * active after CompareStats.
 */
#include "ui/club/UIFootballerWidgets.h"

#include "platform/ui/Rectangle.h"
#include "platform/ui/Toggle.h"
#include "tests/match/session/SessionFixture.h"
#include "ui/club/UISquadStatEntry.h"

using UIFootballerWidgetsTest = SessionTest;

TEST_F(UIFootballerWidgetsTest, ThePressedOrderTurnsRoundAndThenGoesByPotential) {
    using SortMode = FootballerSortUtility::SortMode;
    auto& toggles = host.GetObject().Add<UIPlayerSortToggles>();
    std::string reported;
    toggles.OnSortModeChanged = [&](SortMode mode, bool isAscending) {
        reported += std::string(mode == SortMode::OVR         ? "O"
                                : mode == SortMode::Potential ? "P"
                                                              : "?") +
                    (isAscending ? "+ " : "- ");
    };
    // The first press gives O+. After it four orders go round, O- O+ P- P+, so presses 2 to 5 and
    // 6 to 9 report the same. Switching a toggle off afterwards must report nothing.
    for (int i = 0; i < 9; i++)
        toggles.OnToggleValueChanged(true, SortMode::OVR);
    toggles.OnToggleValueChanged(false, SortMode::OVR);
    EXPECT_EQ(reported, "O+ O- O+ P- P+ O- O+ P- P+ ");

    // A list that is opened again starts in the first order.
    auto& toggle = host.GetObject().AddChild("toggle").Add<Toggle>();
    toggle.onChange.ListenAlways([&](bool isOn) { toggles.OnToggleValueChanged(isOn, SortMode::OVR); });
    toggles.sortingModes = {SortMode::OVR};
    toggles.sortingToggles = {toggle};
    // By the cycle above, one more press after these two would not give O+. The single O+ below
    // therefore shows that EnableSortMode starts anew and reports just once.
    toggles.OnToggleValueChanged(true, SortMode::OVR);
    toggles.OnToggleValueChanged(true, SortMode::OVR);
    reported.clear();
    toggles.EnableSortMode(SortMode::OVR);
    EXPECT_EQ(reported, "O+ ");
}

TEST_F(UIFootballerWidgetsTest, TheBetterOfTwoIsMarked) {
    auto make = [&](float value) -> UISquadStatEntry& {
        auto& entry = host.GetObject().AddChild("stat").Add<UISquadStatEntry>();
        entry.compareBackground = entry.GetObject().AddChild("better");
        entry.Setup("Passing", value, value * 100, true);
        return entry;
    };
    UISquadStatEntry &weak = make(0.4f), &strong = make(0.6f), &equal = make(0.6f);
    auto compare = [](UISquadStatEntry& a, UISquadStatEntry& b) {
        UISquadStatEntry::CompareStats(a, b);
        return std::pair(a.compareBackground->IsActive(), b.compareBackground->IsActive());
    };
    EXPECT_EQ(compare(weak, strong), std::pair(false, true));
    EXPECT_EQ(compare(strong, weak), std::pair(true, false));
    // The comparison before this one left strong marked, so a tie has to clear an old mark as well
    // as set none.
    EXPECT_EQ(compare(strong, equal), std::pair(false, false));
}
