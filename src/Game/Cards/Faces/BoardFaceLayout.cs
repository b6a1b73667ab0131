namespace Korvu.Game.Cards.Faces;

/// <summary>The size of a fighter on the board, and the height of its feet and numbers. y counts downwards.</summary>
static class BoardFaceLayout
{
    public const float Width = 360, Height = 440;

    /// <summary>Additional space around the picture for long objects such as brooms and feathers.</summary>
    public const float Margin = 60;

    public const float FeetY = 348, StatsY = 384;
}
