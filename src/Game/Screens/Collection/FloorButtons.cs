/*
 * Draws a strip at the right edge of the house with an arrow button at each end and three lamps
 * between them. The buttons only call the actions they were given. The strip does not track the
 * scrolling itself, so Show must be called when the floor or the number of floors changes.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Collection;

/// <summary>
/// Buttons that scroll the house of the player's creatures to the top or the bottom. Lamps show the position.
/// </summary>
sealed class FloorButtons : Component
{
    public const float Width = 66;

    const float LampSize = 34;

    /// <summary>
    /// From top to bottom: the top floor, any floor in between, and the lowest floor.
    /// </summary>
    readonly Painting[] lamps = new Painting[3];
    Button top = null!, bottom = null!;

    public static FloorButtons AddTo(SceneObject house, Action goToTop, Action goToBottom)
    {
        var area = house.AddArea("FloorButtons");
        area.FillPart(new(1, 0), Vector2.One, -Width);
        return area.Object.Add<FloorButtons>(buttons =>
        {
            // Both buttons share one picture, which is turned by half a circle for the upper one.
            buttons.top = AddArrowButton(goToTop, new(0.5f, 1), 180);
            buttons.bottom = AddArrowButton(goToBottom, new(0.5f, 0), 0);
            for (var i = 0; i < buttons.lamps.Length; i++)
            {
                buttons.lamps[i] = area.Object.AddCustomPainting(PaintDarkLamp, 12, "Lamp");
                // The three lamps are centred at 52, 0 and -52.
                buttons.lamps[i].Area.Place(new(0.5f), new(0, (1 - i) * 52), new(LampSize));
            }
        });

        Button AddArrowButton(Action onClick, Vector2 edge, float angle)
        {
            var button = area.Object.AddIconButton("plain-arrow", Tone.Gold, onClick);
            // The offset moves each button 16 inwards from its own edge.
            button.Area.Place(edge, new(0, edge.Y > 0 ? -16 : 16), new(60, 66));
            var arrow = button.Object.GetInChildren<Image>(true)!;
            arrow.Area.Fill(8, 8, 8, 8);
            arrow.Object.LocalAngles = new(0, 0, angle);
            return button;
        }
    }

    /// <param name="floor">The current floor. The lowest one is 0.</param>
    public void Show(int floor, int topFloor)
    {
        // With a single floor there is nowhere to scroll, so the whole strip is hidden.
        Object.SetActive(topFloor > 0);
        (top.IsInteractable, bottom.IsInteractable) = (floor < topFloor, floor > 0);
        // With two floors there is nothing between top and bottom, so the middle lamp is hidden.
        lamps[1].Object.SetActive(topFloor > 1);
        SetLamp(0, floor == topFloor);
        // With topFloor 2, floor 1 lights only this lamp, and both buttons can be used.
        SetLamp(1, floor > 0 && floor < topFloor);
        SetLamp(2, floor == 0);

        // The overhang is the same 12 as when the lamp was created, so switching between the
        // pictures keeps the lamp's size.
        void SetLamp(int lampIndex, bool isLit) =>
            lamps[lampIndex].Artwork = new CustomArtwork(isLit ? PaintLitLamp : PaintDarkLamp, new(12));
    }

    static void PaintDarkLamp(SKCanvas canvas, SKRect area)
    {
        using var glass = Skia.RoundRect(area, area.Width / 2);
        canvas.Stroke(glass, Skia.Ink, 8);
        canvas.Fill(glass, Skia.Hex("#4A2038"), Skia.Hex("#6E3450"));
    }

    static void PaintLitLamp(SKCanvas canvas, SKRect area)
    {
        // The glow is painted first, so that the glass and its outline lie over it.
        canvas.DrawGlow(area.MidX, area.MidY, area.Width * 0.85f, Skia.Hex("#FFD65A"), 0.8f);
        using var glass = Skia.RoundRect(area, area.Width / 2);
        canvas.Stroke(glass, Skia.Ink, 8);
        canvas.Fill(glass, Skia.Hex("#FFF2B0"), Skia.Hex("#FFB52E"));
    }
}
