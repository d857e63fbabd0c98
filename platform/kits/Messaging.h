#pragma once
// Push messages and links that open the app. This build receives neither: the kit never gets ready, and who
// waits for it leaves it alone. A token that was refused would be asked for again without end.

namespace Messaging {

inline bool IsReady() { return false; }

}
