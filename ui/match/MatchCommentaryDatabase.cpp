/*
 * Applies RECORD_TYPE to the commentary database and its nested record.
 */
#include "ui/match/MatchCommentaryDatabase.h"

RECORD_TYPE(MatchCommentaryDatabase)
RECORD_TYPE(MatchCommentaryDatabase::CommentaryData)
