/*
 * Connects the engine's clipboard to the desktop's through Raylib; a missing text reads as "".
 */
using Korvu.Engine.Inputs;
using Raylib_cs;

namespace Korvu.Engine.Windows;

sealed class WindowClipboard : Clipboard
{
    public override string Text
    {
        get => Raylib.GetClipboardText_() ?? "";
        set => Raylib.SetClipboardText(value);
    }
}
