namespace Korvu.Engine.Inputs;

/// <summary>Keeps copied text within the game. A game with a window uses the system's clipboard instead.</summary>
public class Clipboard
{
    public virtual string Text { get; set; } = "";
}
