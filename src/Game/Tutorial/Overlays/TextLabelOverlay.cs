/*
 * Shows one line of tutorial text on a cloth strip and shifts the strip sideways where it would
 * cross the left or right screen edge.
 */
namespace Korvu.Game.Tutorial.Overlays;

public sealed class TextLabelOverlay : SSOverlay
{
    public UILocLabelBase displayText = null!;
    public float displayBoxScreenSidePadding = 25;

    public static Template Template { get; } = new("Text Label", root => root.Add<TextLabelOverlay>(overlay =>
    {
        overlay.rectTransform.SizeDelta = new(820, 110);
        var strip = root.AddPainting(new ClothStrip(Palette.Violet));
        strip.Area.Fill();
        var text = strip.Object.AddLabel(textId: 0, TextStyle.Caption with { Size = 44 });
        text.Area.Fill(left: 50, bottom: 6, right: 50, top: 6);
        overlay.displayText = text;
    }));

    public void SetText(LocID _text) => displayText.Set(_text);

    /// <summary>
    /// Adds to the current position, so the position must be set anew before each call, or the
    /// shifts pile up.
    /// </summary>
    public override void AdjustToFitOnScreen(Vector2 _positionSS)
    {
        var halfWidth = (rectTransform.Size.X / 2 + displayBoxScreenSidePadding) * Scale;
        var screenWidth = World.Screen.Size.X;
        // With scale 1 and a screen 1920 wide, halfWidth is 435, so X = 1700 gives -215 and X =
        // 300 gives 135.
        var shift = _positionSS.X + halfWidth > screenWidth ? screenWidth - (_positionSS.X + halfWidth)
            : MathF.Max(0, halfWidth - _positionSS.X);
        rectTransform.AnchoredPosition += new Vector2(shift / Scale, 0);
    }
}
