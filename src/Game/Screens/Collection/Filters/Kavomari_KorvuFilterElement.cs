/*
 * Makes one round icon button of a filter row, with a ring that marks it as chosen. A click passes
 * the element's index to the filter, which decides on the selection and then calls OnFilterUpdated
 * on its elements, so the ring follows the filter and not the click itself.
 */
using SkiaSharp;

namespace Korvu.Game.Screens.Collection;

public sealed class Kavomari_KorvuFilterElement : Component
{
    Kavomari_KorvuFilter selectedFilter = null!;
    ArtworkImage selectionRing = null!;
    int index;

    internal static Kavomari_KorvuFilterElement AddTo(Kavomari_KorvuFilter filter,
        Action<SKCanvas, SKPoint, float> paintIcon)
    {
        var icon = filter.Object.AddCustomPainting(
            (canvas, area) => paintIcon(canvas, new(area.MidX, area.MidY), area.Width / 2 - 4), overhang: 12, "Sign");
        icon.IsRaycastTarget = true;
        // The index is the number of elements that already exist, so it must be read before this
        // element joins the list below. The first element gets 0.
        var element = icon.Object.Add<Kavomari_KorvuFilterElement>(element =>
        {
            (element.selectedFilter, element.index) = (filter, filter.allElements.Count);
            element.selectionRing = icon.Object.AddCustomPainting(PaintRing, overhang: 24, "Chosen");
            element.selectionRing.Area.Fill();
            element.selectionRing.Object.SetActive(false);
            icon.Object.Add<Button>(
                static button => button.DoubleClickCountsOnce = true).OnClick += element.UI_SetFilterElementState;
        });
        filter.allElements.Add(element);
        return element;
    }

    public void UI_SetFilterElementState() => selectedFilter.ElementSelected(index);

    /// <summary>
    /// When nothing is selected, the filter passes -1, which equals no index, and the rings
    /// disappear.
    /// </summary>
    public void OnFilterUpdated(int value) => selectionRing.Object.SetActive(value == index);

    static void PaintRing(SKCanvas canvas, SKRect area)
    {
        using var ring = Skia.Circle(area.MidX, area.MidY, area.Width / 2 + 3);
        canvas.StrokeBlurred(ring, Skia.Hex("#FFB43A"), width: 18, blurSigma: 4);
        canvas.Stroke(ring, Skia.Hex("#FF9A2E"), width: 7);
    }
}
