namespace Korvu.Game.Cards.Faces;

/// <summary>Where everything stands on a fighter on the board; y counts downwards.</summary>
static class BoardLayout
{
    public const float Width = 360, Height = 440;

    /// <summary>How far its picture goes on beyond that, for brooms and feathers.</summary>
    public const float Margin = 60;

    /// <summary>The height at which it stands, and that of its numbers.</summary>
    public const float Feet = 348, Stats = 384;
}
