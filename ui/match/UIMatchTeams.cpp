/*
 * Shows line-ups and team values during a match. The list widget sorts the footballers of both
 * clubs into squad and bench, while the popout shows one team at a time and passes it to its
 * header widgets. Who plays, cards and goals come from the current frame, names and squads from
 * the Team. Updates run often but do their work only when the stored minute or time differs from
 * the current one, so setting that value to -1 forces a refresh.
 */
#include "ui/match/UIMatchTeams.h"

#include "club/Team.h"
#include "data/Databases.h"
#include "match/engine/HighlightFrameData.h"
#include "match/session/MatchManager.h"
#include "match/session/TacticsDatabases.h"
#include "match/session/TeamTactic.h"
#include "ui/club/UIPlayerData.h"
#include "ui/club/UITacticsStats.h"
#include "ui/club/UITeamData.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"

COMPONENT_TYPE(UIMatchScreenTeamListEntry)
COMPONENT_TYPE(UIMatchScreenTeamListWidget)
COMPONENT_TYPE(UIMatchScreenStatsHeaderWidget)
COMPONENT_TYPE(UIMatchTeamStatsPopout)

// Line-ups

void UIMatchScreenTeamListEntry::Setup(const Team& inTeam, const PlayerData& inPlayerData,
                                       int32_t inFootballerID) {
    auto footballer = inTeam.GetFootballer(inFootballerID);
    // Entries are reused, so one that was hidden for lack of a footballer has to be switched on
    // again here.
    GetObject().SetActive(footballer != nullptr);
    if (!footballer) return;
    playerData->Setup(footballer);
    // A red card replaces the yellow one; the two are never shown together.
    GameUtility::SetActive(yellowCardContainer, inPlayerData.yellowCards > 0 && !inPlayerData.redCard);
    GameUtility::SetActive(redCardContainer, inPlayerData.redCard != 0);
    GameUtility::SetActive(goalContainer, inPlayerData.goalsScored > 0);
}

void UIMatchScreenTeamListWidget::OnEnter() {
    UIBase::OnEnter();
    for (size_t i = 0; i < teamData.size(); i++)
        teamData[i]->Setup(CurrentMatch::Get().GetTeamByID(static_cast<int>(i)));
    // Makes the next visible update fill the lists, even in minute 0.
    mUpdateTimer = -1;
}

void UIMatchScreenTeamListWidget::OnUpdate() {
    UIBase::OnUpdate();
    auto minute = static_cast<int>(CurrentMatch::Get().GetCurrentTime());
    // Visibility is tested first, so the minute isn't stored while the list is hidden and the
    // first update after it appears fills it. Within a minute, say from 12.0 to 12.9, nothing is
    // done again.
    if (!GetObject().IsActiveWithParents() || std::exchange(mUpdateTimer, minute) == minute) return;
    UpdatePlayers();
}

void UIMatchScreenTeamListWidget::UpdatePlayers() {
    Show(0, homeTeamSquad, homeTeamBench);
    Show(1, awayTeamSquad, awayTeamBench);
}

void UIMatchScreenTeamListWidget::Show(int inTeam, const Entries& inSquad, const Entries& inBench) {
    FramePtr frame = CurrentMatch::Get().GetCurrentFrame();
    if (!frame) return;
    const Team& team = CurrentMatch::Get().GetTeamByID(inTeam);
    // The next free entry of each list. They start at 0 on each call, so the lists are filled anew
    // from the top.
    size_t playing = 0, waiting = 0;
    // Stands in for substitutes without data in the frame: no cards and no goals unless PlayerData
    // starts with them.
    const PlayerData rested;
    auto add = [&](const Entries& entries, size_t& ioNext, const PlayerData& data, int32_t id) {
        // Footballers beyond the last entry are left out.
        if (ioNext < entries.size()) entries[ioNext++]->Setup(team, data, id);
    };
    // Whoever is off the pitch or has seen red moves to the bench list. Footballers already
    // replaced follow, and then the substitutes who aren't in the frame; that test keeps one who
    // has come on from being listed twice.
    for (const FootballerController& each : frame->footballers.at(static_cast<size_t>(inTeam)))
        if (each.playerData.isOnPitch && !each.playerData.redCard)
            add(inSquad, playing, each.playerData, each.GetHandle().id);
        else
            add(inBench, waiting, each.playerData, each.GetHandle().id);
    for (const auto& each : frame->subbedFootballers)
        if (each->GetHandle().team == inTeam) add(inBench, waiting, each->playerData, each->GetHandle().id);
    for (const auto& each : team.squadManager.GetSubFootballers())
        if (!frame->GetFootballer({static_cast<int8_t>(inTeam), static_cast<int16_t>(each->databaseId)}))
            add(inBench, waiting, rested, each->databaseId);
    // Hides the entries that are left over: with seven on the bench and nine entries, the last
    // two.
    for (auto [entries, used] : {std::pair(&inSquad, playing), std::pair(&inBench, waiting)})
        for (size_t i = used; i < entries->size(); i++)
            (*entries)[i]->GetObject().SetActive(false);
}

