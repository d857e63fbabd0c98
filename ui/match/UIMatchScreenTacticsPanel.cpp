/*
 * Shows the user's team's answers to questions about how to play and turns a new answer into an
 * order at once. Opening the panel during a match reads the options, fills one entry per strategy
 * and draws the pitch. An entry passes a click through its callback to SetStrategy, which adds an
 * order only if the answer differs from GetStrategyData. That method lays the controller's orders
 * over the latest team data, so a choice that is still waiting already counts as made.
 */
#include "ui/match/UIMatchScreenTacticsPanel.h"

#include "club/Team.h"
#include "data/Databases.h"
#include "match/engine/HighlightFrameData.h"
#include "match/engine/StrategyOrderController.h"
#include "match/session/MatchManager.h"
#include "match/session/TacticsDatabases.h"
#include "ui/club/UIFootballersPitchPositionsWidget.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"

COMPONENT_TYPE(UIMatchScreenTeamTacticsEntry)
COMPONENT_TYPE(UIMatchScreenTacticsPanel)

void UIMatchScreenTeamTacticsEntry::Created() {
    // Listeners are attached once, while Setup may run many times. They therefore read mStrategy
    // and mOnOption at the time of the click and capture only the option's index.
    for (int32_t i = 0; i < std::ssize(toggles); i++)
        toggles[static_cast<size_t>(i)]->onChange.ListenAlways([this, i](bool isOn) {
            if (isOn && mOnOption) mOnOption(mStrategy, i);
        });
}

void UIMatchScreenTeamTacticsEntry::Setup(const Strategy& inStrategy, int32_t inSelectedOption,
                                          OnOption inOnOption) {
    mOnOption = nullptr; // what is set here is no order
    mStrategy = inStrategy.strategyType;
    nameLabel->SetText(Localisation::Localise(inStrategy.name));
    const std::string* options[] = {&inStrategy.option1, &inStrategy.option2, &inStrategy.option3,
                                    &inStrategy.option4};
    // The local array has four slots and is read without a check, so there may be at most four
    // toggles. toggleText needs a label for each of them, or at() throws.
    for (size_t i = 0; i < toggles.size(); i++) {
        toggles[i]->GetObject().SetActive(!options[i]->empty());
        GameUtility::SetTextOptional(toggleText.at(i), Localisation::Localise(*options[i]));
        if (static_cast<int32_t>(i) == inSelectedOption) toggles[i]->SetValue(true);
    }
    mOnOption = std::move(inOnOption);
}

UIMatchScreenTacticsPanel::Options UIMatchScreenTacticsPanel::GetStrategyData() {
    MatchManager& match = CurrentMatch::Get();
    Options options{};
    auto take = [&](std::span<const int32_t> inStrategies) {
        // Copies no more than both sides hold: a list of three answers fills the first three
        // options and leaves the others as they were.
        std::ranges::copy_n(inStrategies.begin(), std::min(std::ssize(inStrategies), std::ssize(options)),
                            options.begin());
    };
    if (auto data = match.GetLatestTeamData(match.GetPlayerTeam())) take(data->GetStrategies());
    int team = match.GetTeamID(match.GetPlayerTeam());
    const auto* controller = match.GetStrategyOrderController();
    if (!controller) return options;
    auto orders = controller->GetOrders();
    // Later orders in the list win. After a style with 1, 2, 0, an order for strategy 1 with
    // option 0 gives 1, 0, 0; the other way round the style overwrites that answer again.
    for (const auto& order : *orders) {
        if (order->teamID != team) continue;
        if (auto* answer = dynamic_cast<const StrategyChangeOrder*>(order.get())) {
            options.at(static_cast<size_t>(answer->teamStrategy)) = answer->strategyOption;
        } else if (auto* tactics = dynamic_cast<const TacticsChangeOrder*>(order.get());
                   tactics && tactics->isPlayStyle) { // a style answers all questions
            // A style that the database doesn't know leaves the options unchanged.
            if (const Playstyle* style = Databases::Get().playstylesDatabase->GetPlaystyle(tactics->id))
                take(style->strategies);
        }
    }
    return options;
}

void UIMatchScreenTacticsPanel::OnEnter() {
    Options options = GetStrategyData();
    for (size_t i = 0; i < std::min(widgets.size(), options.size()); i++)
        if (const Strategy* strategy =
                Databases::Get().strategiesDatabase->GetStategyEntry(static_cast<TeamStrategy>(i)))
            widgets[i]->Setup(*strategy, options[i], [this](TeamStrategy strategy, int32_t option) {
                SetStrategy(strategy, option);
            });
    UpdatePitch(true);
}

void UIMatchScreenTacticsPanel::OnToggleValueChanged(bool inIsOpen) {
    UIMatchScreenPopoutPanel::OnToggleValueChanged(inIsOpen);
    // OnEnter reads the current match, so opening the panel without one must not get that far.
    if (inIsOpen && CurrentMatch::IsActive()) OnEnter();
}

void UIMatchScreenTacticsPanel::SetStrategy(TeamStrategy inStrategy, int32_t inOption) {
    // Choosing what is in force or already ordered gives no second order.
    if (GetStrategyData().at(static_cast<size_t>(inStrategy)) == inOption) return;
    MatchManager& match = CurrentMatch::Get();
    auto order = std::make_shared<StrategyChangeOrder>();
    order->teamID = match.GetTeamID(match.GetPlayerTeam());
    order->teamStrategy = inStrategy;
    order->strategyOption = inOption;
    match.AddOrder(order);
    UpdatePitch(false);
}

void UIMatchScreenTacticsPanel::UpdatePitch(bool inIsInstant) {
    constexpr int32_t ordinaryMentality = 8;
    auto data = CurrentMatch::Get().GetLatestTeamData(CurrentMatch::Get().GetPlayerTeam());
    // The formation comes from this data, so without it the pitch stays as it is.
    if (!data) return;
    Options options = GetStrategyData();
    GameUtility::ForEach(pitchPositionsWidget, [&](UIFootballersPitchPositionsWidget& widget) {
        widget.Setup(footballerRectTransforms, inIsInstant, data->GetFormation(), options, ordinaryMentality);
    });
}
