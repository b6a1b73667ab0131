namespace Korvu.Game.Screens.Battle.History;

/// <summary>One of the things that stand side by side where a deed is told: a face, a sign, or a gap.</summary>
/// <param name="Draw">Shows it in a row, with its left edge at this place.</param>
readonly record struct DeedPart(float Width, Action<DeedRow, Vector2> Draw)
{
    public const float FaceSize = 72;

    /// <summary>Two numbers need more room than one.</summary>
    const float SecondNumber = 56;

    const float SignWidth = 40;

    public static DeedPart Gap(float width) => new(width, static (_, _) => { });

    public static DeedPart Of(Participant who, float scale = 1)
    {
        var width = (who.Told is { attack: not 0, life: not 0 } ? FaceSize + SecondNumber : FaceSize) * scale;
        return new(width, (row, left) => row.AddFace(left, width, scale).Show(who));
    }

    public static DeedPart Of(RuntimePower power, float scale = 1) =>
        new(FaceSize * scale, (row, left) => row.AddFace(left, FaceSize * scale, scale).Show(power));

    public static DeedPart Sign(string icon, Color color, float size, float angle = 0) => new(SignWidth, (row, left) =>
    {
        var sign = row.AddSign(left + new Vector2(SignWidth / 2, DeedRow.Lift), new(size));
        (sign.Sprite, sign.Color, sign.PreserveAspect, sign.Object.LocalAngles) =
            (WidgetSprites.Icon(icon), color, true, new(0, 0, angle));
        // The faces on both sides explain all other signs.
        sign.RaycastTarget = icon is Deed.Course or Deed.Hand;
        sign.Get<Tooltip>()!.Text = icon == Deed.Hand ? LocIDs.Battle_FromHand : LocIDs.Battle_ByItself;
    });

    /// <summary>A line between what happened in one turn of the opponent and in the next.</summary>
    public static DeedPart Cut(float width) => new(width, static (row, left) =>
    {
        var cut = row.AddSign(left, new(5, DeedRow.Height - 22));
        (cut.Sprite, cut.Color, cut.PreserveAspect, cut.Object.LocalAngles) =
            (Sprite.White, Color.Parse("#B89A78"), false, default);
        cut.RaycastTarget = false;
    });
}