// One team

void UIMatchScreenStatsHeaderWidget::Show(Team& inTeam) {
    mTeam = inTeam;
    for (size_t i = 0; i < bars.size(); i++)
        bars[i]->Setup(static_cast<TeamTactic::Stat>(i));
    // Called directly, since OnUpdate would wait for the next minute and leave the values of the
    // team shown before.
    UpdateLabels();
}

void UIMatchScreenStatsHeaderWidget::OnUpdate() {
    auto minute = static_cast<int>(CurrentMatch::Get().GetCurrentTime());
    if (std::exchange(mUpdateTimer, minute) != minute) UpdateLabels();
}

void UIMatchScreenStatsHeaderWidget::UpdateLabels() {
    auto team = CurrentMatch::Get().GetLatestTeamData(*mTeam);
    FramePtr frame = CurrentMatch::Get().GetCurrentFrame();
    if (!team || !frame) return;
    float sum = 0;
    std::vector<int> onPitch = team->GetFootballersOnPitch(*frame);
    for (int id : onPitch)
        if (auto footballer = mTeam->GetFootballer(id))
            sum += footballer->GetData().stats.GetAllStatsQuality01();
    // The mean quality of those on the pitch: eleven at 0.7 make 7.7 / 11 = 0.7, shown as 70 of
    // 100. An id without a footballer adds nothing but still counts in the divisor. The lower
    // bound of 1 avoids a division by zero when nobody is on the pitch.
    float quality = sum / static_cast<float>(std::max<size_t>(1, onPitch.size()));
    constexpr float best = 100;
    if (rating) rating->Setup(quality * best, best, "", best);
    TeamTactic tactic = TeamTactic::FromStrategies(team->GetStrategies());
    for (size_t i = 0; i < bars.size(); i++) {
        float value = tactic.GetStat(static_cast<TeamTactic::Stat>(i));
        bars[i]->SetValue(value, value);
    }
    GameUtility::SetTextOptional(formationNameLabel, team->GetFormation().name);
    GameUtility::SetTextOptional(playstyleLabel, Localisation::Localise(team->GetPlayStyle().nameID));
    // If the id isn't in the database, the label keeps its text.
    if (const Mentality* mentality = Databases::Get().mentalitiesDatabase->GetData(team->GetMentalityID()))
        GameUtility::SetTextOptional(mentalityLabel, Localisation::Localise(mentality->nameID));
}

void UIMatchTeamStatsPopout::OnStart() {
    UIMatchScreenPopoutPanel::OnStart();
    for (size_t i = 0; i < teamToggles.size(); i++)
        teamToggles[i]->onChange.ListenAlways([this, i](bool isOn) {
            if (isOn) ShowTeam(static_cast<int>(i));
        });
}

void UIMatchTeamStatsPopout::OnEnter() {
    UIMatchScreenPopoutPanel::OnEnter();
    MatchManager& match = CurrentMatch::Get();
    int user = match.GetTeamID(match.GetPlayerTeam());
    for (size_t i = 0; i < teamToggles.size(); i++) {
        teamData.at(i)->Setup(match.GetTeamByID(static_cast<int>(i)));
        // Set silently, so the listeners from OnStart don't run; ShowTeam is called once below
        // instead.
        teamToggles[i]->SetValueSilently(static_cast<int>(i) == user);
    }
    ShowTeam(user);
}

void UIMatchTeamStatsPopout::ShowTeam(int inTeam) {
    mTeam = inTeam;
    // The clock may stand still while the user switches teams. Without this, OnUpdate would find
    // the time unchanged and keep the other team's footballers.
    mTime = -1;
    GameUtility::ForEach(header, [inTeam](UIMatchScreenStatsHeaderWidget& widget) {
        widget.Show(CurrentMatch::Get().GetTeamByID(inTeam));
    });
    OnUpdate();
}

void UIMatchTeamStatsPopout::OnUpdate() {
    UIMatchScreenPopoutPanel::OnUpdate();
    // Comes before the time is stored, so a hidden panel keeps its -1 and is filled once it can be
    // seen.
    if (!panelContainer->IsActiveWithParents()) return;
    // Compares the exact time, so the squad follows each movement of the clock, whereas the header
    // refreshes itself once a minute.
    if (float now = CurrentMatch::Get().GetCurrentTime(); std::exchange(mTime, now) == now) return;
    GameUtility::ForEach(header, [](UIMatchScreenStatsHeaderWidget& widget) { widget.OnUpdate(); });
    FramePtr frame = CurrentMatch::Get().GetCurrentFrame();
    if (!frame) return;
    const auto& controllers = frame->footballers.at(static_cast<size_t>(mTeam));
    // Stops at the shorter list. Entries beyond it, or whose footballer isn't found, keep what
    // they showed before.
    for (size_t i = 0; i < std::min(squadData.size(), controllers.size()); i++)
        if (auto footballer = CurrentMatch::FindFootballer(controllers[i].GetHandle()))
            squadData[i]->Setup(footballer);
}
