#include "ui/club/EmblemRender.h"

#include "app/SaveData.h"
#include "club/Team.h"
#include "club/TeamStatisticsHelper.h"
#include "platform/draw/Camera.h"
#include "platform/draw/RenderTarget.h"
#include "platform/draw/Screen.h"
#include "platform/ui/Rectangle.h"
#include "ui/club/UITeamEmblemWidget.h"

COMPONENT_TYPE(EmblemRender)

void EmblemRender::Render(const Team& inTeam) {
    constexpr int size = 512;
    const auto& looks = inTeam.data ? inTeam.data->teamCustomisationUserData : nullptr;
    if (!looks || !Screen::Find()) return;
    if (!mTexture) {
        mTexture = std::make_shared<RenderTarget>(size, size, RenderTarget::Options{.texture = {.hasMipmaps = true}});
        camera->target = mTexture;
        camera->background = {1, 1, 1, 0};
    }
    emblemWidget->Setup(*looks, TeamStatisticsHelper::HasVIPPass(&inTeam), inTeam.WearsHomeKit(),
                        TeamStatisticsHelper::GetCompetitionsWon(&inTeam));
    canvas->SetActive(true);
    Rectangle::Of(*canvas).LayOut();
    camera->Render();
    canvas->SetActive(false);
    Screen::Get().values.Set("_TeamEmblemTex", mTexture->GetTexture());
}
