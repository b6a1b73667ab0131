/*
 * Builds a narrow column inside the right edge of the house, with a button at each end and the
 * lamps around its middle. AddTo creates the parts and connects the buttons to the two callbacks.
 * The column does not follow the scrolling by itself: its owner must call Show with the current
 * position, also after a button has scrolled the house, to keep buttons and lamps correct.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Collection;

/// <summary>
/// Buttons that scroll to the top and bottom floor of the house where the player's Korvu live, and three lamps that
/// show whether the house is scrolled to the top, the middle or the bottom.
/// </summary>
sealed class ScrollButtons : Component
{
    public const float Width = 66;

    const float LampSize = 34, LampDistance = 52;

    /// <summary>
    /// The lamps share these two artworks, and Show switches a lamp by exchanging one for the
    /// other. The overhang leaves room for the outline and the glow outside the glass.
    /// </summary>
    static readonly CustomArtwork DarkLamp = new(PaintDarkLamp, DrawingOverhang: new(12));
    static readonly CustomArtwork LitLamp = new(PaintLitLamp, DrawingOverhang: new(12));

    Button topButton = null!, bottomButton = null!;
    ArtworkImage topLamp = null!, middleLamp = null!, bottomLamp = null!;

    public static ScrollButtons AddTo(SceneObject house, Action scrollToTop, Action scrollToBottom)
    {
        var area = house.AddArea("ScrollButtons");
        // Both anchors lie on the right edge over the full height, so the negative left margin
        // makes the column reach 66 into the house.
        area.SetAnchorsAndMargins(new(1, 0), Vector2.One, left: -Width);
        return area.Object.Add<ScrollButtons>(buttons =>
        {
            buttons.topButton = AddButton(isTop: true, scrollToTop);
            buttons.bottomButton = AddButton(isTop: false, scrollToBottom);
            buttons.topLamp = AddLamp(LampDistance);
            buttons.middleLamp = AddLamp(0);
            buttons.bottomLamp = AddLamp(-LampDistance);
        });

        Button AddButton(bool isTop, Action onClick)
        {
            var button = area.Object.AddIconButton("plain-arrow", Tone.Gold, onClick);
            button.Area.Place(new(0.5f, isTop ? 1 : 0), new(0, isTop ? -16 : 16), new(60, 66));
            var arrow = button.Object.GetInChildren<Image>(includeInactive: true)!;
            arrow.Area.Fill(8, 8, 8, 8);
            // The picture is used unturned for the way down and turned by half a circle for the
            // way up.
            arrow.Object.LocalAngles = new(0, 0, isTop ? 180 : 0);
            return button;
        }

        ArtworkImage AddLamp(float y)
        {
            var lamp = area.Object.AddPainting(DarkLamp, "Lamp");
            lamp.IsRaycastTarget = false;
            lamp.Area.Place(new(0.5f), new(0, y), new(LampSize));
            return lamp;
        }
    }

    /// <summary>Position 0 is the bottom of the house.</summary>
    public void Show(int position, int topPosition)
    {
        // With a topPosition of 2, position 2 lights the top lamp and disables the top button, 1
        // lights the middle lamp with both buttons enabled, and 0 lights the bottom lamp and
        // disables the bottom button. With a topPosition of 1 there is no position in between, so
        // the middle lamp is hidden. With 0 there is nowhere to scroll, and the whole column
        // disappears.
        var (isAtTop, isAtBottom) = (position == topPosition, position == 0);
        Object.SetActive(topPosition > 0);
        (topButton.IsInteractable, bottomButton.IsInteractable) = (!isAtTop, !isAtBottom);
        topLamp.Artwork = isAtTop ? LitLamp : DarkLamp;
        middleLamp.Artwork = isAtTop || isAtBottom ? DarkLamp : LitLamp;
        bottomLamp.Artwork = isAtBottom ? LitLamp : DarkLamp;
        middleLamp.Object.SetActive(topPosition > 1);
    }

    static void PaintDarkLamp(SKCanvas canvas, SKRect area)
    {
        // A lamp's area is square, so a corner radius of half its width makes a circle.
        using var glass = Skia.RoundRect(area, area.Width / 2);
        canvas.Stroke(glass, Skia.Ink, 8);
        canvas.FillWithGradient(glass, Skia.Hex("#4A2038"), Skia.Hex("#6E3450"));
    }

    static void PaintLitLamp(SKCanvas canvas, SKRect area)
    {
        // The glow comes first so that the glass and its outline stay sharp on top of it.
        canvas.DrawGlow(area.MidX, area.MidY, area.Width * 0.85f, Skia.Hex("#FFD65A"), 0.8f);
        using var glass = Skia.RoundRect(area, area.Width / 2);
        canvas.Stroke(glass, Skia.Ink, 8);
        canvas.FillWithGradient(glass, Skia.Hex("#FFF2B0"), Skia.Hex("#FFB52E"));
    }
}
