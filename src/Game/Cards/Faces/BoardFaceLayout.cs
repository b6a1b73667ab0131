namespace Korvu.Game.Cards.Faces;

/// <summary>The measurements of a fighter on the board.</summary>
static class BoardFaceLayout
{
    public const float Width = 360, Height = 440;

    public const float OuterMargin = 60;

    public const float FeetFromTop = 348, StatsCenterFromTop = 384;
}
