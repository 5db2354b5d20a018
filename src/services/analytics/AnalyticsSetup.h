/*
 * Declares the one call that registers the types of the analytics.
 */
#pragma once

void RegisterAnalyticsTypes();
