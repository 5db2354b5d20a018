/*
 * Declares the single call that registers the slots' component types.
 */
#pragma once

void RegisterSlotTypes();
