#include "match/engine/AIPossessionBehaviour.h"

#include "match/engine/NotBuilt.h"
#include "match/simulation/HighlightFrameData.h"

int AIPossessionBehaviour::EvaluateWeight(const HighlightFrameData&, const FootballerController&) {
    NotBuilt("AIPossessionBehaviour::EvaluateWeight");
}
void AIPossessionBehaviour::OnEnter(HighlightFrameData&, FootballerController&) {
    NotBuilt("AIPossessionBehaviour::OnEnter");
}
void AIPossessionBehaviour::OnUpdate(HighlightFrameData&, FootballerController&) {
    NotBuilt("AIPossessionBehaviour::OnUpdate");
}
void AIPossessionBehaviour::OnExit(HighlightFrameData&, FootballerController&) {
    NotBuilt("AIPossessionBehaviour::OnExit");
}
bool AIPossessionBehaviour::ShouldCounterAttack(const HighlightFrameData&, const FootballerController&) {
    NotBuilt("AIPossessionBehaviour::ShouldCounterAttack");
}
bool AIPossessionBehaviour::IsBallAtHeaderHeight(Fix) {
    NotBuilt("AIPossessionBehaviour::IsBallAtHeaderHeight");
}
void AIPossessionBehaviour::AdjustSpeed(Fix&, Fix&, const HighlightFrameData&) {
    NotBuilt("AIPossessionBehaviour::AdjustSpeed");
}
