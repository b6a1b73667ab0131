namespace Korvu.Game.Screens.Settings;

/// <summary>
/// A button that glows while the pointer is over it. Currently unused, because the buttons of <c>WidgetExtensions</c>
/// replace it.
/// </summary>
public sealed class MenuButton : MenuButtonNoGlow
{
    public float glowIntensity { get; set; } = 0.3f;

    public Image onHoverGlow { get; set; } = null!;

    protected override void Fade(bool isOver)
    {
        base.Fade(isOver);
        Fade(onHoverGlow, isOver ? glowIntensity : 0, isOver);
    }
}
