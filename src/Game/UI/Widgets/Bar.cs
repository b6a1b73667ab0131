namespace Korvu.Game.UI.Widgets;

/// <summary>Fills from the left, as time, life and experience do.</summary>
public sealed class Bar : Component
{
    float amount;
    int arrangedSize;

    /// <summary>From 0 to 1.</summary>
    public float Amount
    {
        get => amount;
        set
        {
            amount = Math.Clamp(value, 0, 1);
            Arrange();
        }
    }

    internal RectTransform Filling { get; set; } = null!;

    protected override void LateUpdate()
    {
        if (arrangedSize != this.Area.SizeVersion)
            Arrange();
    }

    void Arrange()
    {
        var room = this.Area.Size - new Vector2(Look.Outline * 2);
        arrangedSize = this.Area.SizeVersion;
        Filling.Object.SetActive(amount > 0);
        // A little is a round drop, not a thin line.
        Filling.At(new(0, 0.5f), new(Look.Outline, 0), new(MathF.Max(room.X * amount, MathF.Min(room.X, room.Y)), room.Y));
    }
}
