/*
 * Fits the filling of a bar inside its border. Setting Amount places it at once, so Filling must
 * be set before, and LateUpdate places it again when the area's size version has changed.
 */
namespace Korvu.Game.UI.Widgets;

/// <summary>A bar that fills from the left.</summary>
public sealed class Bar : Component
{
    float amount;
    int lastSizeVersion;

    /// <summary>From 0 to 1.</summary>
    public float Amount
    {
        get => amount;
        set
        {
            amount = Math.Clamp(value, 0, 1);
            PlaceFilling();
        }
    }

    internal RectTransform Filling { get; set; } = null!;

    protected override void LateUpdate()
    {
        if (lastSizeVersion != this.Area.SizeVersion)
            PlaceFilling();
    }

    void PlaceFilling()
    {
        var innerSize = this.Area.Size - new Vector2(Theme.BorderWidth * 2);
        lastSizeVersion = this.Area.SizeVersion;
        Filling.Object.SetActive(amount > 0);
        // Keeps a small filling from getting narrower than the bar is high: with 200 by 20 inside,
        // an amount of 0.05 gives a width of 20 instead of 10.
        var minFillingWidth = MathF.Min(innerSize.X, innerSize.Y);
        Filling.Place(new(0, 0.5f), new(Theme.BorderWidth, 0),
            new(MathF.Max(innerSize.X * amount, minFillingWidth), innerSize.Y));
    }
}
