using SkiaSharp;

namespace Korvu.Game.Screens.Collection;

/// <summary>An option of a filter. It has a glowing ring while it is selected.</summary>
public sealed class Kavomari_KorvuFilterElement : Component
{
    Kavomari_KorvuFilter selectedFilter = null!;
    Painting ring = null!;
    int index;

    /// <param name="paint">Draws the icon. It receives the canvas, the centre and the radius.</param>
    internal static Kavomari_KorvuFilterElement AddTo(Kavomari_KorvuFilter filter,
        Action<SKCanvas, SKPoint, float> paint)
    {
        var sign = filter.Object.AddCustomPainting(
            (canvas, area) => paint(canvas, new(area.MidX, area.MidY), area.Width / 2 - 4), 12, "Sign");
        sign.IsRaycastTarget = true;
        var element = sign.Object.Add<Kavomari_KorvuFilterElement>(element =>
        {
            (element.selectedFilter, element.index) = (filter, filter.allElements.Count);
            element.ring = sign.Object.AddCustomPainting(PaintRing, 24, "Chosen");
            element.ring.Area.Fill();
            element.ring.Object.SetActive(false);
            sign.Object.Add<Button>(
                static button => button.IsToggle = true).OnClick += element.UI_SetFilterElementState;
        });
        filter.allElements.Add(element);
        return element;
    }

    public void UI_SetFilterElementState() => selectedFilter.ElementSelected(index);

    public void OnFilterUpdated(int value) => ring.Object.SetActive(value == index);

    static void PaintRing(SKCanvas canvas, SKRect area)
    {
        using var ring = Skia.Circle(area.MidX, area.MidY, area.Width / 2 + 3);
        canvas.StrokeBlurred(ring, Skia.Hex("#FFB43A"), 18, 4);
        canvas.Stroke(ring, Skia.Hex("#FF9A2E"), 7);
    }
}
