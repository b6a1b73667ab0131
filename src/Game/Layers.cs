namespace Korvu.Game;

/// <summary>The numbers by which cameras choose what they see.</summary>
public static class Layers
{
    public const int Default = 0;

    /// <summary>Seen by the camera of the panels alone.</summary>
    public const int UI = 5;
}
