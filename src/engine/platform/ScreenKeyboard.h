#pragma once
// The keyboard that phones and tablets show on the screen while a text is edited. On a desktop it only enables typing. Texts arrive through
// Input::TypedText; screens ask here how much of the picture is covered.
namespace ScreenKeyboard
{
void Open();
void Close();
bool IsVisible();
/// Pixels covered at the lower edge; 0 while it is hidden.
float Height();
/// For tests: pretends that the keyboard covers p_height pixels. 0 ends that.
void Pretend(float p_height);
} // namespace ScreenKeyboard
