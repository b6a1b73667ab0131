using SkiaSharp;

namespace Korvu.Game.Cards.Faces;

/// <summary>Where everything stands on a fighter on the board; y counts downwards.</summary>
static class BoardLayout
{
    public const float Width = 360, Height = 420;

    public static readonly SKRect Edge = new(34, 24, 326, 380);

    /// <summary>The height of the numbers.</summary>
    public const float Stats = 352;
}
