#pragma once
// The lines of the match commentary. One of those whose criteria hold is drawn.

#include "Code/Criteria/Generated/SourceEnum.h"
#include "platform/base/Record.h"

struct MatchCommentaryDatabase {
    struct CommentaryData {
        SourceEnum::Source source = SourceEnum::Source::Count;
        std::string criteriaExpression;
        std::string localisationID;
        RECORD(CommentaryData, source, criteriaExpression, localisationID)
    };

    std::vector<CommentaryData> data;
    RECORD(MatchCommentaryDatabase, data)
};
