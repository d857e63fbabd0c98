#pragma once

#include "analytics/publisher/TrevastBusinessLayer.h"

// Fills the reports that a session consists of.
class TrevastBusinessLayerDelegate : public ITrevastBusinessLayerDelegate {
public:
    void ReportInitEvent() override;
    void ReportClientInitEvent() override;
    void ReportMatchEvent(const std::string& inMatchId, int64_t inSeconds) override;
    void ReportSessionEvent(int64_t inSeconds) override;
};
