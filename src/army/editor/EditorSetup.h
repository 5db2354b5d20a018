#pragma once

/// The squad editor.
void RegisterEditorTypes();
