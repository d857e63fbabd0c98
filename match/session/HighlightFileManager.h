#pragma once

// The replays that are kept on this device.
class HighlightFileManager {};
