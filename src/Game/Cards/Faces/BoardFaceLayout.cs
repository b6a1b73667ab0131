namespace Korvu.Game.Cards.Faces;

/// <summary>The positions of all parts of a fighter on the board. y counts downwards.</summary>
static class BoardFaceLayout
{
    public const float Width = 360, Height = 440;

    /// <summary>Additional space around the picture for long objects such as brooms and feathers.</summary>
    public const float Margin = 60;

    public const float FeetY = 348, StatsY = 384;
}
