namespace Korvu.Game.Screens.Battle.History;

/// <summary>Explains the signs on a portrait in the history, beside its card if that is shown.</summary>
sealed class FaceWords : Tooltip
{
    public RectTransform? Card { get; set; }

    protected override RectTransform? FindPointed() => base.FindPointed() is { } face ? Card ?? face : null;

    protected override bool StandsBeside(RectTransform pointed) => pointed == Card;

    protected override float WidestFor(RectTransform pointed) => pointed == Card ? 440 : base.WidestFor(pointed);
}
