#pragma once
// All footballers of a match as one mesh: quads that lie on the pitch and show each one's icon. The icons are
// drawn once, into one texture, and again when they change: a substitute, another captain, a pass.

#include "platform/base/Colour.h"
#include "platform/draw/MeshRenderer.h"

class Camera;
class HighlightsController;
class PitchPlayer;
class Team;

class PitchPlayer3DController : public MeshRenderer {
public:
    static constexpr int PITCH_PLAYER_COUNT = 22;
    static constexpr int MAX_TEAM_PLAYER_COUNT = 11;
    static constexpr int PLAYER_SPRITE_ATLAS_SIZE = 1024; // pixels
    static constexpr int SPRITE_SIZE = 128;

    COMPONENT(PitchPlayer3DController, MeshRenderer, highlightController, renderCamera, renderPlayer,
              heightOffset)

    Required<HighlightsController> highlightController; // whose markers say who stands where
    Required<Camera> renderCamera;
    Required<PitchPlayer> renderPlayer; // what an icon looks like
    float heightOffset = 0.1f;          // above the pitch

    void GenerateTeamIcons(Team& inHome, Team& inAway);
    // With each frame that is shown.
    void UpdateMesh();
    // Larger icons, for the camera that has the whole pitch in sight.
    void HideText(bool inValue) { mHideText = inValue; }
    void HidePitchPlayers() { SetEnabled(false); }

    // Left, bottom, width and height in the texture. The key is slot + 1 for the starting eleven, and from 12
    // on for substitutes; the fifth of them has no icon.
    static std::optional<glm::vec4> GetPlayerIconUVRect(int inKey, bool inIsHomeTeam);

    void Draw(View& ioView) override;

protected:
    void Created() override;

private:
    // From below: his shadow, the arrow that shows where he runs, and his disc.
    enum class Layer { Shadow, Arrow, Disc, Count };
    // What a cell of the texture shows.
    struct Icon {
        Layer layer = Layer::Disc;
        Colour colour;
        int number = 0;
        bool isPlayerTeam = false;
        bool isCaptain = false;
        bool hasPossession = false;
        bool operator==(const Icon&) const = default;
    };
    struct Footballer {
        const PitchPlayer* marker;
        int team;
        int key;
    };
    static constexpr int cells = PLAYER_SPRITE_ATLAS_SIZE / SPRITE_SIZE;

    int GetKey(const PitchPlayer& inPlayer, int inSlot, int inTeam) const;
    void SetPlayer(int inIndex, const Footballer& inFootballer, const glm::mat4& inToMesh, float inFacing);
    void SetPlayerQuad(int inIndex, Layer inLayer, glm::vec3 inPosition, float inYaw, float inSize,
                       std::optional<glm::vec4> inCell);
    void RenderChangedIcons();
    void RenderPlayerIcon(int inCell, const Icon& inIcon);
    static glm::vec4 CellRect(int inCell);

    std::array<Ref<Team>, 2> mTeams;
    std::array<std::vector<int32_t>, 2> mSubs; // who was brought on, in order
    std::shared_ptr<RenderTarget> mAtlasRenderTarget;
    std::array<std::optional<Icon>, cells * cells> mWanted, mRendered;
    bool mHideText = true;
};
