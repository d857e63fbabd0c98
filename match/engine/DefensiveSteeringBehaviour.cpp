#include "match/engine/DefensiveSteeringBehaviour.h"

#include "match/engine/NotBuilt.h"
#include "match/simulation/HighlightFrameData.h"

void DefensiveSteeringBehaviour::SetActive(bool) { NotBuilt("DefensiveSteeringBehaviour::SetActive"); }
void DefensiveSteeringBehaviour::OnUpdate(ContextMap&, HighlightFrameData&, const FootballerController&) {
    NotBuilt("DefensiveSteeringBehaviour::OnUpdate");
}
bool DefensiveSteeringBehaviour::IsPartOfDefence(const HighlightFrameData&, const FootballerController&) {
    NotBuilt("DefensiveSteeringBehaviour::IsPartOfDefence");
}
Fix DefensiveSteeringBehaviour::GetDefenseLineCoordinate(const HighlightFrameData&, int) {
    NotBuilt("DefensiveSteeringBehaviour::GetDefenseLineCoordinate");
}
