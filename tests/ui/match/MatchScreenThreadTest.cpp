/*
 * Goes through a match as a user does, pressing buttons and setting toggles, and checks which
 * panel is open, whether the clock runs and which mentality the match has. The first test is one
 * long path from kick-off to full time, in which each step starts from the panel and the clock
 * that the step before has left. The second listens to the sound of a change of mentality.
 */
#include "platform/ui/SceneFile.h"
#include "platform/ui/Toggle.h"
#include "tests/ui/match/MatchScreenFixture.h"
#include "ui/framework/AudioBehaviour.h"
#include "ui/framework/AudioManager.h"
#include "ui/framework/GridList.h"
#include "ui/match/UIMatchMentalitySlimWidget.h"
#include "ui/match/UIMatchScreenHalftimeWidget.h"
#include "ui/match/UIMatchScreenMentalityDropdown.h"
#include "ui/match/UIMatchScreenMentalityDropdownEntry.h"
#include "ui/match/UIMatchScreenNavigationWidget.h"
#include "ui/match/UIMatchScreenPlayingStyleWidget.h"
#include "ui/match/UITeamTalkSelectionEntry.h"

namespace {

using enum MatchManager::MatchState;
using Panel = MatchScreen::Panel;

class MatchScreenThreadTest : public ShownMatchScreen {};

TEST_F(MatchScreenThreadTest, LeadsThroughAMatch) {
    const UIMatchScreenNavigationWidget& bar = *screen->navigationWidget;
    EXPECT_EQ(screen->ActivePanel(), Panel::Match);
    EXPECT_TRUE(IsClockRunning());

    for (auto* open : {&bar.squadButton, &bar.playingStyleButton}) {
        Press(*open);
        EXPECT_EQ(screen->GetUserMatchState(), UserMatchState::InMenus);
        EXPECT_FALSE(IsClockRunning()) << "while changes are made";
        Press(bar.backButton);
        EXPECT_EQ(screen->ActivePanel(), Panel::Match);
        EXPECT_TRUE(IsClockRunning());
    }
    // Set without Press, as this is a toggle. The statistics stop the clock just as the menus do,
    // though no panel is opened.
    screen->statisticsToggle->SetValue(true);
    EXPECT_EQ(screen->GetUserMatchState(), UserMatchState::InMenus) << "an opponent must not wait unasked";
    EXPECT_FALSE(IsClockRunning());
    screen->statisticsToggle->SetValue(false);
    EXPECT_TRUE(IsClockRunning());

    constexpr int attacking = 1, balanced = 2;
    Press(bar.playingStyleButton);
    // Two choices in one visit to the panel: the later one has to be what reaches the match.
    for (int thought : {attacking, balanced})
        screen->playingStyleWidget->mentalities->toggles->toggleEntries.at(thought)->toggle->SetValue(true);
    Press(bar.backButton);
    // A choice takes a while to show in the team's data, so the match is played on for three
    // minutes first.
    PlayUntil(Match().GetCurrentTime() + 3);
    EXPECT_EQ(Match().GetLatestTeamData(*player)->GetChosenMentality(), balanced);

    // Press would let half a second pass before each click. Here nothing passes between the taps,
    // and the second must not undo the first.
    for (int i = 0; i < 2; i++) // two quick taps
        screen->mentalitySlimDropdown->toggleEntries.at(attacking)->toggle->PointerClicked({});
    for (int i = 0; i < 2; i++)
        Frame(0.02);
    // GetMentality already gives the new choice here, while the latest team data is asked for it
    // only three minutes later.
    EXPECT_EQ(Match().GetMentality(*player), attacking) << "before it is due";
    PlayUntil(Match().GetCurrentTime() + 3);
    EXPECT_EQ(Match().GetLatestTeamData(*player)->GetChosenMentality(), attacking);

    PlayUntil(HalfTime);
    EXPECT_EQ(screen->ActivePanel(), Panel::HalfTime);
    screen->SetPanel(Panel::Squad);
    EXPECT_EQ(screen->GetUserMatchState(), UserMatchState::WatchingMatch) << "the break is no pause";
    Press(bar.backButton);
    EXPECT_EQ(screen->ActivePanel(), Panel::HalfTime);
    EXPECT_FALSE(IsClockRunning()) << "until the user is ready";
    // From here the bar's confirm button leads on: from the half-time panel to the squad, then to
    // the team talk, where it stays disabled until an entry is picked, and at last to the second
    // half.
    Press(bar.confirmButton);
    EXPECT_EQ(screen->ActivePanel(), Panel::Squad);
    Press(bar.confirmButton);
    EXPECT_FALSE(bar.confirmButton->IsInteractable()) << "before a talk is picked";
    screen->halfTimeWidget->teamTalkGrid->Get<UITeamTalkSelectionEntry>(0)->toggleEntry->SetValue(true);
    Press(bar.confirmButton);
    PlayUntil(SecondHalf);
    EXPECT_EQ(screen->ActivePanel(), Panel::Match);
    EXPECT_TRUE(IsClockRunning());

    PlayUntil(MatchFinished);
    EXPECT_EQ(screen->ActivePanel(), Panel::FullTime);
    EXPECT_FALSE(IsClockRunning());
}

TEST_F(MatchScreenThreadTest, TheMentalityIsHeardWhenItChangesAndNotWhenItIsSeenAgain) {
    auto& audio =
        SceneFile::Create("Sounds", screen->GetObject().GetScene().AddRoot("root")).Get<AudioManager>();
    audio.Setup();
    AudioBehaviour& attack = *audio.GetSound(AudioManager::Sound::MentalityAttack);
    screen->mentalitySlimDropdown->toggleEntries.at(1)->toggle->SetValue(true);
    Frames(3, 0.02);
    EXPECT_TRUE(attack.IsPlaying());
    // Stopped by hand, so that it can play at the end only if coming back from the squad panel has
    // started it again.
    attack.Stop();
    Press(screen->navigationWidget->squadButton);
    Press(screen->navigationWidget->backButton);
    Frames(3, 0.02);
    // The toggle is still on, so the silence does not come from a choice that was lost.
    EXPECT_TRUE(screen->mentalitySlimDropdown->toggleEntries.at(1)->toggle->Value());
    EXPECT_FALSE(attack.IsPlaying());
}

}
