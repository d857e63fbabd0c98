#include "ui/club/EmblemRender.h"

#include "backend/SaveData.h"
#include "career/App.h"
#include "club/Team.h"
#include "club/TeamStatisticsHelper.h"
#include "platform/draw/Camera.h"
#include "platform/draw/FirstUse.h"
#include "platform/draw/RenderTarget.h"
#include "platform/draw/Screen.h"
#include "platform/scene/World.h"
#include "platform/ui/Rectangle.h"
#include "stadium/world/GraphicsQualityManager.h"
#include "ui/club/UITeamEmblemWidget.h"

COMPONENT_TYPE(EmblemRender)

namespace {

std::shared_ptr<RenderTarget> MakeTarget(int inSize) {
    return std::make_shared<RenderTarget>(inSize, inSize,
                                          RenderTarget::Options{.texture = {.hasMipmaps = true}});
}

FIRST_USE(emblem, Splash, [] { MakeTarget(64)->Finish(); })

}

void EmblemRender::Render(const Team& inTeam) {
    const auto& looks = inTeam.data ? inTeam.data->teamCustomisationUserData : nullptr;
    if (!looks) return;
    emblemWidget->Setup(*looks, TeamStatisticsHelper::HasVIPPass(&inTeam),
                        TeamStatisticsHelper::GetCompetitionsWon(&inTeam));
    mIsDue = true;
}

void EmblemRender::LateStep() {
    if (!mIsDue || !Screen::Find()) return;
    // Put off while the frame is busy, for example with building a screen; but not for ever, for phones that
    // are always busy.
    constexpr int mostPutOff = 10;
    if (!World::Get().HasTime() && mPutOff++ < mostPutOff) return;
    mPutOff = 0;
    mIsDue = false;
    // Always a new one, so that cameras that stand still notice the change.
    int size = App::instance && !App::instance->qualityManager->UseFullTextures() ? 256 : 512;
    camera->target = MakeTarget(size);
    camera->background = {1, 1, 1, 0};
    canvas->SetActive(true);
    Rectangle::Of(*canvas).LayOut();
    camera->Render();
    canvas->SetActive(false);
    Screen::Get().values.Set("_TeamEmblemTex", camera->target->GetTexture());
}
