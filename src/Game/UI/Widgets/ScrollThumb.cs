using Korvu.Engine.Canvases;

namespace Korvu.Game.UI.Widgets;

/// <summary>Shows how much of a scrolled content is to be seen, and which part; nothing where all of it is.</summary>
sealed class ScrollThumb : Component
{
    const float Shortest = 0.12f;

    (float From, float To) shown;

    public SceneObject Bar { get; set; } = null!;

    public RectTransform Thumb { get; set; } = null!;

    protected override void LateUpdate()
    {
        var view = Get<ScrollView>()!;
        var whole = view.Content!.Size.Y;
        var part = whole > 0 ? this.Area.Size.Y / whole : 1;
        Bar.SetActive(part < 0.999f);
        var length = Math.Clamp(part, Shortest, 1);
        var from = (1 - length) * (1 - Math.Clamp(view.NormalizedPosition.Y, 0, 1));
        if (shown == (from, from + length))
            return;
        shown = (from, from + length);
        Thumb.Between(new(0, from), new(1, from + length), 5, 5, 5, 5);
    }
}
