#pragma once

/// What tells and ends the waiting for fresh troops.
void RegisterRefillTypes();
