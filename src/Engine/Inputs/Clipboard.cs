namespace Korvu.Engine.Inputs;

/// <summary>The clipboard of a game that runs without a window.</summary>
public class Clipboard
{
    public virtual string Text { get; set; } = "";
}
