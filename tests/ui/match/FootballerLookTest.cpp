/*
 * Looks up a footballer's look by the number of his portrait and checks, for a handful of
 * portraits, that the hair mesh and the hair colour are the ones in the table.
 */
#include "ui/match/FootballerLook.h"

#include "platform/base/GameMaths.h"

#include <gtest/gtest.h>

TEST(FootballerLookTest, InTheStadiumHeLooksAsInHisPortrait) {
    const struct {
        const char* what;
        const char* portrait;
        const char* hairMesh;
        const char* hair;
    } cases[] = {
        {"who grins", "0670", "hair_bun", "#B2592A"},
        {"who smiles", "0671", "hair_short", "#835631"},
        {"braids with lines on them", "0090", "hair_quiff", "#1B1613"},
        {"long hair", "0033", "hair_long", "#56351F"},
        {"curls", "0002", "hair_curls", "#56351F"},
    };
    for (const auto& row : cases) {
        // Adds the row's description to the message of a failure.
        SCOPED_TRACE(row.what);
        FootballerLook look = FootballerLook::Get(row.portrait);
        EXPECT_EQ(look.hairMesh, row.hairMesh);
        EXPECT_EQ(look.hair, GameUtility::ColorFromHEX(row.hair));
    }
}
