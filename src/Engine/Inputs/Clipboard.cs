namespace Korvu.Engine.Inputs;

/// <summary>Keeps text that was cut or copied. A game with a window uses the desktop's clipboard instead.</summary>
public class Clipboard
{
    public virtual string Text { get; set; } = "";
}
